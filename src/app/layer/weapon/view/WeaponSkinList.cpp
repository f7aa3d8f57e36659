#include "app/layer/weapon/view/WeaponSkinList.h"

#include "app/events/InventoryEvents.h"
#include "app/events/WeaponEvents.h"
#include "app/layer/weapon/data/WeaponManager.h"
#include "app/layer/weapon/vm/WeaponSkinListVM.h"
#include "app/manager/DialogManager.h"
#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Sprite.h"
#include "game/ui/shop/ShopTipDialog.h"
#include "varogame/ButtonFactory.h"
#include "varogame/TouchNode.h"

namespace {
constexpr Color Lit{255, 255, 255}, Dim{140, 140, 140}, Dark{120, 120, 120};
constexpr WeaponSkinSlot Front{1, {0, 0}, Lit, 1};
constexpr WeaponSkinSlot BehindRight{0.6f, {133, 140}, Dim, 0.6f};
constexpr WeaponSkinSlot FarBack{0.4f, {-11, 230}, Dark, 0.4f};
constexpr WeaponSkinSlot BehindLeft{0.6f, {-160, 140}, Dim, 0.6f};
constexpr WeaponSkinSlot RotateListA[] = {Front, BehindRight, FarBack, BehindLeft};
constexpr WeaponSkinSlot RotateListB[] = {Front, BehindRight, BehindLeft};

constexpr Rect SwipeArea{-273, -55, 546, 488};
constexpr float ShortestSwipe = 15;
constexpr Size ArrowSize{70, 70};
// Clear of the panel beside the stage.
constexpr float ArrowDistance = 238;
constexpr Size SkinButtonSize{254, 86};
} // namespace

WeaponSkinList::WeaponSkinList() {
    _AddTouchArea();
    _stage = addChild(Node::create());
    _AddArrows();
    _AddMenu();
    listen<EventKeys::BuySkinSucess>(this,
                                     [this](const EventKeys::BuySkinSucess& event) { _RefreshIfShown(event.skinId); });
    listen<UPDATE_SELF_MEMBER_SHOW>(
        this, [this](const UPDATE_SELF_MEMBER_SHOW& event) { _RefreshIfShown(event.weaponId.value_or(0)); });
    listen<UNLOCK_NEW_SKIN>(this, [this](const UNLOCK_NEW_SKIN& event) { GoSkin(event.skinId); });
}

void WeaponSkinList::_AddTouchArea() {
    const auto area = addChild(TouchNode::create(SwipeArea.size()), SwipeArea.origin());
    area->registerTouchHandler([this](TouchPhase phase, const Touch& touch) {
        const float distance = touch.location.x - touch.start.x;
        if (phase == TouchPhase::Ended && std::abs(distance) >= ShortestSwipe) _Turn(distance > 0 ? 1 : -1);
    });
}

void WeaponSkinList::_AddArrows() {
    _arrows = addChild(Node::create());
    for (const auto& [x, direction, name] : {std::tuple{-ArrowDistance, -1, "left"}, {ArrowDistance, 1, "right"}}) {
        const auto arrow = _arrows->addChild(
            ButtonFactory::pictureButton("#weapon_arrow.png", [this, direction] { _Turn(direction); }),
            {.at = Vec2{x, 170}, .name = name});
        arrow->setSize(ArrowSize);
        if (direction < 0) arrow->getNormalNode()->setScaleX(-1);
    }
}

void WeaponSkinList::_AddMenu() {
    using namespace ButtonFactory;
    _menu = addChild(Node::create(), Vec2{0, -97});
    _use = _menu->addChild(
        createNormalYellowLabelButton(SkinButtonSize, "use", [this] { _items[_showIndex]->SendUse(); }));
    _using = _menu->addChild(createNormalGrayLabelButton(SkinButtonSize, "using"));
    _lock = _menu->addChild(createNormalGrayLabelButton(SkinButtonSize, ""));
    _buy = _menu->addChild(createBlueBuyButton(SkinButtonSize, 0, "#main_gem.png", [this] { _OnClickBuy(); }));
    _use->setName("use");
    _buy->setName("buy");
}

void WeaponSkinList::SetVM(const WeaponSkinListVM& vm) {
    const int count = std::min<int>(vm.List().length(), std::size(RotateListA));
    _layout = count == std::ssize(RotateListA) ? std::span<const WeaponSkinSlot>(RotateListA) : RotateListB;
    for (int i = 0; i < count; ++i) {
        const auto skin = _stage->addChild(WeaponSkin::Create(), count - i);
        skin->SetVM(vm.List().at(i + 1));
        skin->InitRotate(_layout[i]);
        _items.push_back(skin);
    }
    _menu->setVisible(count > 0);
    _arrows->setVisible(count > 0);
    if (count > 0) _UpdateMenu(_items.front()->Info());
}

void WeaponSkinList::GoSkin(int skinId) {
    if (std::ranges::find(_items, skinId, &WeaponSkin::SkinId) == _items.end()) return;
    if (!_runing && _items[_showIndex]->SkinId() == skinId) return;
    _goSkinId = skinId;
    if (!_runing) _MoveToSkin(skinId);
}

void WeaponSkinList::_Turn(int direction) {
    const int count = static_cast<int>(_items.size());
    if (_runing || count == 0) return;
    _start = (_start + direction + count) % count;
    _Move();
}

void WeaponSkinList::_Move() {
    const int count = static_cast<int>(_items.size());
    for (int i = 0; i < count; ++i) {
        const int slot = (i + _start) % count;
        if (slot == 0) _showIndex = i;
        _items[i]->MoveTo(_layout[slot]);
        _items[i]->setZ(count - slot);
    }
    _runing = true;
    after(WeaponSkin::Duration, [this] { _OnMoveEnd(); });
}

void WeaponSkinList::_OnMoveEnd() {
    _runing = false;
    _UpdateMenu(_items[_showIndex]->Info());
    if (_items[_showIndex]->SkinId() == _goSkinId) _goSkinId = 0;
    if (_goSkinId) _MoveToSkin(_goSkinId);
}

// The direction depends only on the skin's place in the list, so the stage never turns back halfway.
void WeaponSkinList::_MoveToSkin(int skinId) {
    const int index = static_cast<int>(std::ranges::find(_items, skinId, &WeaponSkin::SkinId) - _items.begin());
    const int fromFront = index + 1;
    const int fromBack = static_cast<int>(_items.size()) - index;
    _Turn(fromBack > fromFront ? -1 : 1);
}

void WeaponSkinList::_RefreshIfShown(int skinId) {
    if (!_items.empty() && _items[_showIndex]->SkinId() == skinId) _UpdateMenu(_items[_showIndex]->Info());
}

void WeaponSkinList::_UpdateMenu(const WeaponSkinInfo& info) {
    _menu->setVisible(info.level >= 0);
    const bool isInUse = UserInfo::getEquipWeaponId() == info.skinId;
    const bool canBeUsed = info.level > 0 || WeaponManager::isExperience(info.weaponId).isRunning;
    _use->setVisible(info.owned && !isInUse && canBeUsed);
    _using->setVisible(info.owned && isInUse);
    _buy->setVisible(!info.owned && info.price > 0);
    _lock->setVisible(!info.owned && info.price <= 0);
    _buy->SetNumber(info.price);
    _lock->setMyString({"Lv%d 解锁", {info.unlockLevel}});
}

void WeaponSkinList::_OnClickBuy() {
    if (!_items[_showIndex]->SendBuy()) DialogManager::showDialog(ShopTipDialog::CreateOpenGems());
}
