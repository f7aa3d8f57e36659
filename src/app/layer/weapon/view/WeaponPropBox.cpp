#include "app/layer/weapon/view/WeaponPropBox.h"

#include "app/events/WeaponEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/guide/GuideManager.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/layer/weapon/view/WeaponPowerBar.h"
#include "app/layer/weapon/view/WeaponPropList.h"
#include "app/layer/weapon/view/WeaponSkillList.h"
#include "app/layer/weapon/vm/WeaponPropVM.h"
#include "app/manager/EventManager.h"
#include "app/utility/Sound.h"
#include "engine/Log.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"

namespace {
constexpr Size DescriptionSize{600, 72};
constexpr int UpgradeGuideStep = 4;
// From the box's center.
constexpr float LeftColumn = -170, RightColumn = 165;
constexpr float EnergyY = -152;
constexpr float MenuY = -232;

// Returns the label for the value at the row's right end.
std::shared_ptr<UILanguageLabel> addTypeRow(Node& box, const char* title, float y) {
    const auto row = box.addChild(CreateWeaponRow(title, 120), {.at = Vec2{RightColumn, y}, .anchor = Anchor::Center});
    return row->addChild(label("", {22}, 140),
                         {.at = Vec2{WeaponRowSize.width - 14, WeaponRowSize.height / 2}, .anchor = Anchor::Right});
}
} // namespace

WeaponPropBox::WeaponPropBox() {
    addChild(plate(DescriptionSize, Colors::Black.withAlpha(90)), Vec2{0, 240});
    _desc = addChild(
        paragraph("", {24, Colors::White, 1}, {DescriptionSize.width - 24, DescriptionSize.height - 8}, Align::Center),
        Vec2{0, 240});
    _props = addChild(WeaponPropList::Create(), Vec2{LeftColumn, 192});
    _shootType = addTypeRow(*this, "weapon_type", 172);
    _bulletType = addTypeRow(*this, "bullet_type", 110);
    _AddTraits();
    _AddEnergy();
}

void WeaponPropBox::_AddTraits() {
    const auto heading = addChild(label("枪械特性", {24, Palette::Gold, 1}, 150), Vec2{RightColumn, 54});
    const float side = heading->width() / 2 + 12;
    addChild(Sprite::create("#weapon_skill_bar.png"), {.at = Vec2{RightColumn - side, 54}, .anchor = Anchor::Right});
    const auto mirrored =
        addChild(Sprite::create("#weapon_skill_bar.png"), {.at = Vec2{RightColumn + side, 54}, .anchor = Anchor::Left});
    mirrored->setFlippedX(true);
    _skills = addChild(WeaponSkillList::Create(), Vec2{RightColumn - WeaponSkillList::ListSize.width / 2, -62});
}

void WeaponPropBox::_AddEnergy() {
    _power = addChild(WeaponPowerBar::Create(), {.at = Vec2{10, EnergyY}, .scale = 0.8f});
    _topLevel = addChild(label("已满级", WeaponPlateText.in(Palette::Gold), 300), Vec2{0, EnergyY});
    _lock = addChild(Node::create(), Vec2{0, MenuY + 30});
    _lockText = _lock->addChild(paragraph("", {22, Palette::Silver, 1}, {500, 0}, Align::Center));
    _lockIcon = _lock->addChild(Sprite::create("#pb_lock.png"));
    _menu = addChild(Node::create(), Vec2{0, MenuY});
    _upgrade = _menu->addChild(ButtonFactory::createNormalBlueLabelButton(
        {262, 86}, "upgrade", [] { EventManager::dispatchEvent(EventKeys::OpenUpgrade{}); }));
    _upgrade->setName("upgrade");
    GuideManager::CacheWeaponNode(_upgrade.get(), UpgradeGuideStep);
}

void WeaponPropBox::SetVM(std::shared_ptr<WeaponPropVM> vm) {
    _vm = std::move(vm);
    _links.clear();
    _links += _vm->level.bind([this](int) { OnUpgrade(); });
    _links += _vm->equip.bind([this](bool) { _ShowMenu(_vm->Info()); });
    SetInfo(_vm->Info());
    _skills->Guide();
}

void WeaponPropBox::SetInfo(const WeaponPropInfo& info) {
    _desc->setMyString(info.desc);
    _skills->SetList(info.buffs);
    _props->SetLevelInfo(info);
    const bool showsEnergy = info.lv > 0 && !info.isMax;
    _power->setVisible(showsEnergy);
    if (showsEnergy) _power->SetPower(info.nowPower, info.upgradePower);
    _topLevel->setVisible(info.isMax);
    _shootType->setStringByKey(LocalText(info.shootType));
    _bulletType->setStringByKey(LocalText(info.bulletType));
    _ShowLock(info);
    _ShowMenu(info);
}

void WeaponPropBox::_ShowLock(const WeaponPropInfo& info) {
    _lock->setVisible(info.lv <= 0);
    if (info.lv > 0) return;
    logInfo("[WeaponPropBox] weapon {} is not owned", info.id);
    _lockText->setStringByKey(WeaponUnlockHint(_vm->Source()));
    _lockIcon->setX(std::max(140.f, _lockText->width() / 2 + 36));
}

void WeaponPropBox::_ShowMenu(const WeaponPropInfo& info) {
    _menu->setVisible(info.lv > 0);
    _upgrade->setVisible(info.isUpgrade);
}

void WeaponPropBox::OnUpgrade() {
    SetInfo(_vm->Info());
    playEffect(localSound("effect_weapon_upgrade"));
}
