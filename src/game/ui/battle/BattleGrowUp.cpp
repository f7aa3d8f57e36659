#include "game/ui/battle/BattleGrowUp.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "game/ui/game/grow/GrowUpCards.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {

constexpr Size GrowPanel{280, 174}, GrowTitle{280, 40};
constexpr float SlideDistance = 172, SlideTime = 0.2f;
constexpr float OfferSize = 74, OfferPitch = 94;
constexpr float RowHeight = 20; // without the title
constexpr int HalfBlack = 102;

std::shared_ptr<Node> blackPlate(Size size) {
    auto plate = NineSlice::create("#pb_w_bg1.png", size);
    plate->setColor(Colors::Black);
    plate->setOpacity(HalfBlack);
    return plate;
}

// What stands in brackets goes into a second line.
std::string brokenName(std::string name) {
    for (const std::string_view bracket : {"(", "（"}) {
        const size_t at = name.find(bracket);
        if (at != std::string::npos) return name.insert(at, "\n");
    }
    return name;
}

std::shared_ptr<UIButton> offerButton(const BattleGrowUp::Offer& offer, std::function<void()> choose) {
    const auto face = Node::create({OfferSize, OfferSize});
    const Vec2 centre = face->size().center();
    face->addChild(Sprite::create(fmt::format("#game_grow_ic{}.png", offer.buffType)), {.at = centre, .scale = 0.5f});
    face->addChild(UILanguageLabel::create({.text = ReadyText(brokenName(i18n::GrowUp(offer.id).name)),
                                            .size = 16,
                                            .align = Align::Center,
                                            .outline = {Colors::Black, 2}}),
                   {.at = centre - Vec2{0, 42}, .anchor = Anchor::Top});
    return ButtonFactory::faceButton(face, std::move(choose));
}

} // namespace

BattleGrowUp::BattleGrowUp(List list)
    : _list(std::move(list)), _panel(addChild(Node::create(), Vec2{SlideDistance, 0})) {
    _panel->addChild(blackPlate(GrowPanel));
    _row = _panel->addChild(Node::create());
    _AddTitle();
    _list->eventEnabled();
    keep(_list->bind([this](const ArrayChange<Group>& change) { _OnChange(change); }));
}

void BattleGrowUp::_AddTitle() {
    _title = _panel->addChild(Node::create(), Vec2{0, 67});
    _title->addChild(blackPlate(GrowTitle));
    _title->addChild(label("剩余成长次数:", {24}, 146), {.at = Vec2{-86, 0}, .anchor = Anchor::Left});
    _count =
        _title->addChild(UIBMLabel::Create({.text = "0", .font = "fonts/pb_outline_2.fnt", .color = {106, 240, 125}}),
                         {.at = Vec2{70, 0}, .anchor = Anchor::Left, .scale = 0.8f});
}

void BattleGrowUp::_OnChange(const ArrayChange<Group>& change) {
    switch (change.getType()) {
        case ContainerChangeType::Push:
            if (_list->length() == 1) _ShowGroup(change.getNewValue());
            return _ShowCount(_list->length());
        case ContainerChangeType::Remove:
            if (!_list->isEmpty()) _ShowGroup(_list->at(1));
            return _ShowCount(_list->length());
        case ContainerChangeType::Clear:
            return _row->removeAllChildren();
        default:
            return;
    }
}

void BattleGrowUp::_ShowGroup(const Group& group) {
    _row->removeAllChildren();
    const auto buttons = _row->addChild(Node::create());
    const int count = static_cast<int>(group.size());
    for (int i = 0; i < count; ++i) {
        buttons->addChild(offerButton(group[i], [this, i] { _Choose(i); }),
                          Vec2{OfferPitch / 2 * static_cast<float>(2 * i - count + 1), 0});
    }
}

// Blocks a second tap, which would choose from the next offer.
void BattleGrowUp::_Choose(int index) {
    SendCG_PVP_CHOICE_BUFF({.index = index, .advId = "0"});
    const auto offer = _row->children().front();
    const auto enable = [offer = Weak<Node>(offer)](bool enabled) {
        for (const auto& button : offer->children()) dynamic_cast<Control&>(*button).setEnabled(enabled);
    };
    enable(false);
    offer->after(GrowUpCards::AnswerPatience, [enable] { enable(true); });
}

void BattleGrowUp::_ShowCount(int count) {
    if (count < 1) return Stop();
    _SlideIn();
    _title->setVisible(count > 1);
    _count->Set(count - 1);
    _row->setPosition({0, count > 1 ? 0 : RowHeight});
}

void BattleGrowUp::_SlideIn() {
    if (std::exchange(_isShown, true)) return;
    _panel->setVisible(true);
    _panel->runAction(Actions::moveTo(SlideTime, {-SlideDistance, 0}));
}

void BattleGrowUp::Stop() {
    if (!std::exchange(_isShown, false)) return;
    _row->removeAllChildren();
    _panel->runAction(Actions::moveTo(SlideTime, {SlideDistance, 0}));
}
