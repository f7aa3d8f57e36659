#include "app/layer/weapon/view/WeaponDetailsView.h"

#include "app/events/WeaponEvents.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponBooth.h"
#include "app/layer/weapon/view/WeaponGuide.h"
#include "app/layer/weapon/view/WeaponPropBox.h"
#include "app/layer/weapon/view/WeaponSkinList.h"
#include "app/layer/weapon/view/WeaponUpgradeViwe.h"
#include "app/layer/weapon/vm/WeaponPropVM.h"
#include "engine/Director.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/LocalText.h"
#include "varogame/Plate.h"

namespace {
// The page is laid out for this width; a narrower screen shows it smaller.
constexpr float DetailsWidth = 1334;
constexpr Vec2 BoothPlace{324 - DetailsWidth / 2, -20};
constexpr Vec2 PropBoxPlace{251, -20};
constexpr float StageY = -205;
} // namespace

bool WeaponDetailsView::showRunningScene(int weaponId) {
    const auto vm = GetWeaponModuleInstance().CreatePropVM(weaponId);
    if (!vm) return false;
    const auto details = std::make_shared<WeaponDetailsView>();
    details->SetVM(vm);
    G_ViewManager::Push(details);
    return true;
}

WeaponDetailsView::WeaponDetailsView() {
    addChild(PageFrame::create("weapons", [] { G_ViewManager::Pop(); }));
    const float scale = std::min(1.f, Director::size().width / DetailsWidth);
    const auto stage = addChild(Node::create(), {.at = Director::center(), .scale = scale});
    stage->addChild(plate(WeaponPropBox::BoxSize, {1, 1, 139, 102}), PropBoxPlace);
    _booth = stage->addChild(WeaponBooth::Create(), BoothPlace);
    _props = stage->addChild(WeaponPropBox::Create(), PropBoxPlace);
    _skins = stage->addChild(WeaponSkinList::Create(), Vec2{BoothPlace.x, StageY});
    pushEventListener<EventKeys::OpenUpgrade>([this] { _OpenUpgrade(); });
}

void WeaponDetailsView::SetVM(std::shared_ptr<WeaponPropVM> vm) {
    _vm = std::move(vm);
    _booth->SetVM(_vm);
    _props->SetVM(_vm);
    _skins->SetVM(*_vm->SkinVM());
}

void WeaponDetailsView::onExit() {
    StackView::onExit();
    GetWeaponModuleInstance().RemovePropVM();
}

void WeaponDetailsView::_OpenUpgrade() {
    const auto vm = GetWeaponModuleInstance().CreateUpgradeVM(_vm->Id());
    if (!vm) return;
    const auto upgrade = addChild(WeaponUpgradeViwe::Create(), Director::center());
    upgrade->SetVM(vm);
    AdvanceWeaponGuide();
}
