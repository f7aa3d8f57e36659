#include "game/ui/game/load/GameNextLoadView.h"

#include "app/events/GameEvents.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Log.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/game/DungeonLook.h"
#include "game/ui/game/load/RoomLoader.h"
#include "varogame/Look.h"

namespace {
constexpr float FadeTime = 0.4f;
constexpr float ShortestDark = 0.1f;
// A room joined late may be in its last wave: without its monsters it would pass for cleared.
constexpr float LateRosterPatience = 2;

// The local player's record comes first; the list of partners holds this player, too.
template <class Message>
std::vector<InitPoint> startPoints(const Message& message) {
    const auto& own = message.pvePlayerInfo.playerCombatInfo;
    std::vector<InitPoint> points{{own.userId, own.x, own.y, message.pvePlayerInfo.choiseExp}};
    for (const auto& partner : message.partnerInfos) {
        if (partner.userId != own.userId) points.push_back({partner.userId, partner.x, partner.y, partner.choiseExp});
    }
    return points;
}
} // namespace

void GameNextLoadView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    if (!GameModule::Current()) return logError("[GameNextLoadView] there is no run");
    if (const auto* next = args.get<GC_NEXT_LEVEL>()) return _Begin(LevelInfo::of(*next), startPoints(*next), false);
    if (const auto* room = args.get<GC_SYN_BATTLE_ROOM>())
        return _Begin(LevelInfo::of(*room), startPoints(*room), true);
    logError("[GameNextLoadView] there is no level to load");
}

void GameNextLoadView::_Begin(const LevelInfo& level, std::vector<InitPoint> points, bool isSyn) {
    using namespace Actions;
    GameModule* game = GameModule::Current();
    const auto startLevel = [this, game] {
        ViewRoute::current().Cancel(Key());
        game->OnEnterLevel();
        EventManager::dispatchEvent(GameLoadNextFinish{});
    };
    const RoomLoader::Params params{.level = level.levelId,
                                    .shortest = ShortestDark,
                                    .rosterPatience = isSyn ? LateRosterPatience : 0,
                                    .onLoaded = startLevel};
    RoomLoader* loader = Add(std::make_shared<RoomLoader>(*game, params)).get();

    const auto switchRoom = [=] {
        game->CleanAllBullet();
        game->LoadLevelCache(level, points, isSyn);
        loader->Start();
    };
    Add(ColorRect::create(Palette::Midnight.withAlpha(0)))->runAction(sequence({fadeIn(FadeTime), call(switchRoom)}));
}
