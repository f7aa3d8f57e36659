// The guides, which nothing switches on for players: over the lobby, with a button that does each step's work.
#include "app/events/LobbyEvents.h"
#include "app/layer/guide/GuideManager.h"
#include "app/layer/guide/view/GameStartGuideLayer.h"
#include "app/layer/guide/view/GuideDescBox.h"
#include "app/layer/guide/view/SeasonGuidLayer.h"
#include "app/layer/guide/view/SkinGuidLayer.h"
#include "app/layer/weapon/view/WeaponMainView.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/season/SeasonMessages.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/debug/screens/Rows.h"
#include "game/guide/GuideGameTipNode.h"
#include "game/guide/GuideInfomationBar.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/guide/GuideModule.h"
#include "game/guide/GuideUnLockDialog.h"
#include "game/utility/SceneRoots.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"

namespace DebugScreens {

namespace {
using Guide = GuideManager::Types;
using Step = GuideLayerViewData::ViewStepID;

std::shared_ptr<UIButton> addButton(std::string_view picture, Vec2 at) {
    const auto button = ButtonFactory::faceButton(fit(Sprite::create(picture), {84, 84}));
    button->setName("guided");
    button->setPosition(at);
    G_Utility::AddToScene(button);
    return button;
}

void goOn() {
    GuideManager::NextStep();
    GuideManager::Play();
}

// The button stands for every control that the guide lights.
std::shared_ptr<UIButton> lightButton(Guide type, int steps) {
    const auto button = addButton("#ui_guide_icon_eq.png", Director::center() + Vec2{0, 40});
    button->registerControlEventHandler([] { goOn(); });
    for (int step = 0; step < steps; ++step) GetGuideInstance().CacheNode(button.get(), type, step);
    GuideManager::Play();
    return button;
}

std::shared_ptr<UIButton> openGuide(Guide type, int steps) {
    GetGuideInstance().guideByType(type);
    return lightButton(type, steps);
}

// For guides that the manager doesn't start by itself.
template <class Layer>
void openPageGuide(Guide type, int steps, int shownStep) {
    GetGuideInstance().startGuide(std::make_shared<Layer>(GuideViewModule::createLayer(type)));
    lightButton(type, steps);
    for (int step = 0; step < shownStep; ++step) goOn();
}

template <int step>
void openSeasonGuide() {
    EventManager::dispatchEvent(
        GC_SHOW_SEASON_REWARD{.ticketRewards = {{.items = {{.count = 500, .itemType = ItemType::GOLD}}, .level = 8}}});
    openPageGuide<SeasonGuidLayer>(Guide::Season, classic::GuideDefined::StepIDs::Season_Back + 1, step);
}

// Leads through the real pages.
void openWeaponsGuide() {
    openGuide(Guide::WeaponsEquip, 1)->registerControlEventHandler([](UIButton& button) {
        button.setVisible(false);
        WeaponMainView::Create();
        goOn();
    });
}

// Between its hints the duel runs by itself.
void openShootingGuide() {
    constexpr float DuelTime = 1.5f;
    Weak<Node> scene = Director::runningScene();
    openGuide(Guide::Shooting, 5)->registerControlEventHandler([scene] {
        goOn();
        if (GuideManager::IsGuideShooting()) scene->after(DuelTime, goOn);
    });
}

// The main view opened before the guide was on, so its bar is missing.
template <int step>
void openStep() {
    auto& guide = GuideLayerViewData::getInstance();
    guide.setNeedGuide(true);
    guide.setGuideStep(step);
    const auto bar = GuideInfomationBar::Create();
    bar->UpdateView();
    listen<GUIDE_COMPLETED>(bar.get(), [bar = Weak<Node>(bar)] { bar->removeFromParent(); });
    G_Utility::AddToScene(bar);
    EventManager::dispatchEvent(CREADE_GUIDE_LAYER{});
}

void openUnlock(int matchTimes) {
    const auto dialog = GuideUnLockDialog::Create(matchTimes);
    dialog->setZ(100);
    G_Utility::AddToScene(dialog);
    dialog->PopUp();
}

// All four hints of a dungeon.
void openTips() {
    const Vec2 middle = Director::center();
    for (const int type : {1, 2, 3, 4}) {
        const auto tip = GuideGameTipNode::Create(type);
        tip->setPosition(middle + Vec2{type == 3 ? 0 : (type - 2) * 120, 300 - 165 * (type - 1)});
        G_Utility::AddToScene(tip);
    }
}

// Starts as in a player's first games, whoever plays.
GuideModule& freshKeyPoints() {
    Globe::set(GuideModule::Create());
    GuideModule& guide = *Globe::get<GuideModule>();
    guide.SetRoot(Director::runningScene());
    return guide;
}

void openLottery() {
    const auto wheel = addButton("#ui_guide_icon_lk.png", {Director::size().width - 110, Director::center().y + 75});
    GuideModule& guide = freshKeyPoints();
    guide.CacheLottery(wheel.get());
    guide.CheckMain();
    wheel->registerControlEventHandler([&guide] {
        guide.NextLottery();
        guide.FinishLottery();
    });
}

void openFragments() {
    GuideModule& guide = freshKeyPoints();
    guide.CheckSkin(3);
    guide.CheckSkin();
}

constexpr Row GuideRows[] = {
    {"guide_trophies", [] { openGuide(Guide::Honor, 6); }, Developers},
    {"guide_weapons", openWeaponsGuide, Developers},
    {"guide_shop", [] { openGuide(Guide::Shop, 3); }, Developers},
    {"guide_box", [] { openGuide(Guide::FragmentBox, 3); }, Developers},
    {"guide_cups", [] { openGuide(Guide::BattleResultCups, 1); }, Developers},
    {"guide_fragments", [] { openGuide(Guide::BattleResultFragment, 1); }, Developers},
    {"guide_shooting", openShootingGuide, Developers},
    {"guide_battle", [] { GuideManager::CheckMain(); }, OlderLobby},
    {"guide_start", [] { openPageGuide<GameStartGuideLayer>(Guide::None, 1, 0); }, Developers},
    {"guide_season", openSeasonGuide<0>, Developers},
    {"guide_season_exp", openSeasonGuide<1>, Developers},
    {"guide_season_levels", openSeasonGuide<2>, Developers},
    {"guide_season_pass", openSeasonGuide<3>, Developers},
    {"guide_season_scroll", openSeasonGuide<4>, Developers},
    {"guide_season_reward", openSeasonGuide<5>, Developers},
    {"guide_looks", [] { openPageGuide<SkinGuidLayer>(Guide::Custom, 6, 0); }, Developers},
    {"guide_looks_skill", [] { openPageGuide<SkinGuidLayer>(Guide::Custom, 6, 1); }, Developers},
    {"guide_looks_emotes", [] { openPageGuide<SkinGuidLayer>(Guide::Custom, 6, 2); }, Developers},
    {"guide_text",
     [] {
         Director::runningScene()->addChild(
             GuideDescBox::create("此处可以查看已经获得的表情动作,\n动作表情可以在游戏中使用"), Director::center());
     },
     Developers},
    {"step_forge", openStep<Step::EquipmentStep1>, Developers},
    {"step_forge_enter", openStep<Step::EquipmentStep2>, Developers},
    {"step_gear", openStep<Step::EquipmentStep3>, Developers},
    {"step_gear_wear", openStep<Step::EquipmentStep4>, Developers},
    {"step_adventure", openStep<Step::AdventureStep1>, Developers},
    {"step_wheel", openStep<Step::LotteryStep1>, Developers},
    {"step_wheel_spin", openStep<Step::LotteryStep2>, Developers},
    {"step_tent", openStep<Step::CampsiteStep1>, Developers},
    {"step_tent_enter", openStep<Step::CampsiteStep2>, Developers},
    {"step_hero", openStep<Step::CampsiteStep3>, Developers},
    {"step_end", openStep<Step::AdventureStep2>, Developers},
    {"unlock_one", [] { openUnlock(1); }, Developers},
    {"unlock_two", [] { openUnlock(3); }, Developers},
    {"tips", openTips, Developers},
    {"card_wheel", openLottery, Developers},
    {"card_hero", openFragments, Developers},
};
} // namespace

std::span<const Row> guideRows() { return GuideRows; }

} // namespace DebugScreens
