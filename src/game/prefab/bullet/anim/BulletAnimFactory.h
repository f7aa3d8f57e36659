// Creates the pictures of bullet ids, and lists the sheets and skeletons that they need. Models and skills use it only
// for trails: they get all other pictures from the game object's pool.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

class BulletAnim;
struct ModelResources;
namespace record {
struct PvePlayerCombatInfo;
}

namespace BulletAnimFactory {

// The callback runs when a play ends.
std::shared_ptr<BulletAnim> CreateShow(int id, std::function<void()> callFunc = {});
// Null for an id without an explosion.
std::shared_ptr<BulletAnim> CreateExposion(int id, std::function<void()> callFunc = {});
// Null for an id without a trail. The trail is already playing.
std::shared_ptr<BulletAnim> CreateTail(int id, std::function<void()> callFunc);

// The bullet id of the launcher's first bullet element.
std::optional<int> GetLauncherId(int launcherId);
// Adds the resources of that bullet id to the lists, unless they are there already.
void PushResByLauncherId(int launcherId, ModelResources& lists);
// What the heroes' guns and the monsters' skills need.
ModelResources CreateLoadTask(const std::vector<record::PvePlayerCombatInfo>& brawlers);

} // namespace BulletAnimFactory
