// One function for each kind of shot, which puts its bullets into the scene. The launcher system calls them. The
// functions that take the launcher's entity do nothing unless it has the component of their pattern.
#pragma once

class Entity;
namespace component {
struct Launcher;
}

namespace LaunchPatterns {

void CreateSpread(const Entity& entity, component::Launcher& launcherC);
void CreateLine(const Entity& entity, component::Launcher& launcherC);
void CreateRing(const Entity& entity, component::Launcher& launcherC);
void CreateSectors(const Entity& entity, component::Launcher& launcherC);
void CreateFixed(const Entity& entity, component::Launcher& launcherC);
void CreateChop(component::Launcher& launcherC);
void CreateExplode(component::Launcher& launcherC);
void CreateLaser(component::Launcher& launcherC);

} // namespace LaunchPatterns
