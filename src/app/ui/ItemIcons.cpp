#include "app/ui/ItemIcons.h"

#include "app/layer/weapon/view/WeaponLook.h"
#include "app/manager/data/ConfigTables.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "varogame/UILanguageLabel.h"

namespace {

struct IconRange {
    int above;
    std::string_view prefix;
};

constexpr IconRange IconRanges[] = {
    {500000, "prop_icon_"},        // weapon trial cards
    {100000, "prop_icon_min_"},    // heroes
    {20000, "prop_icon_"},         // props
    {10000, "weapon_spine_main_"}, // weapons
    {9000, "skin_action_"},        // emotes
    {6000, "skin_parachute_"},     // parachutes
    {3000, "prop_icon_"},          // other items
};

// Gems, gold, activity points, experience, tokens and dust.
bool isCurrency(int id) { return id == 1 || id == 2 || (id >= 6 && id <= 8) || id == 32; }
bool isFlag(int id) { return id >= 8001 && id < 8100; }
bool isWeapon(int id) { return id > 10000 && id <= 20000; }
bool isTrial(int id) { return id >= 40000 && id < 60000; }

} // namespace

std::optional<std::string> getIconFrameNameBy(int id) {
    if (isCurrency(id)) return fmt::format("prop_icon_{}.png", id);
    for (const IconRange& range : IconRanges) {
        if (id > range.above) return fmt::format("{}{}.png", range.prefix, id);
    }
    logError("[Utility] 未知id getIconById{}", id);
    return std::nullopt;
}

std::shared_ptr<Node> getIconSpriteById(int id, float scale) {
    if (isFlag(id)) return Skeleton::createUnshared(fmt::format("spine/mainFlag/{}", id));
    const auto sprite = Sprite::create();
    updateIconSpriteById(*sprite, id);
    sprite->setScale(scale);
    return sprite;
}

void updateIconSpriteById(Sprite& sprite, int id) {
    const std::optional<std::string> frame = getIconFrameNameBy(id);
    if (isWeapon(id)) {
        sprite.setPicture(WeaponPicture(id));
    } else {
        sprite.setFrame(frame ? Pictures::get("#" + *frame) : nullptr);
    }
    sprite.removeAllChildren();
    if (isTrial(id)) sprite.addChild(UILanguageLabel::create({.text = "trial"}), Vec2{85, 102})->setSkewX(4);
}

std::optional<int> getWeaponIdByWeaponTrialId(int id) {
    const std::vector<WeaponTrialRow>* cards = DataManager::getWeaponTrialConfig();
    if (!cards) return std::nullopt;
    for (const WeaponTrialRow& card : *cards) {
        if (card.id == id) return card.param1;
    }
    return std::nullopt;
}
