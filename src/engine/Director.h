// Runs the game: the main loop, the running scene, and what is known of the screen.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/Geometry.h"
#include "engine/Signal.h"

class Scene;
struct Image;

namespace Director {
inline constexpr float FrameTime = 1.f / 60;

struct Setup {
    std::string title;
    Size pixels{1334, 750};
    float designHeight = 750;
    bool offscreen = false; // no window; the graphics device opens only when something is drawn
};

// False, with the reason logged, if no window can be opened.
bool open(const Setup& setup);
// The main loop, until `end` is called or the window is closed.
void run();
void end();
bool hasEnded();
// Lets the scene exit and drops every module, the engine's too.
void close();

// One frame without drawing: posted jobs, timers, actions, frame handlers, then a pending change of scene.
// A manual clock moves by `dt`.
void step(float dt = FrameTime);
// Runs the steps for the time since the last frame: sixty a second on average, since much is counted in steps. None is
// much longer than a sixtieth of a second, or a shot could fly through people, and a walker past the goal.
void catchUp(float seconds);
// While this connection is held, every frame is split into equal steps, even if these aren't sixty a second: for
// figures that advance by one point of their path in each step.
[[nodiscard]] Connection keepStepsAlike();
void draw();
// The listener runs at the end of every step, after all frame handlers.
Connection afterUpdate(std::function<void(float dt)> listener);

// The old scene exits and the new one enters at the end of the frame, when no handler is running; until then the old
// one is the running scene. The very first scene enters at once.
void replaceScene(std::shared_ptr<Scene> scene);
Scene* runningScene();
bool isReplacingScene();

// The screen in points: always the design height, and as wide as the window's shape made it when the running scene was
// built. A window that is reshaped later shows the whole scene, and around it what lies beyond the scene's edges.
Size size();
Vec2 center();
// The whole window, in the same points.
Rect window();
// Widens a box that reaches from one edge of the screen to the other, such as a mask or a backdrop, to the edges of the
// whole window. Returns any other box unchanged.
Rect reachOut(const Rect& box);
Size pixelSize();
// The part of the screen that no notch or rounded corner covers.
Rect safeArea();
// In points from the left, bottom, right and top. Only the port to a phone calls this.
void setSafeInsets(float left, float bottom, float right, float top);
// Tells the director the window's new size.
void resize(Size pixels);
// Makes `size` fit the window's shape; every new scene does this.
void fitToWindow();

Connection onEnterBackground(std::function<void()> listener);
Connection onEnterForeground(std::function<void()> listener);
void setInBackground(bool inBackground);

// Draws the scene and returns its pixels.
Image screenshot();
// Draws the scene into a PNG file at this path.
bool saveScreen(const std::string& path);
// Does the same at the start of the next frame, with a file in the writable folder.
void captureScreen(const std::string& fileName, std::function<void(bool saved, const std::string& path)> done);
} // namespace Director
