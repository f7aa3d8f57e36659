#include "engine/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/Director.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Platform.h"

#ifdef __SANITIZE_ADDRESS__
// Keeps the graphics driver loaded, or the memory of its globals would be reported as leaks of unknown origin.
extern "C" int dlclose(void*) { return 0; }

// The leak checker mistakes a driver's thread-local block for one of an older C library if it happens to lie 16 bytes
// into a page, and then crashes reading its supposed bounds.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
#endif

namespace {
constexpr std::pair<SDL_Scancode, Key> Keys[] = {
    {SDL_SCANCODE_AC_BACK, Key::Back},
    {SDL_SCANCODE_ESCAPE, Key::Back},
    {SDL_SCANCODE_W, Key::W},
    {SDL_SCANCODE_A, Key::A},
    {SDL_SCANCODE_S, Key::S},
    {SDL_SCANCODE_D, Key::D},
    {SDL_SCANCODE_E, Key::E},
    {SDL_SCANCODE_F, Key::F},
    {SDL_SCANCODE_Q, Key::Q},
    {SDL_SCANCODE_R, Key::R},
    {SDL_SCANCODE_V, Key::V},
    {SDL_SCANCODE_1, Key::One},
    {SDL_SCANCODE_2, Key::Two},
    {SDL_SCANCODE_3, Key::Three},
    {SDL_SCANCODE_SPACE, Key::Space},
    {SDL_SCANCODE_RETURN, Key::Enter},
    {SDL_SCANCODE_KP_ENTER, Key::Enter},
    {SDL_SCANCODE_BACKSPACE, Key::Backspace},
    {SDL_SCANCODE_DELETE, Key::Delete},
    {SDL_SCANCODE_LEFT, Key::Left},
    {SDL_SCANCODE_RIGHT, Key::Right},
    {SDL_SCANCODE_UP, Key::Up},
    {SDL_SCANCODE_DOWN, Key::Down},
    {SDL_SCANCODE_HOME, Key::Home},
    {SDL_SCANCODE_END, Key::End},
};

// A window that is larger than its display, less panels and title bar, keeps its shape.
Size fitDisplay(Size pixels) {
    constexpr float TitleBar = 36;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0 || room.w <= 0 || room.h <= TitleBar) return pixels;
    const float scale = std::min(
        {1.f, static_cast<float>(room.w) / pixels.width, (static_cast<float>(room.h) - TitleBar) / pixels.height});
    return {std::floor(pixels.width * scale), std::floor(pixels.height * scale)};
}

void handleMouseButton(const SDL_MouseButtonEvent& event, Vec2 location) {
    const bool pressed = event.state == SDL_PRESSED;
    if (event.button == SDL_BUTTON_RIGHT) Input::keyChanged({Key::MouseRight, pressed});
    if (event.button == SDL_BUTTON_LEFT) (pressed ? Input::touchBegan : Input::touchEnded)(Input::MouseId, location);
}
} // namespace

Window& Window::instance() { return Modules::lasting<Window>(); }

