#include "tests/game/prefab/brawler/RosterTest.h"

#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/esc/system/AttackEveryTimeSystem.h"
#include "game/esc/system/BulletContactSystem.h"
#include "game/esc/system/ContactSystem.h"
#include "game/esc/system/LauncherSystem.h"
#include "game/esc/system/MoveSystem.h"
#include "game/esc/system/MoveToSystem.h"
#include "game/esc/system/PrefabSystem.h"
#include "game/esc/system/TimerSystems.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/tables/GameData.h"
#include "game/utility/SceneRoots.h"
#include "varogame/Globe.h"

namespace {

namespace Prop = G_GameDefined::BasePropTypes;

struct NotingScreen : ViewContext {
    using ViewContext::ViewContext;
    void OnEnterContext(const ViewArgs& given) override {
        ViewContext::OnEnterContext(given);
        args = given;
    }
    ViewArgs args;
};

std::shared_ptr<ViewContext> noting(std::string_view key) { return std::make_shared<NotingScreen>(std::string(key)); }

} // namespace

int growUpOf(int gun, int type) {
    for (const auto& [id, grow] : G_Utility::AllGrowData()) {
        if (grow.type == type && grow.Fits(gun)) return id;
    }
    throw std::runtime_error(fmt::format("gun {} has no ability of type {}", gun, type));
}

CG_BATTLE_STATE NotingDungeon::SyncData() const { return {}; }

RosterTest::RosterTest() {
    Globe::set<GameObject>(dungeon);
    G_GAME_CONFIG::SetMapSize({Director::size().width, Director::size().height});
    route->Run(scene(), {.rows = {{"GameView", "Root", routeGroup},
                                  {"GrowUpDialog", "GameView", noting},
                                  {"GrowUpDialogAD", "GameView", noting},
                                  {"GameReviveView", "GameView", noting},
                                  {"GameGoldReviveView", "GameView", noting}}});
    route->GoTo("GameView");

    systems.Add<ContactSystem>();
    systems.Add<MoveToSystem>();
    systems.Add<MoveSystem>(20);
    systems.Add<PrefabSystem>();
    systems.Add<AttackEveryTimeSystem>();
    systems.Add<LauncherSystem>();
    systems.Add<DurationDestorySystem>();
    systems.Add<DelaySystem>();
    systems.Add<BulletContactSystem>();
    systems.Add<DelayArraySystem>();
    systems.Start();
    scene().scheduleUpdate([this](float dt) {
        systems.OnUpdate(dt);
        roster.OnUpdate(dt);
    });
    roster.Start();
    dungeon->growUp.Start();
}

RosterTest::~RosterTest() {
    listeners.clear();
    roster.ExitGame();
    route->Exit();
}

RosterTest::Info RosterTest::hero(int64_t userId, int gunId, Vec2 at) {
    return {.playerCombatInfo = {.userId = userId,
                                 .nickname = userId == OwnUserId ? "Mira" : "Joss",
                                 .x = at.x,
                                 .y = at.y,
                                 .gunId = gunId,
                                 .hp = 1000,
                                 .attribute = {{Prop::HP, 1000}, {Prop::MS, 300}, {Prop::AS, 20000}},
                                 .heroId = userId == OwnUserId ? 1 : 2}};
}

RosterTest::Info RosterTest::monster(int64_t userId, Vec2 at) {
    return {.playerCombatInfo = {.userId = userId,
                                 .nickname = std::to_string(Sprout),
                                 .x = at.x,
                                 .y = at.y,
                                 .hp = 100,
                                 .attribute = {{Prop::HP, 100}, {Prop::MS, 120}}},
            .modelId = Sprout,
            .skills = {{.skillId = 7, .skillType = SproutAttack}}};
}

RosterTest::Info RosterTest::with(Info info, int hp, int stay) {
    info.playerCombatInfo.hp = hp;
    info.playerCombatInfo.stay = stay;
    return info;
}

void RosterTest::announce(const std::vector<Info>& infos) {
    deliver(GC_ADD_PVE_ROLE{.level = 1, .group = 1, .maxGroup = 1, .playerInfos = infos});
}

void RosterTest::add(const std::vector<Info>& infos) {
    announce(infos);
    while (roster.UpdateCreateBrawler()) {
    }
    frames();
}

void RosterTest::sync(const std::vector<Info>& infos) {
    deliver(GC_SYN_PVE_PLAYER{
        .curState = roster.SynCounter() + 1, .levelId = 1, .group = 1, .maxGroup = 1, .playerInfos = infos});
}

void RosterTest::setHp(int64_t userId, int hp, int stay) {
    deliver(GC_CHANGE_HP{.userId = userId,
                         .curHp = hp,
                         .maxHp = data(userId).HpMax(),
                         .offsetHp = hp - data(userId).Hp(),
                         .attackUserId = OwnUserId,
                         .curStay = stay});
}

void RosterTest::arm(int gun, std::vector<Info> monsters) {
    roster.ExitGame();
    G_Utility::CleanPrefabRoot();
    link.clearSent();
    roster.Start();
    monsters.push_back(hero(OwnUserId, gun));
    add(monsters);
}

void RosterTest::pick(int growUpType) {
    deliver(GC_CHOICE_BUFF{.userId = OwnUserId, .buff = {.id = growUpOf(data().GunId(), growUpType)}});
}

BrawlerPrefab& RosterTest::brawler(int64_t userId) const {
    BrawlerPrefab* listed = roster.Get(userId);
    if (!listed) throw std::runtime_error(fmt::format("the roster has no brawler {}", userId));
    return *listed;
}

std::string RosterTest::animation(int64_t userId) const {
    return std::string(BrawlerBaseModel::Of(brawler(userId).Entity())->Spine().currentAnimation());
}

const ViewArgs& RosterTest::argsOf(std::string_view key) {
    const auto* screen = ViewRoute::current().Get<NotingScreen>(key);
    if (!screen) throw std::runtime_error(fmt::format("{} is not open", key));
    return screen->args;
}
