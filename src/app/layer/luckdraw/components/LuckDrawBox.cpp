#include "app/layer/luckdraw/components/LuckDrawBox.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "app/layer/luckdraw/components/LuckDrawLook.h"
#include "app/layer/luckdraw/data/LuckDrawDataManager.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "app/utility/AskServer.h"
#include "engine/NineSlice.h"
#include "varogame/ButtonFactory.h"
#include "varogame/RichLabel.h"

namespace {
constexpr float GiftRoom = 72;
constexpr int GlowFrames = 10;
constexpr Color ClaimedTint{150, 150, 150};
constexpr Color GiftCountRim{57, 78, 170};
constexpr Size DescSize{255, 128};
constexpr Color DescColor{171, 182, 247};
} // namespace

LuckDrawBox::LuckDrawBox(int index, const LuckBoxData& data) : _index(index), _data(data) {
    _glow = addChild(Node::create());
    const LuckDrawEntry* gift = LuckDrawDataManager::getInstance().getBoxData(data.rewardId.get());
    const auto face = Node::create({GiftRoom, GiftRoom});
    face->setCascadeColor(true);
    if (gift) {
        const auto picture = face->addChild(LuckDrawLook::createPrizeIcon(*gift, GiftRoom), face->size().center());
        picture->setCascadeColor(true);
    }
    _icon = addChild(ButtonFactory::faceButton(face, [this] { claim(); }), {.name = fmt::format("box{}", index)});
    if (gift) {
        addChild(Label::create({.text = fmt::format("x{}", gift->count), .size = 24, .outline = {GiftCountRim, 2}}),
                 Vec2{22, -30});
    }
    _sparkle = addChild(Node::create());
    _claimed = addChild(Sprite::create("#luck_drawed.png"));
    _claimed->setVisible(false);
    keep(data.received.bind([this](int) { updateState(); }));
    keep(data.unlock.bind([this](int) { updateState(); }));
    updateState();
}

void LuckDrawBox::updateState() {
    if (_data.received.get() == 1) return changeState(State::Opened);
    changeState(_data.unlock.get() == 1 ? State::Claimable : State::Locked);
}

void LuckDrawBox::changeState(State state) {
    if (std::exchange(_state, state) == state) return;
    _glow->removeAllChildren();
    _sparkle->removeAllChildren();
    if (state == State::Claimable) {
        _glow->addChild(LuckDrawLook::createLoop("luck_box_bg_%d.png", GlowFrames));
        _sparkle->addChild(LuckDrawLook::createLoop("luck_box_particle_%d.png", GlowFrames));
    }
    const bool isOpened = state == State::Opened;
    _claimed->setVisible(isOpened);
    _icon->setColor(isOpened ? ClaimedTint : Colors::White);
    _icon->setEnabled(!isOpened);
}

void LuckDrawBox::claim() const {
    if (_state != State::Claimable || LuckDrawDataManager::getInstance().isDrawing) return;
    // `LuckDrawDataManager` handles the reply.
    askServer<GC_GET_TABLE_BOX_REWARD>(CG_GET_TABLE_BOX_REWARD{.index = _index - 1}, [] {});
}

std::shared_ptr<Node> LuckDrawBox::showDesc() {
    constexpr const char* Names[] = {"青铜宝箱", "白银宝箱", "黄金宝箱"};
    const auto panel = addChild(NineSlice::create("#luck_box_desc_bg.png", DescSize), {.at = Vec2{0, 100}, .z = 1});
    const auto frame = panel->addChild(NineSlice::create("#luck_box_desc.png", {56, 56}), Vec2{40, 88});
    frame->addChild(Sprite::create(fmt::format("#luck_box_{}.png", _index)),
                    {.at = frame->size().center(), .scale = 0.6f});
    panel->addChild(UILanguageLabel::create({.text = Names[_index - 1], .size = 24}),
                    {.at = Vec2{78, 88}, .anchor = Anchor::Left});
    if (const LuckDrawEntry* gift = LuckDrawDataManager::getInstance().getBoxData(_data.rewardId.get())) {
        const TextOptions values{LuckDrawDataManager::BoxDraws[_index - 1], gift->count,
                                 LuckDrawLook::prizeName(*gift)};
        panel->addChild(
            RichLabel::create(
                {.text = i18n::text("LuckBoxDesc", values), .fontSize = 14, .fontColor = DescColor, .maxWidth = 223}),
            {.at = Vec2{16, 52}, .anchor = Anchor::TopLeft});
    }
    return panel;
}
