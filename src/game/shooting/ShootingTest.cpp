#include "game/shooting/ShootingTest.h"

#include "app/events/ShopEvents.h"
#include "app/layer/guide/GuideManager.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/ClipRect.h"
#include "game/shooting/ShootingBrawler.h"
#include "game/shooting/ShootingBullet.h"
#include "game/shooting/ShootingCloseDialog.h"
#include "game/shooting/ShootingDebugLayer.h"
#include "game/shooting/ShootingGun.h"
#include "game/shooting/ShootingLvInfoList.h"
#include "game/shooting/ShootingTestBuyDialog.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/shooting/ShootinhTestResult.h"
#include "game/ui/barrage/BarrageArea.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
using ShootingDefined::Tick;

constexpr Size FieldSize{ShootingDefined::Width, ShootingDefined::Height};
constexpr Vec2 FieldCentre{162, 0}; // relative to the stage's center
constexpr Vec2 ListCentre{-495, 0};
constexpr Size FieldFrame{990, 774};
constexpr float Beat = 8 / 70.f;

// The first step after which the two boxes touch, or the number of steps if they never do.
size_t firstMeeting(const std::vector<Rect>& bullets, const std::vector<Rect>& targets) {
    size_t step = 0;
    while (step < bullets.size() && !bullets[step].intersects(targets[step])) ++step;
    return step;
}
} // namespace

ShootingTest::ShootingTest() : StackView("hide"), _module(G_ShootingVM().Game()) {
    addChild(ShootingDefined::CreateBackdrop());
    addChild(ButtonFactory::touchFullScreenButton())->registerBeganEventHandler([this](auto&) { _OnClickShooting(); });
    onBackKey(*this, [] { return true; });
    _AddField();
    _AddShootingButton();
    listen<PopUpShootingTestBuyDialog>(this, [this] { _OnPopupBuyTimesDialog(); });
    listen<SHOOT_LIFE>(this, [this](const SHOOT_LIFE& event) { _OnReceiveBuyLeftTimes(event.bought); });
    listen<SHOOT_RESULT>(this, [this] { _OnReceiveResult(); });
    listen<SHOOTING_CLOSE>(this, [this] { _OnReceiveClose(); });
    keep(_module.level.bind([this](int level) { LevelUp(level); }));
    BarrageAreaAward::Show(false); // it would cross the line of fire
    _isGuide = GuideManager::IsGuideShooting();
    _PlayStart([this] { Start(); });
    EventManager::dispatchEvent(SHOOT_ON_START{});
}

void ShootingTest::onExit() {
    StackView::onExit();
    BarrageAreaAward::Show(true);
    _module.Settle();
}

// --- What it shows.

void ShootingTest::_AddField() {
    const auto stage = addChild(ShootingDefined::CreateStage());
    const auto window = stage->addChild(ClipRect::create(FieldSize), FieldCentre - FieldSize.center());
    window->addChild(Sprite::create("ccb/bg_cn/bg_shooting.png"), FieldSize.center());
    _field = window;
    _brawler = _field->addChild(ShootingBrawler::Create());
    _bullet = _field->addChild(ShootingBullet::Create());
    _gun = _field->addChild(ShootingGun::Create());
    stage->addChild(NineSlice::create("#shooting_game_box.png", FieldFrame), FieldCentre);
    _AddCountdown(*stage);
    _startSprite = stage->addChild(Sprite::create("#shooting_start.png"), FieldCentre);
    _startSprite->setOpacity(0);
    _list = stage->addChild(ShootingLvInfoList::Create(), ListCentre);
}

void ShootingTest::_AddCountdown(Node& stage) {
    const auto clock =
        stage.addChild(Sprite::create("#shooting_countdown.png"), FieldCentre + Vec2{0, FieldSize.height / 2 - 14});
    _times = clock->addChild(label(ReadyText("10s"), {30}), clock->size().center() + Vec2{18, 0});
}

