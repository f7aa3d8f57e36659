#include "game/ui/battle/chat/BettleGameDanceView.h"

#include "app/messages_cn/prepare/PrepareMessages.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/ClientConfig.h"
#include "game/battle/BattleChatModule.h"
#include "varogame/BackKey.h"
#include "varogame/BindTableView.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr Size DancePanel{280, 100};
constexpr Size DanceCell{72, 72};
constexpr float DanceMargin = 15, DancePitch = 62.5f;
constexpr float DanceInset = 250, WideScreenInset = 314, DanceHeight = 550;
constexpr int ToEveryone = 1, FixedEmote = 2;
} // namespace

BettleGameDanceCell::BettleGameDanceCell() {
    setSize(DanceCell);
    const auto onTap = [this] {
        if (_onClick) _onClick(_emote.id);
    };
    _button = addChild(ButtonFactory::pictureButton("#emoji_1.png", onTap), DanceCell.center());
    _button->setEnableScroll(true);
}

void BettleGameDanceCell::SetData(const BattleEmote& emote) {
    _emote = emote;
    _button->setSpriteFrame(fmt::format("#emoji_{}.png", emote.id));
}

void BettleGameDanceCell::SetTouchParent(Weak<Node> view) { _button->setTouchParent(view); }

BettleGameDanceView::BettleGameDanceView() {
    for (int id = 1; id <= BattleChatDefined::EmojiCount; ++id) _emotes.push({id});
    addChild(ButtonFactory::touchFullScreenButton([this] { Destroy(); }));
    onBackKey(*this, [this] { Destroy(); });
    const float inset = G_ClientConfig::values().improperScreen ? WideScreenInset : DanceInset;
    const auto panel = addChild(Node::create(), Vec2{Director::size().width - inset, DanceHeight});
    panel->addChild(ButtonFactory::touchButton(DancePanel));
    panel->addChild(NineSlice::create("#pb_black_rounded.png", DancePanel))->setOpacity(170);

    using Table = BindTableView<BattleEmote, BettleGameDanceCell>;
    const auto table = panel->addChild(Table::create({.viewSize = DancePanel,
                                                      .cellSize = {DancePitch, DanceCell.height},
                                                      .count = 4,
                                                      .top = DanceMargin,
                                                      .left = DanceMargin}),
                                       Vec2{} - DancePanel.center());
    table->init(
        _emotes,
        [this] {
            auto cell = BettleGameDanceCell::Create();
            cell->RegisterClickCallFunc([this](int id) { _OnClick(id); });
            return cell;
        },
        [](BettleGameDanceCell& cell, const BattleEmote& emote, CellPlace) { cell.SetData(emote); });
}

void BettleGameDanceView::_OnClick(int id) {
    SendCG_CHAT_MESSAGE({.channel = ToEveryone, .msgType = FixedEmote, .content = std::to_string(id)});
    Destroy();
}
