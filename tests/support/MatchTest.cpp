#include "tests/support/MatchTest.h"

#include "app/manager/EventManager.h"
#include "app/manager/NetworkState.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/utility/UserInfo.h"
#include "game/prefab/body/Bodies.h"
#include "game/utility/SceneRoots.h"
#include "varogame/Globe.h"
#include "varogame/MVC.h"

bool TestGame::HasBrawler(int64_t userId) const { return EntityManager::GetBrawlerEntity(userId) != nullptr; }

CG_BATTLE_STATE TestGame::SyncData() const { return {.raidsLevel = level}; }

MatchTest::MatchTest() : link(FakeTransport::install()) {
    NetworkState::markLinkUp();
    MVC::CreateQueue(G_GameDefined::MsgHead::Controller);
    UserInfo::setUserId(OwnUserId);
    Globe::set<GameObject>(game);

    G_Utility::SetGameScene(&scene());
    G_Utility::SetBodyRoot(show(Node::create()).get());
    const auto actionRoot = show(Node::create());
    G_Utility::SetPrefabActionRoot(actionRoot.get());
    G_Utility::SetPrefabRoot(actionRoot->addChild(Node::create()).get());
    G_Utility::SetRoofRoot(actionRoot->addChild(Node::create()).get());
    G_Utility::SetAirRoot(actionRoot->addChild(Node::create()).get());

    systems.Start();
    scene().scheduleUpdate([this](float dt) { systems.OnUpdate(dt); });
}

// Prefabs end while the game object is still there, as they do in a match.
MatchTest::~MatchTest() {
    systems.Destroy();
    G_Utility::CleanPrefabRoot();
    G_Utility::CleanBodyRoot();
}

std::shared_ptr<TestPrefab> MatchTest::spawn(Vec2 at) {
    auto prefab = std::make_shared<TestPrefab>();
    prefab->AddComponent<component::Point>(at);
    G_Utility::AddPrefabToRoot(prefab);
    return prefab;
}

void MatchTest::addWall(const Rect& area) {
    const auto wall = WallBody::Create(area.size());
    wall->setPosition(area.center());
    G_Utility::AddBodyToRoot(wall);
}

void MatchTest::step(float dt, int count) {
    for (int i = 0; i < count; ++i) Director::step(dt);
}

void MatchTest::deliver(const AnyMessage& message) { EventManager::dispatch(message.name(), message.fields()); }