void ShootingTest::_AddShootingButton() {
    const auto face = Sprite::create("#joystick_attack.png");
    face->setSize({160, 160});
    face->addChild(Sprite::create("#shooting_attack.png"), face->size().center());
    _shoopingButton = ButtonFactory::faceButton(face);
    _shoopingButton->enableEffect(false);
    _shoopingButton->registerBeganEventHandler([this](auto&) { _OnClickShooting(); });
    addChild(_shoopingButton, pinTo(Director::safeArea(), Anchor::BottomRight, {24, 24}, "shoot"));
    DesktopKeys::AddShortcut(*_shoopingButton, Key::Space, {_shoopingButton->width() / 2, 4},
                             [this] { _OnClickShooting(); });
}

void ShootingTest::AddDebugLayer() { _debug = addChild(ShootingDebugLayer::Create(*this), 1); }

// --- Duels and attempts.

void ShootingTest::ReLoad() {
    _list->ReLoad();
    _ResetField();
    _UpdateCD();
    _PlayStart([this] {
        Start();
        EventManager::dispatchEvent(SHOOT_ON_START{});
    });
}

void ShootingTest::Start() {
    _isPause = false;
    _isDelay = false;
    _module.Start();
    _ResetField();
    if (_isGuide) GuideManager::CacheShootingNode(_shoopingButton.get());
}

void ShootingTest::_ResetField() {
    const ShootingLevelData* level = _module.LevelData();
    if (!level) return;
    _brawler->Reset(*level);
    _bullet->Reset(*level);
    _gun->Reset(*level);
}

void ShootingTest::_PlayStart(std::function<void()> onEnd) {
    using namespace Actions;
    _startSprite->setScale(5);
    _startSprite->setOpacity(0);
    _startSprite->runAction(sequence({delay(0.5f), callWith([](Node& sign) { sign.setOpacity(255); }),
                                      scaleTo(0.2f, 0.8f), scaleTo(0.2f, 1.2f), scaleTo(0.2f, 1), delay(0.5f),
                                      scaleTo(0.2f, 1.1f), scaleTo(0.2f, 0), delay(0.5f), call(std::move(onEnd))}));
}

void ShootingTest::_PlayResult(bool won, std::function<void()> onEnd) {
    using namespace Actions;
    const auto sign = _startSprite->parent()->addChild(
        Sprite::create(won ? "#shooting_level_success.png" : "#shooting_level_fail.png"),
        {.at = FieldCentre, .scale = 0});
    const auto sound = [won] { playEffect(won ? "music_cn/effect_win.wav" : "music_cn/effect_lose.wav"); };
    sign->runAction(sequence({delay(1.2f), call(sound), scaleTo(Beat, 1.2f), scaleTo(Beat, 1), delay(1.5f),
                              scaleTo(Beat, 0), delay(0.5f), call(std::move(onEnd)), removeSelf()}));
}

// 1 comes with a new duel, and 0 after the last level.
void ShootingTest::LevelUp(int level) {
    if (level == 1) return;
    _PlayResult(true, [this, level] { level == 0 ? _module.SendResult(_module.LevelCount()) : Start(); });
}

// --- Frames.

void ShootingTest::update(float dt) {
    if (_isPause || (_debug && _debug->Pause())) return;
    if (_isGuide) _UpdateGuideShooting();
    _NextFrame(dt);
}

void ShootingTest::_NextFrame(float dt) {
    // A bullet that is still in the air when the attempt ends flies on.
    _bullet->OnUpdate();
    if (!_module.IsRuning()) return;
    if (_isDelay) _OnClickShooting();
    _gun->OnUpdate();
    _brawler->OnUpdate();
    _module.OnUpdate(dt);
    _UpdateCD();
    if (!_module.IsRuning()) return;
    if (_bullet->IsOut()) {
        _module.Fail();
        _brawler->Dance();
    } else if (_bullet->IsFlying() && _bullet->Box().intersects(_brawler->Box())) {
        _module.Hit();
        _bullet->Explode();
        _brawler->Dead();
        _Jolt();
    }
}

