#include "game/ui/game/grow/GrowUpDialogAD.h"

#include "app/events/VideoEvents.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/sdk/VideoManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/dungeon/GameModule.h"
#include "game/tables/Prices.h"
#include "game/ui/game/DungeonLook.h"
#include "game/ui/game/grow/GrowUpCards.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr int Declined = -1;
constexpr float ButtonWidth = 210;
constexpr float ButtonRow = -282;
} // namespace

void GrowUpDialogAD::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    const auto* offers = args.get<GrowUpOffers>();
    if (!offers) return logError("[GrowUpDialogAD] nothing is offered");
    _isEarned = false;
    _advId.reset();

    const auto sheet = DungeonLook::openSheet(*Root());
    DungeonLook::popIn(*sheet->addChild(DungeonLook::ribbon("offer", "GrowUpExtraTitle"), Vec2{0, 285}));
    sheet->addChild(label("GrowUpExtraText", Style::Heading), Vec2{0, 212});
    _cards = sheet->addChild(std::make_shared<GrowUpCards>(*offers, [this](int i) { _Select(i); }), Vec2{0, -20});
    _Select(0);
    _AddButtons(*sheet);
    _ShowButtons();
    onBackKey(*Root(), [this] {
        if (_prices->isVisible()) _Choose(Declined);
    });

    Listen<VIDEO_GROWUPREWARD>([this](const VIDEO_GROWUPREWARD& event) { _OnVideo(event.video); });
    Listen<VIDEO_GROWUPREWARD_TOPON>([this](const VIDEO_GROWUPREWARD_TOPON& event) { _OnVideo(event.video); });
    Listen<GC_WATCH_ADV_ADD_BUFF>(this, &GrowUpDialogAD::_OnEarned);
    Listen<GC_COST_ADV_ADD_BUFF>([this](const GC_COST_ADV_ADD_BUFF& reply) {
        if (reply.ErrMsg.empty()) return _OnEarned();
        _ShowButtons();
    });
}

void GrowUpDialogAD::_AddButtons(Node& sheet) {
    using namespace ButtonFactory;
    _prices = sheet.addChild(Node::create(), Vec2{0, ButtonRow});
    const auto add = [this](std::shared_ptr<UIButton> button, float column, std::string_view name) {
        _prices->addChild(std::move(button), {.at = Vec2{column * (ButtonWidth + 20), 0}, .name = name});
    };
    const auto watch = [] { GetVideoManager().showOrGrant(VideoSlot::growUpReward); };
    add(createNormalRedLabelButton(ButtonWidth, "GrowUpDecline", [this] { _Choose(Declined); }), -1.5f, "decline");
    add(createBlueBuyButton(ButtonWidth, Prices::CardInGold, "#pb_gold.png", [this] { _Pay(Cost::Gold); }), -0.5f,
        "payGold");
    add(createBlueBuyButton(ButtonWidth, Prices::CardInGems, "#pb_gem.png", [this] { _Pay(Cost::Gems); }), 0.5f,
        "payGems");
    add(createVideoButton(ButtonWidth, "DungeonFree", watch), 1.5f, "advert");
    _take = sheet.addChild(createNormalYellowLabelButton(ButtonWidth, "GrowUpTake", [this] { _Take(); }),
                           {.at = Vec2{0, ButtonRow}, .name = "take"});
}

void GrowUpDialogAD::_Select(int index) {
    _selected = index;
    _cards->Highlight(index);
}

void GrowUpDialogAD::_Pay(Cost cost) {
    if (cost == Cost::Gems && UserInfo::getUserGem() < Prices::CardInGems) return Toast::show("NotEnoughGems");
    if (cost == Cost::Gold && UserInfo::getUserGold() < Prices::CardInGold) return Toast::show("NotEnoughGold");
    const GameModule* game = GameModule::Current();
    SendCG_COST_ADV_ADD_BUFF({.RadisId = game ? game->RaidsId() : 0, .Costtype = static_cast<int>(cost)});
    _Await();
}

void GrowUpDialogAD::_OnVideo(const VideoOutcome& video) {
    if (!video.isRewarded()) return;
    _advId = GetVideoManager().GetSlot(VideoSlot::growUpReward).value_or("");
    _Take();
}

// If the answer is lost, a watched ad still counts.
void GrowUpDialogAD::_Take() {
    if (_isEarned) return _Choose(_selected);
    SendCG_WATCH_ADV_ADD_BUFF({.advId = *_advId});
    _Await();
}

void GrowUpDialogAD::_OnEarned() {
    if (!std::exchange(_isEarned, true)) _Choose(_selected);
}

void GrowUpDialogAD::_Choose(int index) {
    SendCG_CHOICE_BUFF({.index = index, .advId = _advId.value_or("")});
    _Await();
}

void GrowUpDialogAD::_Await() {
    _prices->setVisible(false);
    _take->setVisible(false);
    StopAllActions();
    Root()->after(GrowUpCards::AnswerPatience, [this] { _ShowButtons(); });
}

void GrowUpDialogAD::_ShowButtons() {
    StopAllActions();
    const bool isPaid = _isEarned || _advId;
    _prices->setVisible(!isPaid);
    _take->setVisible(isPaid);
}