Window::~Window() {
    _device.reset();
    if (_window) SDL_DestroyWindow(_window);
    if (_videoStarted) SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Window::open(const std::string& title, Size pixels, bool offscreen) {
    _title = title;
    _pixels = pixels;
    _offscreen = offscreen;
    return offscreen || device();
}

void Window::hide() {
    if (_window) SDL_HideWindow(_window);
}

SDL_Renderer* Window::device() {
    if (!std::exchange(_tried, true) && !openDevice()) logError("[Window] no graphics: {}", SDL_GetError());
    return _device.get();
}

bool Window::openDevice() {
    if (_offscreen) {
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    }
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    _videoStarted = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (!_videoStarted) return false;
    // SDL falls back to this driver when no other works. A caller that asks for it by name, as tests do, gets it.
    const bool isAskedFor = SDL_GetHint(SDL_HINT_VIDEODRIVER) != nullptr;
    if (!_offscreen && !isAskedFor && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") {
        SDL_SetError("there is no display to open a window on");
        return false;
    }

    if (!_offscreen) _pixels = fitDisplay(_pixels);
    const Uint32 flags = _offscreen ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    _window = SDL_CreateWindow(_title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                               static_cast<int>(_pixels.width), static_cast<int>(_pixels.height), flags);
    if (!_window) return false;
    SDL_Renderer* device = SDL_CreateRenderer(
        _window, -1,
        SDL_RENDERER_ACCELERATED | SDL_RENDERER_TARGETTEXTURE | (_offscreen ? 0 : SDL_RENDERER_PRESENTVSYNC));
    if (!device) return false;
    _device.reset(device, SDL_DestroyRenderer);
    if (!_offscreen) measure();
    return true;
}

void Window::measure() {
    int width = 0;
    int height = 0;
    if (SDL_GetRendererOutputSize(_device.get(), &width, &height) == 0 && width > 0 && height > 0) {
        _pixels = {width, height};
    }
}

Rect Window::viewport(Size screen) const {
    const float scale = std::min(_pixels.width / screen.width, _pixels.height / screen.height);
    const Size used{std::round(screen.width * scale), std::round(screen.height * scale)};
    const Vec2 margin = _pixels.center() - used.center();
    return {{std::floor(margin.x), std::floor(margin.y)}, used};
}

Rect Window::inPoints(Size screen) const {
    const Rect view = viewport(screen);
    const Vec2 scale{screen.width / view.width, screen.height / view.height};
    return {-view.x * scale.x, (view.top() - _pixels.height) * scale.y, _pixels.width * scale.x,
            _pixels.height * scale.y};
}

Vec2 Window::toScreen(Vec2 fraction) const {
    const Size screen = Director::size();
    const Rect view = viewport(screen);
    const Vec2 inView = _pixels.at(fraction) - view.origin();
    return screen.at({inView.x / view.width, 1 - inView.y / view.height});
}

Vec2 Window::mouseToScreen(int x, int y) const {
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(_window, &width, &height);
    return toScreen({static_cast<float>(x) / width, static_cast<float>(y) / height});
}

void Window::pollEvents() {
    if (_offscreen || !_device) return;
    // While text input is off, an input method can't take W A S D for itself.
    if (Input::isCapturingText() != static_cast<bool>(SDL_IsTextInputActive())) {
        Input::isCapturingText() ? SDL_StartTextInput() : SDL_StopTextInput();
    }
    // Otherwise SDL doesn't report the click that brings the window to the front.
    const bool isInFront = (SDL_GetWindowFlags(_window) & SDL_WINDOW_INPUT_FOCUS) != 0;
    if (!isInFront) SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, Input::areClicksAimed() ? "1" : "0");
    for (SDL_Event event; SDL_PollEvent(&event);) handle(event);
}

void Window::handle(const SDL_Event& event) {
    const auto finger = [&](void (*phase)(int, Vec2)) {
        phase(static_cast<int>(event.tfinger.fingerId & INT32_MAX), toScreen({event.tfinger.x, event.tfinger.y}));
    };
    switch (event.type) {
        case SDL_QUIT:
            return Director::end();
        case SDL_APP_WILLENTERBACKGROUND:
            return Director::setInBackground(true);
        case SDL_APP_DIDENTERFOREGROUND:
            return Director::setInBackground(false);
        case SDL_WINDOWEVENT:
            return handleWindowEvent(event.window.event);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return handleKey(event.key);
        case SDL_TEXTINPUT:
            // With Ctrl a Latin letter types nothing, but a Cyrillic or a Greek one does.
            return _isCommand ? void() : Input::textTyped(event.text.text);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            return handleMouseButton(event.button, mouseToScreen(event.button.x, event.button.y));
        case SDL_MOUSEMOTION:
            return Input::touchMoved(Input::MouseId, mouseToScreen(event.motion.x, event.motion.y));
        case SDL_MOUSEWHEEL:
            return Input::wheelTurned(Input::pointer().value_or(Director::center()), event.wheel.preciseY);
        case SDL_FINGERDOWN:
            return finger(Input::touchBegan);
        case SDL_FINGERMOTION:
            return finger(Input::touchMoved);
        case SDL_FINGERUP:
            return finger(Input::touchEnded);
    }
}

void Window::handleKey(const SDL_KeyboardEvent& event) {
    const bool pressed = event.state == SDL_PRESSED;
    const SDL_Keysym& key = event.keysym;
    // AltGr counts as both Ctrl and Alt on some systems.
    _isCommand = pressed && (key.mod & KMOD_CTRL) && !(key.mod & KMOD_ALT);
    // A keyboard for another script types a letter of its own with that key.
    const bool isV = key.sym == SDLK_v || (key.scancode == SDL_SCANCODE_V && Platform::letterOn('V') == "V");
    if (_isCommand && isV) {
        const std::unique_ptr<char, decltype(&SDL_free)> pasted(SDL_GetClipboardText(), SDL_free);
        if (pasted) Input::textTyped(pasted.get());
    }
    for (const auto& [scancode, name] : Keys) {
        if (scancode == key.scancode) Input::keyChanged({name, pressed, event.repeat != 0});
    }
}

void Window::handleWindowEvent(int kind) {
    switch (kind) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            return measure();
        case SDL_WINDOWEVENT_FOCUS_LOST:
            return Input::releaseAll();
        case SDL_WINDOWEVENT_MINIMIZED:
            return Director::setInBackground(true);
        case SDL_WINDOWEVENT_MAXIMIZED:
        case SDL_WINDOWEVENT_RESTORED:
            return Director::setInBackground(false);
    }
}