// Gives a hit its weight.
void ShootingTest::_Jolt() {
    using namespace Actions;
    const Vec2 home = FieldCentre - FieldSize.center();
    constexpr float Blow = 0.04f;
    _field->runAction(sequence({moveTo(Blow, home + Vec2{0, 12}), moveTo(Blow, home + Vec2{5, -8}),
                                moveTo(Blow, home + Vec2{-4, 4}), moveTo(Blow, home)}));
}

void ShootingTest::_UpdateCD() {
    constexpr int Late = 5, Alert = 2;
    const int left = _module.CDTimes();
    if (std::exchange(_cd, left) == left) return;
    _times->setMyString(fmt::format("{}s", left));
    _times->setColor(left > Late ? Colors::White : Color(255, 68, 68));
    _times->enableOutline(left > Late ? Color(20, 89, 142) : Color(115, 0, 0), 2);
    if (left == Alert) playEffect("music_cn/effect_gasAlert.wav");
    if (left == 0) _brawler->Dance();
}

// --- Shots.

bool ShootingTest::CanShoot() const { return _module.IsShootingEnable(); }

bool ShootingTest::WouldHit() const {
    const auto bullets = _bullet->GetBoxArray(_gun->GunX());
    return firstMeeting(bullets, _brawler->GetBoxArray(bullets.size())) < bullets.size();
}

void ShootingTest::_OnClickShooting() {
    if (!CanShoot()) return;
    _isPause = false;
    _isDelay = _module.IsMiss() && !_FindMiss();
    if (_isDelay && _debug) _debug->AddDelay();
    if (_isDelay) return;
    if (_debug) _debug->PrintDebug();
    _module.Shooting();
    _gun->Shoot();
    _bullet->Launch(_gun->GunX());
    if (!std::exchange(_isGuide, false)) return;
    GuideManager::NextStep();
    GuideManager::Play();
}

// Whether a shot fired now would miss. If necessary, this makes the bullet faster than the level says.
bool ShootingTest::_FindMiss() {
    constexpr float Clearance = 2;
    const auto bullets = _bullet->GetBoxArray(_gun->GunX());
    const auto targets = _brawler->GetBoxArray(bullets.size());
    const size_t step = firstMeeting(bullets, targets);
    if (step == bullets.size()) return true;
    if (step == 0) return false;
    const Rect &bullet = bullets[step - 1], &target = targets[step - 1];
    if (bullet.x <= target.right() && target.x <= bullet.right()) return false;
    const float time = step * Tick;
    const float way = targets[step].top() + Clearance - bullets[0].y;
    const float speed = std::ceil(way / time);
    const float present = (bullets[step].y - bullets[0].y) / time;
    if ((speed - present) / present > _module.QuicklyRange()) return false;
    _bullet->SetSpeed(speed);
    if (_debug) _debug->Quick(speed);
    return true;
}

// Stops the duel at the moment in which the player should shoot.
void ShootingTest::_UpdateGuideShooting() {
    if (!CanShoot() || !WouldHit()) return;
    _isPause = true;
    GuideManager::NextStep();
    GuideManager::Play();
}

// --- After a failed attempt, and the end.

void ShootingTest::_OnPopupBuyTimesDialog() {
    const bool hasLives = _module.BuyTimes() < _module.BuyMax();
    _PlayResult(false, [this, hasLives] { hasLives ? _OfferLife() : _module.SendResult(_module.Level()); });
}

void ShootingTest::_OfferLife() { addChild(ShootingTestBuyDialog::Create(_module), 1); }

void ShootingTest::_OnReceiveBuyLeftTimes(bool bought) { bought ? Start() : _OfferLife(); }

void ShootingTest::_OnReceiveResult() { G_ViewManager::Push(ShootinhTestResult::Create()); }

void ShootingTest::_OnReceiveClose() {
    if (!isVisible()) return;
    unscheduleUpdate();
    G_ViewManager::Add(ShootingCloseDialog::Create());
}
