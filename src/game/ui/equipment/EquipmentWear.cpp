#include "game/ui/equipment/EquipmentWear.h"

#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/StandingHero.h"
#include "game/ui/equipment/EquipmentAllProps.h"
#include "game/ui/equipment/EquipmentIcon.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/UINumbericalLabel.h"

namespace {
constexpr float CellSize = 95;
constexpr float SceneMiddle = 334; // of the picture behind the hero
// Leaves the places beside him free.
constexpr float HeroScale = 0.88f;
constexpr Vec2 HeroFeet{EquipmentWear::PanelSize.width / 2, 166};
constexpr Vec2 PowerPlace{278, 52};
constexpr int OrnamentZ = 5;
constexpr int PopupZ = 10;

// By place, from the head on.
constexpr Vec2 PositionConfig[] = {{72, 490}, {72, 370}, {72, 250}, {443, 490}, {443, 370}, {443, 250}};

Vec2 placeOf(int location) { return PositionConfig[location - 1]; }
} // namespace

EquipmentWear::EquipmentWear() {
    setSize(PanelSize);
    setAnchor(Anchor::Center);
    const float middle = PanelSize.width / 2;
    addChild(Sprite::create("#equip_bg4.png"), Vec2{middle, SceneMiddle});
    addChild(Sprite::create("#equip_top1.png"), Vec2{middle, PanelSize.height - 18}, OrnamentZ);
    _AddHero();

    EquipModule& module = *Globe::get<EquipModule>();
    for (int place = 1; place <= static_cast<int>(std::size(PositionConfig)); ++place) {
        addChild(EquipmentIcon::CreateEmptyPlace(place, CellSize), placeOf(place));
        _Add(module.GetWearEquip(place));
    }
    keep(module.Wear().bind([this](const EquipModule::Equips::Change& change) {
        if (change.getType() == ContainerChangeType::Push) _Add(change.getNewValue());
        if (change.getType() == ContainerChangeType::Remove) _Remove(change.getOldValue());
    }));
    _AddPower();
    _AddStatsButton();
}

void EquipmentWear::_AddHero() {
    addChild(Sprite::create("#main_shadow.png"), HeroFeet);
    addChild(createStandingHero(BattleCaDataManager::getInstance().getUsingHeroId()),
             {.at = HeroFeet, .scale = HeroScale, .name = "hero"});
}

void EquipmentWear::_AddPower() {
    const auto board = addChild(Sprite::create("#main_force_bg3.png"), PowerPlace);
    const float middle = board->height() / 2 + 3;
    board->addChild(Sprite::create(i18n::getSpriteName("#main_force_w1.png")),
                    {.at = Vec2{24, middle}, .anchor = Anchor::Left, .scale = 0.85f});
    _powerLabel = board->addChild(
        UINumbericalLabel::create({.font = "fonts/force_normal.fnt", .size = 29, .number = UserInfo::Force()}),
        {.at = Vec2{board->width() - 26, middle}, .anchor = Anchor::Right, .name = "power"});
    _powerLabel->shrinkToWidth(board->width() - 150);
    listen<ForceChange>(this, [this](const ForceChange& event) { _powerLabel->setNumberDelay(event.newForce, 0.3f); });
}

void EquipmentWear::_AddStatsButton() {
    const auto button = addChild(ButtonFactory::pictureButton("#main_btn2.png", [this] { _ShowAllProps(); }),
                                 {.at = StatsPlace, .name = "DetailedStats"});
    button->addNormalLabel({.text = "DetailedStats", .size = 16, .outline = {Colors::Black, 2}});
}

void EquipmentWear::_ShowAllProps() {
    EquipDefined::PropertyList hero;
    for (const HeroProp& prop : SkinDataManager::getInstance().UsingHeroProps())
        hero.push_back({.type = prop.type, .value = prop.value, .valueType = prop.valueType});
    addChild(EquipmentAllProps::Create(Globe::get<EquipModule>()->Wear().items(), hero), PanelSize.center(), PopupZ);
}

void EquipmentWear::_Add(const EquipModule::Equip& equip) {
    if (!equip) return;
    const auto icon = addChild(EquipmentIcon::Create(),
                               {.at = placeOf(equip->Location()), .scale = CellSize / (EquipmentIcon::Side + 1)});
    icon->SetData(equip);
    icon->SetMode(EquipDefined::ViewMode::Using);
    _wearMap[equip->Location()] = icon;
}

void EquipmentWear::_Remove(const EquipModule::Equip& equip) {
    const auto found = _wearMap.find(equip->Location());
    if (found == _wearMap.end()) return logInfo("[EquipmentWear] nothing worn at place {}", equip->Location());
    found->second->removeFromParent();
    _wearMap.erase(found);
}
