#include "game/ui/game/over/GameGoldReviveView.h"

#include "app/events/GameEvents.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/ControllerMessages.h"
#include "game/dungeon/GameModule.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/game/DungeonLook.h"
#include "varogame/Look.h"

void closeOnRevive(std::string_view key) {
    const BrawlerPrefab* hero = GameModule::Current()->ControlledBrawler();
    if (!hero || hero->Data().IsDead()) return;
    ViewRoute::current().Cancel(key);
    controller::post(controller::Enable{true});
}

void GameGoldReviveView::OnEnterContext(const ViewArgs& args) {
    using namespace Actions;
    ViewContext::OnEnterContext(args);
    const auto* offer = args.get<ReviveOffer>();
    if (!GameModule::Current() || !offer) return;
    _offer = *offer;

    const auto sheet = DungeonLook::openSheet(*Root());
    sheet->addChild(DungeonLook::rays(Palette::Gold.withAlpha(150)), Vec2{0, 40});
    sheet->addChild(Sprite::create("#game_heart.png"), Vec2{0, 40})
        ->runAction(forever(sequence({scaleTo(0.12f, 1.3f), scaleTo(0.4f, 1)})));
    sheet->addChild(label("Reviving", Style::Title), Vec2{0, -70});

    // The server may refuse a potion or gems in its answer to them.
    const auto onPaid = [this](const auto& reply) {
        if (reply.errMsg.empty()) return;
        Toast::show(LocalText(reply.errMsg));
        _BackToOffer();
    };
    Listen<GC_NEWWATCH_SOLO_REVIVE>(onPaid);
    Listen<GC_NEWWATCH_SOLO_GEMS_REVIVE>(onPaid);
    // The roster shows the reason.
    Listen<GC_RESPAWN>([this](const GC_RESPAWN& reply) {
        if (!reply.errMsg.empty()) _BackToOffer();
    });
    Listen<GameControllerRefresh>([this] { closeOnRevive(Key()); });
    Root()->after(AnswerPatience, [this] { ViewRoute::current().GoTo("GameReviveView", _offer); });
}

void GameGoldReviveView::_BackToOffer() {
    GameModule::Current()->StopAdvRevive();
    ViewRoute::current().GoTo("GameReviveView", _offer);
}
