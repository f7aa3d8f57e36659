// The z orders of what lies above a scene's screens.
#pragma once

namespace SceneOrder {
inline constexpr int Dialog = 8888;  // the dialogs of both generations, on the layer `Popup`, the newest on top
inline constexpr int Notice = 9999;  // toasts, the busy sign, the reconnecting marker
inline constexpr int Answer = 20000; // what must be answered before anything else, such as a lost link
inline constexpr int DebugOverlay = 100000;
} // namespace SceneOrder
