// What the tutorial battle consists of: its steps, the objects of its map, and its texts.
#pragma once

#include <optional>
#include <span>

namespace classic::GameGuideDefined {

// In the order in which a newcomer learns them; `End` follows the last one.
enum class GuideTypes { None, Move, Shooting, LoadingClip, Healthy, Prop, Flash, End };

// The control that the pointing hand explains.
enum class HandTypes { None, Attack, Treat, Flash, Grenade, Clip };

// What an object of the map's group "active" is.
enum class ObjTypes { None, Enemy, Item, Self, Target, WayPath };

// An object's number encodes its kind and, for an item or a path, also which one it is.
struct ObjectId {
    ObjTypes type = ObjTypes::None;
    int id = 0;
};
constexpr ObjectId ParseID(int number) { return {static_cast<ObjTypes>(number >> 20), number & 0xFFFFF}; }

// The arrows to the target of the first step, and those to the grenade.
inline constexpr int TargetPath = 5242881, ItemPath = 5242882;

// The pages that open a step: a picture and a tip each.
struct PageData {
    const char* title;
    std::span<const char* const> tips;
};
// Nothing for a step without pages.
std::optional<PageData> PageOf(GuideTypes step);

// What the owl says during a step, and after the last one.
const char* GameTip(GuideTypes step);
// What the owl says once a step is done.
const char* DoneTip(GuideTypes step);

} // namespace classic::GameGuideDefined
