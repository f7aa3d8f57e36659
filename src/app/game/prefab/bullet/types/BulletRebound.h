// A bullet that a hero has turned back: it flies its full range again, the way it came, and is now his.
#pragma once

namespace classic {
class MatchBullet;

namespace BulletRebound {
void Rebound(MatchBullet& bullet);
}
} // namespace classic
