#include "game/shooting/ShootingView.h"

#include "app/events/LobbyEvents.h"
#include "app/events/ShopEvents.h"
#include "app/layer/SceneOrder.h"
#include "app/layer/guide/GuideManager.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/shooting/ShootingGameStartView.h"
#include "game/shooting/ShootingShopView.h"
#include "game/shooting/ShootingStartView.h"
#include "game/shooting/ShootingTest.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/ui/Announcements.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
namespace ShopTypes = ShootingDefined::ShopTypes;

constexpr const char* Sheet = "plist/ui_shooting";
constexpr Vec2 WaitingPlace{162, -27}; // in the stage's coordinates
constexpr Vec2 StartPlace{160, -191};
constexpr Vec2 MenuTop{-498, 149};
constexpr float MenuPitch = 148;
constexpr Size MenuButton{323, 123};

constexpr Size CurtainSize{1300, 704};
constexpr Vec2 CurtainOverWaiting{0.7f, 0.9f};
constexpr float GrowingTime = 0.5f;

struct ShopDoor {
    int type;
    int ticket;
};

constexpr ShopDoor Shops[] = {{ShopTypes::Integral, ShootingDefined::ItemTypes::IntergralTicket},
                              {ShopTypes::Silver, ShootingDefined::ItemTypes::SilverTicket},
                              {ShopTypes::Gold, ShootingDefined::ItemTypes::GoldTicket}};

void openShop(int type) {
    if (const auto shop = G_ShootingVM().ShopVM().GetByType(type)) G_ViewManager::Add(ShootingShopView::Create(*shop));
}
} // namespace

ShootingView::ShootingView() : StackView("shooting") {
    Pictures::loadSheet(Sheet);
    addChild(PageFrame::create("决斗", [] { G_ViewManager::Pop(); }))->setBackdrop("ccb/bg_cn/bg_shooting.png");
    _stage = addChild(ShootingDefined::CreateStage());
    _AddMenu(*_stage);
    _stage->addChild(ShootingGameStartView::Create(), WaitingPlace);
    _stage->addChild(ShootingStartView::Create([this] { _OnStart(); }), StartPlace);
    listen<SHOOT_START>(this, [this](const SHOOT_START& event) { _OnDuel(event.begun); });
    listen<SHOOT_AGAIN>(this, [this] { _OnAgain(); });
    listen<SHOOT_ON_START>(this, [this] {
        if (_mask) _mask->setEnabled(false);
    });
}

void ShootingView::Show() {
    StackView::Show();
    Announcements::showWaiting();
}

void ShootingView::onEnter() {
    StackView::onEnter();
    const auto mask = ButtonFactory::touchFullScreenButton();
    mask->setEnabled(false);
    onBackKey(*mask, [&mask = *mask] { return mask.isEnabled(); });
    Director::runningScene()->addChild(mask, SceneOrder::Dialog);
    _mask = mask;
    if (!GuideManager::IsGuideShooting()) return;
    GuideManager::NextStep();
    GuideManager::Play();
}

void ShootingView::onExit() {
    if (_mask) _mask->removeFromParent();
    if (_curtain) _curtain->removeFromParent();
    G_ShootingVM().ExitGame();
    G_ShootingVM().OnExit();
    StackView::onExit();
}

void ShootingView::_AddMenu(Node& stage) {
    Vec2 place = MenuTop;
    for (const ShopDoor& shop : Shops) {
        const char* title = ShootingDefined::ShopTitle(shop.type);
        const auto button = UIButton::create([type = shop.type] { openShop(type); });
        button->init9SpriteLabel("#shooting_main_btn.png", MenuButton,
                                 {.text = title, .size = 36, .offset = {34, 0}, .outline = {Colors::Black, 2}});
        button->getNormalNode()->addChild(Sprite::create(ShootingDefined::TicketPicture(shop.ticket)),
                                          {.at = Vec2{54, MenuButton.height / 2}, .scale = 0.6f});
        stage.addChild(button, {.at = place, .name = title});
        place.y -= MenuPitch;
    }
}

// --- The curtain. It first hides only the waiting view, then grows over the whole screen and keeps this size. Even
// when it is open, its halves are still a pixel wide.

void ShootingView::_AddCurtain() {
    const auto curtain = Skeleton::createUnshared("spine/mainUI/shooting_start");
    Director::runningScene()->addChild(curtain, SceneOrder::Dialog);
    curtain->onComplete([this, &curtain = *curtain](const SkeletonEvent& event) {
        if (event.animation == "close") return _OnCurtainClosed();
        curtain.setVisible(false);
    });
    _curtain = curtain;
}

void ShootingView::_OnStart() {
    if (!_curtain) _AddCurtain();
    _isCurtainGrown = false;
    _curtain->setPosition(_stage->toWorld(WaitingPlace));
    _curtain->setScale(CurtainOverWaiting.x * _stage->scale(), CurtainOverWaiting.y * _stage->scale());
    _Close();
}

void ShootingView::_OnAgain() {
    if (!_curtain) _AddCurtain();
    _Close();
}

void ShootingView::_Close() {
    _curtain->setVisible(true);
    _curtain->play("close", false);
    if (_mask) _mask->setEnabled(true);
}

void ShootingView::_OnCurtainClosed() {
    using namespace Actions;
    if (_isCurtainGrown) return G_ShootingVM().SendGameStart();
    const Size screen = Director::size();
    const Action growth = scaleTo(GrowingTime, screen.width / CurtainSize.width, screen.height / CurtainSize.height);
    _isCurtainGrown = true;
    _curtain->runAction(sequence(
        {parallel({growth, moveTo(GrowingTime, Director::center())}), call([] { G_ShootingVM().SendGameStart(); })}));
}

void ShootingView::_OnDuel(bool begun) {
    if (_curtain) _curtain->play("open", false);
    const bool isOnField = G_ViewManager::ViewName() == "ShootingTest";
    if (!begun) {
        if (_mask) _mask->setEnabled(false);
        if (isOnField) G_ViewManager::Pop();
    } else if (isOnField) {
        static_cast<ShootingTest&>(G_ViewManager::ViewHead()).ReLoad();
    } else {
        G_ViewManager::Push(ShootingTest::Create());
    }
}
