#include "app/layer/luckdraw/LuckDrawView.h"

#include "app/events/LobbyEvents.h"
#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/luckdraw/LuckBattleLayer.h"
#include "app/layer/luckdraw/LuckDrawLayer.h"
#include "app/layer/luckdraw/components/LuckDrawBoard.h"
#include "app/layer/luckdraw/components/LuckDrawIce.h"
#include "app/layer/luckdraw/components/LuckDrawLights.h"
#include "app/layer/luckdraw/components/LuckDrawLook.h"
#include "app/manager/EventManager.h"
#include "app/scenes/MainScene.h"
#include "app/ui/Tips.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Particles.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "game/ClientConfig.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/CCYBar.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"
#include "varogame/MVC.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr const char* Sheets[] = {"ui_luck_draw_bg", "effect_luck_draw", "ui_luck_draw_eff", "ui_luck_draw"};
constexpr int SheetsForTouches = 3, AllSheets = std::size(Sheets);
enum Order { BackdropZ = -1, ContentZ = 1, PointerZ = 2, IceZ = 3, BarZ = 4, MaskZ = 10 };
constexpr const char* DrawingText = "转盘正在旋转中";

// The tag of all actions that belong to the present spin.
constexpr int SpinTag = 1;
constexpr float BeforeLanding = 2;
constexpr float BeforeEndOfSwings = 0.7f;
constexpr float PointerY = 238;
constexpr float PointerScale = 0.75f * LuckDrawLook::FineScale;

LuckDrawDataManager& wheelModel() { return LuckDrawDataManager::getInstance(); }

// The pegs push the pointer aside, and it springs back a little.
Action swing(float angle, float time, int leastSpring, int mostSpring, float springTime) {
    const auto spring = static_cast<float>(Random::between(leastSpring, mostSpring));
    return Actions::sequence({Actions::rotateTo(time, -angle), Actions::rotateBy(springTime, spring)});
}

Action fastSwing() { return swing(30, 0.15f, 8, 15, 0.03f); }

Action settlingSwings() {
    using namespace Actions;
    return sequence({repeat(fastSwing(), 10), repeat(swing(20, 0.3f, 5, 9, 0.06f), 4),
                     repeat(swing(15, 0.4f, 7, 10, 0.1f), 2), rotateTo(0.2f, 0)});
}
} // namespace

// --- The page.

void LuckDrawView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    _loadIndex = 0;
    _lists.reset();
    // With arguments the player comes for a weapon's shards, or for the free spin: both are on the dungeon wheel.
    _first = args.empty() ? std::nullopt : std::optional(Wheel::Dungeon);
    _shown.reset();
    _AddFrame();
    _ListenToDraws();
    wheelModel().GetList([this](LuckDrawDataManager::Arrived arrived) { _OnLists(arrived); });
    Keep(MVC::receive<LoadTextureTask::Progress>(
        LoadTextureTask::Queue, [this](const LoadTextureTask::Progress& message) { OnFMessage_Progress(message); }));
    _task = LoadTextureTask::Create({std::begin(Sheets), std::end(Sheets)});
    _task->Start();
}

void LuckDrawView::_AddFrame() {
    Add(ButtonFactory::touchFullScreenButton());
    Add(ColorRect::create(Colors::Black.withAlpha(178)), BackdropZ);
    _topTouchMask = Add(ButtonFactory::touchFullScreenButton([] { Toast::show(DrawingText); }), MaskZ);
    _bar = Add(CCYBar::Create(), BarZ);
    const auto close =
        Add(ButtonFactory::pictureButton("#pb_close.png", [this] { _Close(); }),
            {.at = Director::safeArea().origin() + Director::safeArea().size().at(Anchor::TopRight) - Vec2{46, 44},
             .z = BarZ,
             .name = "close"});
    onBackKey(*Root(), [this] { _topTouchMask->isVisible() ? Toast::show(DrawingText) : _Close(); });
    Keep(G_ViewManager::HoldController());
}

void LuckDrawView::_ListenToDraws() {
    Listen<LUCK_ENABLE_TOUCH_MASK>([this] { _topTouchMask->setVisible(true); });
    Listen<LUCK_DRAW_ROTATE>([this] { _Wait(); });
    Listen<LUCK_DRAW_ACTION>([this](const LUCK_DRAW_ACTION& event) { _OnResult(event); });
    Listen<LUCK_DRAW_STOP_ROTATE>([this] { _Stop(); });
    Listen<CloseDialog>([this](const CloseDialog& event) { _OnDialogClosed(event.count); });
    Listen<LUCK_LOCK_STATE>([this] { _UpdateIce(Wheel::Dungeon, true); });
    Keep(wheelModel().left.bind([this](int) { _UpdateIce(Wheel::Sports, true); }));
}

