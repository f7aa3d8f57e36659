// Repeats the launch of a launcher that has a ManyTimesLauncher. The launcher system runs it after each launch step.
#pragma once

class Entity;
namespace component {
struct Launcher;
}

namespace ManyTimesSystem {

void OnUpdate(const Entity& entity, component::Launcher& launcherC, float tick);

} // namespace ManyTimesSystem
