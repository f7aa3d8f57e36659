// The z orders of what lies above a scene's screens.
#pragma once

namespace SceneOrder {
inline constexpr int Dialog = 8888;
inline constexpr int Notice = 9999; // toasts, the busy sign, the reconnecting marker
inline constexpr int DebugOverlay = 100000;
} // namespace SceneOrder
