// The sounds of each bullet id: at the shot, at the blast, at a hit. If an id has no such sound, nothing is played.
#pragma once

namespace component {
struct Launcher;
}

namespace BulletAudioEffectFactory {

void PlayEffect(int id);
void PlayExplosion(int id);
void PlayHit(int id);
// The shot of the first bullet element that the launcher fires.
void PlayLaunchByData(const component::Launcher& launcherC);

} // namespace BulletAudioEffectFactory