void LuckDrawView::_Close() {
    ViewRoute::current().Cancel(Key());
    EventManager::dispatchEvent(REMOVE_GUIDE_LAYER{});
}

void LuckDrawView::OnExitContext() {
    _task = nullptr;
    wheelModel().StopWaiting();
    wheelModel().GiveReward();
    ViewContext::OnExitContext();
    for (const char* sheet : Sheets) Pictures::removeSheet(fmt::format("plist/{}", sheet));
    PropsIconCache::CleanUnusedTextures();
}

void LuckDrawView::OnFMessage_Progress(const LoadTextureTask::Progress& message) {
    _loadIndex = message.index;
    if (_loadIndex == 1) _AddBackground();
    if (_loadIndex == SheetsForTouches) _topTouchMask->setVisible(false);
    _AddContent();
}

void LuckDrawView::_OnLists(LuckDrawDataManager::Arrived arrived) {
    if (!arrived.dungeon) {
        Toast::show(LuckDrawDataManager::NoAnswer);
        return _Close();
    }
    _lists = arrived;
    _AddContent();
}

// --- What it shows.

void LuckDrawView::_AddBackground() {
    const Size screen = Director::size();
    const Vec2 wheel = LuckDrawLook::wheelPlace();
    const auto backdrop = Add(Sprite::create("#luck_bg.png"), {.at = wheel, .z = BackdropZ});
    const Vec2 reach{std::max(wheel.x, screen.width - wheel.x), std::max(wheel.y, screen.height - wheel.y)};
    backdrop->setScale(2 * std::max(reach.x / backdrop->width(), reach.y / backdrop->height()));
    Add(Sprite::create("#luck_top.png"), {.at = Vec2{0, screen.height}, .anchor = Anchor::TopLeft, .z = BackdropZ})
        ->setSize({screen.width, 96});
}

void LuckDrawView::_AddContent() {
    if (!_lists || _loadIndex < AllSheets || _borad) return;
    _AddBoard();
    const bool hasSports = G_ClientConfig::IsCanPay() && _lists->sports;
    // The classic lobby has no tabs, because the dungeon wheel's prizes are for the village.
    if (hasSports && !Globe::get<classic::MainScene>()) _AddTabs();
    const auto plate =
        Add(Sprite::create("#luck_lv_bg.png"), {.at = Vec2{LuckDrawLook::wheelPlace().x, 30}, .z = ContentZ});
    _refreshTips = plate->addChild(label("每日5点刷新奖品和次数", {20}, plate->width() - 40), plate->size().center());
    const Wheel usual = hasSports ? Wheel::Sports : Wheel::Dungeon;
    Switch(hasSports ? _first.value_or(usual) : usual);
}

void LuckDrawView::_AddBoard() {
    const Placement wheel{.at = LuckDrawLook::wheelPlace(), .scale = LuckDrawLook::wheelScale()};
    const auto rays = Add(Sprite::create("#luck_rays.png"), wheel);
    rays->runAction(Actions::forever(Actions::rotateBy(40, 360)));
    const auto stand = Add(Node::create(), wheel);
    stand->addChild(Sprite::create("#luck_rim.png"), {.scale = LuckDrawLook::FineScale});
    _borad = stand->addChild(std::make_shared<LuckDrawBoard>());
    _lights = stand->addChild(std::make_shared<LuckDrawLights>());

    const auto front = Add(Node::create(), {.at = wheel.at, .scale = wheel.scale, .z = PointerZ});
    _pointer = front->addChild(Sprite::create("#luck_mark.png"),
                               {.at = Vec2{0, PointerY}, .anchor = Vec2{0.5f, 0.73f}, .scale = PointerScale});
    _ice = Add(std::make_shared<LuckDrawIce>(), {.at = wheel.at, .scale = wheel.scale, .z = IceZ});
}

