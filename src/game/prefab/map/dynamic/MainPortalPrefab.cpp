#include "game/prefab/map/dynamic/MainPortalPrefab.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/ClientConfig.h"
#include "game/ControllerMessages.h"
#include "game/GameDefined.h"
#include "game/battle/BattleOpenCheck.h"
#include "game/prefab/map/dynamic/PortalProgressBar.h"
#include "varogame/Look.h"

namespace {

constexpr Size PortalSize{145, 149};
constexpr Rect TapArea{-85, -119, 170, 185}; // around the middle: the portal and the ribbon before it
constexpr float HalfTurnTime = 0.5f;
constexpr float ActiveTimeFactor = 0.55f;
constexpr float IdleFrameTime = 0.07f;
constexpr float ActiveFrameTime = 0.01f;

struct Look {
    const char* portal;
    float glowScale;
    int firstGlow;
    int lastGlow;
};

Look lookOf(int type) {
    if (type == G_GameDefined::TriggerTypes::Sports) return {"#main_portal_4.png", 2.2f, 20, 39};
    return {"#main_portal_1.png", 1.5f, 1, 15};
}

} // namespace

std::shared_ptr<MainPortalPrefab> MainPortalPrefab::Create(const MapTrigger& entry) {
    return std::make_shared<MainPortalPrefab>(entry);
}

MainPortalPrefab::MainPortalPrefab(const MapTrigger& entry) : HubTrigger("MainPortalPrefab", entry) {
    const Look look = lookOf(entry.type);
    _portal = addChild(Sprite::create(look.portal));
    _glow = addChild(Sprite::create("#main_portal_eff_" + std::to_string(look.firstGlow) + ".png"),
                     {.scale = look.glowScale});
    _portal->setBlend(Blend::Additive);
    _glow->setBlend(Blend::Additive);

    if (entry.type == G_GameDefined::TriggerTypes::Sports) {
        Node* tip = MainPortalPrefab::Disable();
        if (!G_ClientConfig::IsAudit()) _lockTip = tip;
        BattleOpenTipIsVisible(BattleOpenCheck::getInstance().GetOpenType() == BattleOpenCheck::OpenType::Opnging);
    }

    _progressBar = addChild(portal::ProgressBar::Create(entry.type), Vec2{0, 96});
    setZ(entry.z);
    setPosition({entry.rect.x + PortalSize.width / 2, entry.rect.y + PortalSize.height / 2});
    _AddBodies();
    _AddButton({position() + TapArea.origin(), TapArea.size()});
    _SetActive(false);
    // A player who has closed the list of dungeons, or canceled the search, is still here and may start again.
    keep(controller::receive<controller::OnClick>([this](const controller::OnClick& message) {
        if (message.type != Data().type) return;
        _progressBar->Stop();
        _progressBar->Run();
    }));
}

void MainPortalPrefab::BattleOpenTipIsVisible(bool isOpen) {
    if (_lockTip) _lockTip->setVisible(!isOpen);
}

Node* MainPortalPrefab::Disable() {
    _DestroyBodies();
    const auto tip = addChild(Node::create());
    const auto shade = tip->addChild(Sprite::create("#main_portal_3.png"), {.scale = 1.1f});
    shade->setColor(Colors::Black);
    shade->setOpacity(102);
    tip->addChild(Sprite::create("#main_lock.png"));
    tip->addChild(label("敬请期待", {14, Colors::White, 1}), Vec2{0, -40});
    return tip.get();
}

// One "in" for the whole portal, however many areas it has, since only one "out" follows.
void MainPortalPrefab::_OnContactBegin() {
    if (++_contactCount > 1) return;
    _PostIn();
    _SetActive(true);
}

void MainPortalPrefab::_OnContactSeperate() {
    if (--_contactCount > 0) return;
    _PostOut();
    _SetActive(false);
}

void MainPortalPrefab::_SetActive(bool active) {
    _Spin(active ? ActiveTimeFactor : 1);
    active ? _progressBar->Run() : _progressBar->Stop();

    const Look look = lookOf(Data().type);
    _glow->stopAllActions();
    _glow->runAction(Actions::forever(Actions::animate(Animation::numbered(
        "main_portal_eff_%d.png", look.firstGlow, look.lastGlow, active ? ActiveFrameTime : IdleFrameTime))));
}

void MainPortalPrefab::_Spin(float timeFactor) {
    _portal->stopAllActions();
    _portal->setRotation(std::fmod(_portal->rotation(), 360.f));
    _portal->runAction(Actions::forever(Actions::rotateBy(HalfTurnTime * timeFactor, 180)));
}
