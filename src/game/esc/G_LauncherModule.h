// The catalogue of every way of firing, read from the data file "launcherData", and the searches by which dungeon
// guns, monsters, skills and bouncing bullets find their targets.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "game/esc/LauncherData.h"

class BrawlerData;
namespace component {
struct Brawler;
}

namespace G_LauncherModule {

// Reads the file afresh. Without a call, the first use does.
void Init();
// Adds to the index without emptying it; of two entries with one id the later stays.
void SetData(std::vector<LauncherData> data);
// The developer's tools edit this list in place, and then call Reload.
std::vector<LauncherData>& Data();
void Reload();
// Null, and a log line, for an unknown id. Good until the next Init or return to the loading scene.
const LauncherData* Get(int id);
// For callers that need a launcher: an unknown id gives one that never fires.
const LauncherData& Require(int id);

struct NearTarget {
    component::Brawler* brawlerC = nullptr;
    float distance = 0;
};

// The way to a target's body center.
struct Aim {
    float rad = 0; // in (-π, π]
    float distance = 0;
};

// The searches pass over the dead, and over monsters that are still being born. Radii are measured between the
// brawlers' points.
using ContactTest = std::function<bool(const BrawlerData& candidate, const BrawlerData& searcher)>;
std::optional<NearTarget> FindNearAttackTarget(const component::Brawler& brawlerC, const ContactTest& IsContact);
// The nearest of the other side; without `maxR`, within half the screen's width. Null when there is none.
component::Brawler* NearAttackTarget(const component::Brawler& brawlerC, std::optional<float> maxR = std::nullopt);
// The nearest other of the same side, or null.
component::Brawler* FindNearOtherTarget(const component::Brawler& brawlerC, float range);

// From the brawler's point plus `offset`. Nothing without a target, and for one that has no skin or hangs from a
// parachute.
std::optional<Aim> GetToSelfRad(const component::Brawler& brawlerC, const component::Brawler* targetBrawlerC,
                                Vec2 offset = {});
std::optional<float> NearAttackTargetRad(const component::Brawler& brawlerC);
// The target may be dead, or a friend. Id 0 is nobody.
std::optional<Aim> FindAttackTargetRad(const component::Brawler& brawlerC, int64_t targetId, Vec2 offset = {});

} // namespace G_LauncherModule