void LuckDrawView::_AddTabs() {
    const auto tabs = RadioGroupFactory::createSelectTurntable([this](int index) { Switch(Wheel(index)); });
    const Rect area = Director::safeArea();
    const float left = area.x + 16;
    // On a narrow screen the tabs are scaled to the room beside the purse.
    const float right = _bar->position().x + _bar->children().back()->boundingBox().x - 32;
    const float scale = std::min(1.f, (right - left) / tabs->width());
    _tabs = Add(
        tabs, {.at = Vec2{left + scale * tabs->width() / 2, Director::size().height - 42}, .scale = scale, .z = BarZ});
    // The menu's red mark is for the free spin, which is behind the second tab.
    Node* dungeon = tabs->getRadioButtons().back().get();
    const auto markFreeSpin = [dungeon] { showRedTip(dungeon, UserInfo::getLuckyFreeTimes() > 0); };
    markFreeSpin();
    listen<SHOW_MAIN_RED>(dungeon, markFreeSpin);
}

void LuckDrawView::Switch(Wheel wheel) {
    _first = wheel;
    if (!_borad || _shown == wheel) return;
    if (_tabs) _tabs->setHighlightedByIndex(static_cast<int>(wheel));
    _Show(wheel);
}

void LuckDrawView::_Show(Wheel wheel) {
    if (_select) _select->removeFromParent();
    const bool isSports = wheel == Wheel::Sports;
    // If there is only one wheel, the note keeps its first text.
    if (_tabs) _refreshTips->setStringByKey(isSports ? "每日5点刷新奖品和次数" : "每日5点刷新");
    _bar->ShowType(isSports && G_ClientConfig::IsCanPay() ? "main" : "luck_draw");
    _shown = wheel;
    _UpdateIce(wheel, false);
    std::shared_ptr<Node> panel = LuckDrawLayer::Create();
    if (isSports) panel = LuckBattleLayer::Create();
    _select = Add(panel, ContentZ);
}

void LuckDrawView::_UpdateIce(Wheel wheel, bool animated) {
    if (_ice && _shown == wheel) _ice->freeze(wheelModel().IsFrozen(wheel), animated);
}

// --- A spin.

void LuckDrawView::_Wait() {
    if (!_borad) return;
    _borad->receiveRotate();
    _lights->play(LuckDrawLights::Show::Spinning);
    playEffect("music/luck/spin.wav");
    _pointer->stopAllActions();
    _pointer->runAction(Actions::forever(fastSwing()));
    StopActionByTag(SpinTag);
}

void LuckDrawView::_OnResult(const LUCK_DRAW_ACTION& event) {
    // A late result may belong to the wheel that the player has left.
    if (!_borad || _shown != (event.source ? Wheel::Dungeon : Wheel::Sports)) return wheelModel().GiveReward();
    _topTouchMask->setVisible(true);
    StopActionByTag(SpinTag);
    RunAction(
        Actions::sequence({Actions::delay(BeforeLanding), Actions::call([this, id = event.endId] { _Land(id); })}),
        SpinTag);
}

void LuckDrawView::_Land(int endId) {
    using namespace Actions;
    _borad->receiveLuckDrawAction(endId);
    _lights->play(LuckDrawLights::Show::Spinning);
    const Action swings = settlingSwings();
    _pointer->stopAllActions();
    _pointer->runAction(swings);
    const auto time = static_cast<float>(swings.duration());
    RunAction(sequence({delay(time - BeforeEndOfSwings), call([=, this] { _Celebrate(endId); }),
                        delay(BeforeEndOfSwings), call([this] {
                            _Stop();
                            wheelModel().GiveReward();
                        })}),
              SpinTag);
}

void LuckDrawView::_Celebrate(int endId) {
    _borad->celebrate(endId);
    _lights->play(LuckDrawLights::Show::Won);
    playEffect("music/luck/won.wav");
    _pointer->parent()->addChild(Particles::create("particle/reward.plist"), Vec2{0, PointerY - 60})->start();
}

void LuckDrawView::_Stop() {
    StopActionByTag(SpinTag);
    _topTouchMask->setVisible(false);
    if (!_borad) return;
    _borad->stopRoatate();
    _lights->play(LuckDrawLights::Show::Resting);
    _pointer->stopAllActions();
    _pointer->setRotation(0);
}

// A tripled or exchanged prize has a dialog of its own, so the draw ends when the last dialog closes.
void LuckDrawView::_OnDialogClosed(int left) {
    if (left > 0 || wheelModel().isDrawing || !wheelModel().TakeNextPrizes()) return;
    EventManager::dispatchEvent(LUCK_LOCK_STATE{.lock = true});
}
