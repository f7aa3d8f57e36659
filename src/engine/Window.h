// The window with its graphics device, and the system's events. Only the director and the renderer use it.
#pragma once

#include <memory>
#include <string>

#include "engine/Geometry.h"

struct SDL_Renderer;
struct SDL_Window;
struct SDL_KeyboardEvent;
union SDL_Event;

class Window {
public:
    static Window& instance();
    ~Window();

    // An offscreen window opens its device only when that is first asked for.
    bool open(const std::string& title, Size pixels, bool offscreen);
    void hide();
    // Null if no device can be opened.
    SDL_Renderer* device();
    // Expires when the device closes.
    std::weak_ptr<const void> deviceLife() const { return _device; }
    bool isOffscreen() const { return _offscreen; }

    Size pixels() const { return _pixels; }
    void setPixels(Size pixels) { _pixels = pixels; }
    // Where a screen of this many points lies in the window: whole and centered, in pixels from the upper left.
    Rect viewport(Size screen) const;
    // The whole window in the points of such a screen.
    Rect inPoints(Size screen) const;

    // Hands what the system reports to Input and Director.
    void pollEvents();

private:
    bool openDevice();
    void measure();
    void handle(const SDL_Event& event);
    void handleKey(const SDL_KeyboardEvent& event);
    void handleWindowEvent(int kind);
    // From fractions of the window, and from the system's window coordinates.
    Vec2 toScreen(Vec2 fraction) const;
    Vec2 mouseToScreen(int x, int y) const;

    std::string _title;
    Size _pixels{1334, 750};
    bool _offscreen = true;
    bool _tried = false;
    bool _videoStarted = false;
    bool _isCommand = false; // the latest key was pressed with Ctrl
    SDL_Window* _window = nullptr;
    std::shared_ptr<SDL_Renderer> _device;
};
