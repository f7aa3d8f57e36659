#include "game/prefab/map/battle/AirPrefab.h"

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "game/GameConfig.h"
#include "game/GameDefined.h"
#include "game/battle/BattleGameModule.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/utility/SceneRoots.h"

namespace {

using G_GameDefined::BattleState;

constexpr int CloudCount = 9, CloudsBehindHaze = 2;
constexpr int BackCloudsZ = 0, FrontCloudsZ = 3, PlaneZ = 4;
constexpr int HazeOpacity = 76;
constexpr float CloudLoadTime = 0.01f;
constexpr float PlaneHeight = 1200;
constexpr float FlightBeforeJump = 1000;
constexpr float CloudFadeTime = 0.5f, PlaneLeaveTime = 2;

// Clouds live in a box somewhat larger than the screen.
Size cloudBox() { return G_GAME_CONFIG::VIEW() * 1.25f; }

void dressCloud(Sprite& cloud, Vec2 corner) {
    const Size box = cloudBox();
    cloud.setPosition(corner + Vec2{Random::real(0, box.width), Random::real(0, box.height)});
    cloud.setScale(static_cast<float>(Random::between(2, 5)));
    cloud.setOpacity(Random::between(100, 140));
    cloud.setRotation(static_cast<float>(Random::between(-20, 20)));
}

} // namespace

std::shared_ptr<AirPrefab> AirPrefab::Create() { return std::make_shared<AirPrefab>(); }

AirPrefab::AirPrefab() : BasePrefab("AirPrefab") { setVisible(false); }

void AirPrefab::Load(std::function<void()> finishCallBack) {
    _finishCallBack = std::move(finishCallBack);
    const Size haze = G_GAME_CONFIG::VIEW() * 2;
    _haze = addChild(Sprite::create("#pb_rect_white.png"));
    _haze->setSize(haze);
    _haze->setOpacity(HazeOpacity);
    _plane = Sprite::create("#airplane.png");
    _plane->setScale(1.8f);
    _plane->setVisible(false);
    G_Utility::AddToAir(_plane, PlaneZ);
    _AddCloud();
}

void AirPrefab::_AddCloud() {
    const auto cloud = Sprite::create(fmt::format("#cloud_jump_{}.png", Random::between(1, 3)));
    cloud->setVisible(false);
    G_Utility::AddToAir(cloud, std::ssize(_clouds) < CloudsBehindHaze ? BackCloudsZ : FrontCloudsZ);
    _clouds.push_back(cloud);
    if (_clouds.size() < CloudCount) {
        after(CloudLoadTime, [this] { _AddCloud(); });
        return;
    }
    logInfo("[AirPrefab] 加载完成!");
    std::exchange(_finishCallBack, {})();
}

void AirPrefab::Start(const GC_START_BATTLE& data) {
    _data = data;
    _startPoint = {data.curPointX, data.curPointY};
    const Vec2 route = Vec2{data.targetPointX, data.targetPointY} - _startPoint;
    if (route.length() <= MinRoute) return logInfo("[AirPrefab] 飞机已飞出地图: {:.0f}", route.length());

    setVisible(true);
    listen<BattleStateChange>(this, [this](const BattleStateChange& event) {
        if (event.state == BattleState::Jump || event.state == BattleState::Down) _OnStop();
    });
    const float rad = route.angle();
    for (const auto& cloud : _clouds) {
        cloud->setVisible(true);
        dressCloud(*cloud, _startPoint - cloudBox().center());
    }
    _plane->setVisible(true);
    _plane->setRotation(90 - toDegrees(rad));

    AddComponent<component::Prefab>();
    auto& moveC = AddComponent<component::Move>();
    moveC.rad = rad;
    moveC.speed = data.planeSpeed;
    AddComponent<component::Point>(_startPoint);
    AddComponent<component::AirHeight>(PlaneHeight).speed = 0;
    auto& game = *BattleGameModule::Current();
    game.ChangeView(Entity(), false);
    _sound = game.PlayAudio("music/battle/effect_plane.wav");
}

void AirPrefab::OnUpdate(float, float) {
    const Vec2 plane = GetComponent<component::Point>()->Get();
    _plane->setPosition(plane);
    if (_isStop) return;
    _haze->setPosition(plane);
    _CheckCloud(plane);
    if (_canJump || plane.distanceTo(_startPoint) <= FlightBeforeJump) return;
    _canJump = true;
    BattleGameModule::Current()->SetFlowState(BattleState::ReadJump);
}

// A cloud that has left the view behind the plane goes ahead of it.
void AirPrefab::_CheckCloud(Vec2 plane) {
    const Size box = cloudBox();
    const Rect view = Rect::around(plane, box);
    const Vec2 heading = Vec2::fromAngle(GetComponent<component::Move>()->rad);
    for (const auto& cloud : _clouds) {
        const bool isPassed = (cloud->position() - plane).dot(heading) < 0;
        if (isPassed && !cloud->boundingBox().intersects(view))
            dressCloud(*cloud, view.origin() + box.at(heading * 1.2f));
    }
}

// The plane flies on for a moment, without the player.
void AirPrefab::_OnStop() {
    if (std::exchange(_isStop, true)) return;
    RemoveComponent<component::AirHeight>();
    BattleGameModule::Current()->StopAudio(_sound);
    _haze->runAction(Actions::fadeOut(CloudFadeTime));
    for (const auto& cloud : _clouds) cloud->runAction(Actions::fadeOut(CloudFadeTime));
    after(PlaneLeaveTime, [this] { Destroy(); });
}

void AirPrefab::_OnExit() {
    for (const auto& cloud : _clouds) cloud->removeFromParent();
    if (_plane) _plane->removeFromParent();
}
