#include "game/prefab/map/equipment/MapDropItem.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/text/BitmapLabel.h"
#include "game/dungeon/GameModule.h"
#include "game/esc/components/Movement.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/equipment/data/EquipSource.h"
#include "game/utility/SceneRoots.h"

namespace {
struct QualityLook {
    Color nameColor;
    bool glows = true;
    bool flashes = false;
    float glowRaise = 0;
};

// White, green, purple, orange, red.
constexpr QualityLook Qualities[] = {{Colors::White, false},
                                     {{78, 236, 74}},
                                     {{214, 103, 255}},
                                     {{255, 185, 35}, true, true, 140},
                                     {{255, 73, 73}, true, true, 140}};
constexpr int FragmentQuality = 4;

enum EffectLayer { Sparkle = 1, Glow = 2, Flash = 3 };

constexpr float IconScale = 0.7f;
constexpr float JumpHeight = 122;
constexpr float JumpTime = 0.85f;
constexpr float FlightSpeed = 1000;
constexpr float ArrivalRange = 100;

Animation effectFrames(int quality, int layer) {
    return Animation::numbered(fmt::format("equip_eff{}_{}_%d.png", quality, layer), 1, layer == Flash ? 6 : 7, 0.04f);
}

// The local brawler's point, or a fixed point where the brawler died.
Ref<component::Point> flightTarget() {
    const GameModule* game = GameModule::Current();
    const Entity* own = game && game->GetBrawler() ? EntityManager::GetBrawlerEntity() : nullptr;
    if (auto* point = own ? own->Get<component::Point>() : nullptr) return point;
    const auto deadPoint = game ? game->GetBrawlerDeadPoint(UserInfo::getUserId()) : std::nullopt;
    return EntityManager::Make<component::Point>(deadPoint.value_or(Director::center()));
}
} // namespace

MapDropItem::MapDropItem(std::string_view key, const Look& look) : BasePrefab(key) {
    const int quality = std::clamp(look.quality, 1, static_cast<int>(std::size(Qualities)));
    const QualityLook& shine = Qualities[quality - 1];
    const float height = look.icon->height() * IconScale;
    const Vec2 middle{0, height / 2};

    if (shine.glows) AddLoop(quality, Glow, middle + Vec2{0, shine.glowRaise});
    _icon = addChild(look.icon, {.at = middle, .scale = IconScale});
    if (shine.glows) AddLoop(quality, Sparkle, middle)->setBlend(Blend::Additive);
    if (shine.flashes) {
        addChild(Sprite::create(), middle)
            ->runAction(Actions::sequence({Actions::animate(effectFrames(quality, Flash)), Actions::removeSelf()}));
    }
    AddNamePlate(look, shine.nameColor, height + 10);
}

// The loop becomes visible once the item has landed.
std::shared_ptr<Sprite> MapDropItem::AddLoop(int quality, int layer, Vec2 at) {
    using namespace Actions;
    const auto sprite = addChild(Sprite::create(), at);
    sprite->setVisible(false);
    sprite->runAction(forever(Actions::animate(effectFrames(quality, layer))));
    sprite->runAction(sequence({delay(1), show()}));
    return sprite;
}

void MapDropItem::AddNamePlate(const Look& look, Color color, float y) {
    constexpr float TextScale = 0.4375f;
    constexpr float PlateScale = 0.45f;
    const auto label = BitmapLabel::create({.text = look.name, .font = "fonts/equip_prop.fnt", .color = color});
    const auto plate = addChild(NineSlice::create(look.plate, {label->width() * TextScale / PlateScale + 28, 44}),
                                {.at = Vec2{0, y}, .scale = PlateScale});
    plate->setColor(Colors::Black);
    plate->setOpacity(153);
    addChild(label, {.at = Vec2{0, y}, .scale = TextScale});
}

void MapDropItem::Jump(Vec2 point, Vec2 offset) {
    const Vec2 rise{0, 0.9f * JumpHeight};
    setZ(G_Utility::GetZorder(point.y + offset.y));
    setPosition(point + rise);
    runAction(Actions::ease(Ease::QuadraticIn, Actions::bezierBy(JumpTime, rise, {0, JumpHeight}, offset)));
    RunRotate(offset.x <= 0, JumpTime);
}

void MapDropItem::RunRotate(bool isLeft, float duration) {
    _icon->runAction(Actions::ease(Ease::QuinticIn, Actions::rotateBy(duration, isLeft ? -360 : 360)));
}

void MapDropItem::PickUp() {
    AddComponent<component::Prefab>();
    AddComponent<component::Point>(position());
    AddComponent<component::Move>().speed = FlightSpeed;
    auto& chaser = AddComponent<component::Chaser>();
    chaser.targetPointC = flightTarget();
    chaser.nearRange = ArrivalRange;
    chaser.callFuncNear = [this] {
        playEffect("music/battle/effect_pickup.wav");
        Destroy();
    };
    runAction(Actions::scaleTo(0.5f, 0.2f));
}

void MapDropItem::OnUpdate(float, float) { setPosition(GetComponent<component::Point>()->Get()); }

std::shared_ptr<MapEquipment> MapEquipment::Create(int id) {
    const auto* row = EquipSource::getInstance().GetEquip(id);
    if (!row) return nullptr;
    return std::make_shared<MapEquipment>(Look{.icon = PropsIconCache::GetEquip(row->modelId),
                                               .quality = row->quality,
                                               .name = i18n::getEquip(row->nameId),
                                               .plate = "#game_label_bg.png"});
}

std::shared_ptr<MapWeapon> MapWeapon::Create(int id) {
    return std::make_shared<MapWeapon>(Look{.icon = PropsIconCache::GetWeaponsPiece(id),
                                            .quality = FragmentQuality,
                                            .name = i18n::GunInfo(id).name + i18n::text("fragment"),
                                            .plate = "#barrage_label_bg.png"});
}
