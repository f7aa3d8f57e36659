#include "app/layer/chat/PlayerChatCell.h"

#include "app/events/SocialEvents.h"
#include "app/manager/EventManager.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {

constexpr float PhotoSide = 92, PhotoX = 58;
constexpr float BesidePhoto = 116;
constexpr float InfoHeight = 30;
constexpr float SpaceAbove = 10, SpaceBelow = 17;
constexpr Vec2 MenuFromPhoto{126, -44}; // measured from the row's lower edge

constexpr Color OwnName{42, 131, 52}, OtherName{27, 72, 94};
constexpr Color OwnBubble{66, 143, 81}, OtherBubble{99, 140, 185};
constexpr Color TownColor{72, 133, 153};

constexpr int UnitsPerLine = 38;
constexpr float WidestBubble = 405;
constexpr Vec2 TextMargin{12, 10};
constexpr float TailWidth = 6;

std::shared_ptr<Node> createBubble(const ChatRecord& line) {
    const auto text = UILanguageLabel::create({.text = ReadyText(line.text),
                                               .size = 20,
                                               .maxSize = {WidestBubble - 2 * TextMargin.x, 0},
                                               .maxEms = UnitsPerLine});
    const Size size{text->width() + 2 * TextMargin.x, text->height() + 2 * TextMargin.y};
    const auto bubble = NineSlice::create("#pb_chat_bubble_bg.png", size, {22, 19, 2, 2});
    bubble->setColor(line.isSelf ? OwnBubble : OtherBubble);
    bubble->addChild(text, pinTo(*bubble, Anchor::Left, {TextMargin.x + TailWidth / 2, 0}));
    return bubble;
}

} // namespace

PlayerChatCell::PlayerChatCell(std::shared_ptr<ChatRecord> line) : _data(std::move(line)) {
    const auto bubble = createBubble(*_data);
    setSize({Width, SpaceAbove + InfoHeight + bubble->height() + SpaceBelow});
    const float top = height() - SpaceAbove;
    addChild(
        ButtonFactory::faceButton(G_PhotoCache::CreateHead(_data->headImage, PhotoSide), [this] { _OnClickHead(); }),
        {.at = Vec2{PhotoX, top - PhotoSide / 2}, .name = "head"});
    addChild(_CreateInfo(), {.at = Vec2{BesidePhoto, top - InfoHeight / 2}, .anchor = Anchor::Left});
    addChild(bubble, {.at = Vec2{BesidePhoto, top - InfoHeight}, .anchor = Anchor::TopLeft});
}

std::shared_ptr<Node> PlayerChatCell::_CreateInfo() const {
    const bool isMale = _data->gender == ChatRecord::GenderTypes::Male;
    const LocalText town = _data->location.empty() ? LocalText("未知") : LocalText(ReadyText(_data->location));
    return row({fit(Sprite::create(isMale ? "#pb_gender_m.png" : "#pb_gender_w.png"), {26, 26}),
                Sprite::create("#pb_location_icon.png"), label(town, {20, TownColor, 0}, 94),
                label(ReadyText(_data->name), {24, _data->isSelf ? OwnName : OtherName, 0}, 226)},
               5);
}

void PlayerChatCell::_OnClickHead() const {
    if (_data->isSelf) return;
    const Vec2 beside{PhotoX + MenuFromPhoto.x, SpaceBelow + MenuFromPhoto.y};
    EventManager::dispatchEvent(CHAT_CLICK_HEAD{.chat = _data.get(), .worldPoint = toWorld(beside)});
}

} // namespace classic
