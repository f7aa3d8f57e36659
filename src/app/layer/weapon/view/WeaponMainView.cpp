#include "app/layer/weapon/view/WeaponMainView.h"

#include "app/events/LobbyEvents.h"
#include "app/events/WeaponEvents.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponDetailsView.h"
#include "app/layer/weapon/view/WeaponGuide.h"
#include "app/layer/weapon/view/WeaponTable.h"
#include "app/layer/weapon/vm/WeaponCellListVM.h"
#include "engine/Director.h"
#include "engine/ui/Arrange.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr float HeaderDepth = 38;
constexpr Color OwnedCountColor{85, 216, 234};
constexpr float GuideDelay = 0.1f;
constexpr float TableMargin = 20;
} // namespace

std::shared_ptr<WeaponMainView> WeaponMainView::Create() {
    const auto view = std::make_shared<WeaponMainView>();
    G_ViewManager::Push(view);
    return view;
}

WeaponMainView::WeaponMainView() : StackView("hide") {
    addChild(PageFrame::create("weapons", [] { G_ViewManager::Pop(); }));
    _AddHeader();
    _AddTable();
    pushEventListener<EventKeys::OpenDetails>(_OpenDetails);
    EventManager::dispatchEvent(TOPBAR_SHOW_LAYOUT{.LayoutType = 0});
    after(GuideDelay, AdvanceWeaponGuide);
}

void WeaponMainView::_AddHeader() {
    const WeaponCellListVM& weapons = GetWeaponModuleInstance().CellListVM();
    const auto count = UIBMLabel::Create({.text = fmt::format("{} / {}", weapons.OwnedCount(), weapons.AllCount()),
                                          .font = NumberFont,
                                          .size = 31,
                                          .color = OwnedCountColor});
    addChild(row({label("拥有枪械", {36, Colors::White, 3}, 380), count}, 16),
             pinTo(Director::safeArea(), Anchor::Top, {0, HeaderDepth - 20}, "header"));
}

void WeaponMainView::_AddTable() {
    const float screen = Director::size().width;
    // A narrow screen shows the three columns smaller.
    const float scale = std::min(1.f, screen / (WeaponTable::RowWidth + 2 * TableMargin));
    const auto table = addChild(WeaponTable::Create(screen / scale), {.scale = scale});
    table->SetVM(GetWeaponModuleInstance().CellListVM());
}

void WeaponMainView::onExit() {
    StackView::onExit();
    EventManager::dispatchEvent(CHECK_GUIDE{});
}

void WeaponMainView::OpenDetailsOf(int id) {
    Create();
    _OpenDetails({.id = id});
}

void WeaponMainView::_OpenDetails(const WEAPON_OPEN_DETAILS_VIEW& event) {
    if (WeaponDetailsView::showRunningScene(event.id)) AdvanceWeaponGuide();
}
