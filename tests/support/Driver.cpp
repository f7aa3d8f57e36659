#include "tests/support/Driver.h"

#include <fmt/format.h>

#include <filesystem>

#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "engine/ui/LatestTap.h"
#include "varogame/LocalText.h"

namespace {

void collectBackToFront(Node& node, std::vector<Node*>& found) {
    auto child = node.children().begin();
    for (; child != node.children().end() && (*child)->z() < 0; ++child) collectBackToFront(**child, found);
    found.push_back(&node);
    for (; child != node.children().end(); ++child) collectBackToFront(**child, found);
}

bool canBeSeen(const Node& node) {
    const Rect box = node.worldBox();
    if (!node.isVisibleAll() || node.opacity() == 0 || !box.intersects({{}, Director::size()})) return false;
    for (const Node* above = node.parent(); above; above = above->parent()) {
        if (!above->letsTouchIn(box.center())) return false;
    }
    return true;
}

const SpriteFrame* frameOf(const Node& node) {
    const auto* sprite = dynamic_cast<const Sprite*>(&node);
    return sprite ? sprite->frame().get() : nullptr;
}
} // namespace

Driver::Driver() {
    _routeWatch = Log::watch([this](Log::Level level, std::string_view line) {
        const bool wrong = level == Log::Level::Error && line.starts_with("[ViewRoute]");
        if (wrong && (_allowedRoute.empty() || line.find(_allowedRoute) == std::string_view::npos))
            fail(std::string(line));
    });
}

void Driver::frames(int count) {
    for (int i = 0; i < count; ++i) {
        beforeFrame();
        frame();
    }
}

void Driver::frame() { Director::catchUp(_frameTime); }

int Driver::framesIn(float seconds) const { return static_cast<int>(std::lround(seconds / _frameTime)); }

void Driver::wait(float seconds) { frames(framesIn(seconds)); }

bool Driver::waitUntil(const std::function<bool()>& condition, float seconds) {
    for (int left = framesIn(seconds); !condition(); --left) {
        if (left <= 0) return false;
        frames();
    }
    return true;
}

std::vector<Node*> Driver::nodes() const {
    std::vector<Node*> found;
    if (Scene* scene = Director::runningScene()) collectBackToFront(*scene, found);
    std::reverse(found.begin(), found.end());
    return found;
}

std::vector<Node*> Driver::findAll(std::string_view what) const {
    const std::string localised = LocalText(what).resolve();
    std::vector<Node*> found = nodes();
    std::erase_if(found, [&](const Node* node) {
        const std::string text = node->shownText();
        const SpriteFrame* frame = what.starts_with('#') ? frameOf(*node) : nullptr;
        const bool matches = node->name() == what || (!text.empty() && (text == what || text == localised)) ||
                             (frame && frame->name == what.substr(1));
        return !matches || !canBeSeen(*node);
    });
    return found;
}

Node* Driver::find(std::string_view what) const {
    const std::vector<Node*> found = findAll(what);
    return found.empty() ? nullptr : found.front();
}

bool Driver::shownPart(std::string_view piece) const { return screenTexts().find(piece) != std::string::npos; }

std::string Driver::screenTexts() const {
    std::string texts;
    for (const Node* node : nodes()) {
        const std::string text = node->shownText();
        if (!text.empty() && canBeSeen(*node)) texts += (texts.empty() ? "" : " | ") + text;
    }
    return texts;
}

std::vector<std::string> Driver::standIns() const {
    std::vector<std::string> names;
    for (const Node* node : nodes()) {
        const SpriteFrame* frame = frameOf(*node);
        if (frame && frame->standIn && canBeSeen(*node)) names.push_back(frame->name);
    }
    return names;
}

void Driver::tap(std::string_view what) {
    if (const Node* node = find(what)) return tap(*node);
    fail(fmt::format("there is no \"{}\" to tap; the screen shows: {}", what, screenTexts()));
}

void Driver::tapAt(Vec2 point) {
    Modules::get<LatestTap>() = {};
    tapOnAt(point);
}

void Driver::tapOnAt(Vec2 point) {
    Input::touchBegan(_hand, point);
    frames();
    Input::touchEnded(_hand, point);
    frames();
}

void Driver::drag(Vec2 from, Vec2 to, float seconds) {
    Modules::get<LatestTap>() = {};
    Input::touchBegan(_hand, from);
    const int steps = std::max(framesIn(seconds), 1);
    for (int step = 1; step <= steps; ++step) {
        frames();
        Input::touchMoved(_hand, lerp(from, to, static_cast<float>(step) / static_cast<float>(steps)));
    }
    Input::touchEnded(_hand, to);
    frames();
}

void Driver::type(std::string_view text) {
    if (!Input::isCapturingText()) return fail("no field is being edited");
    Input::textTyped(text);
    frames();
}

void Driver::press(Key key) { hold(key, _frameTime); }

void Driver::hold(Key key, float seconds) {
    Input::keyChanged({.key = key, .pressed = true});
    wait(seconds);
    Input::keyChanged({.key = key, .pressed = false});
    frames();
}

void Driver::savePicture(const std::string& path) {
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    if (!Director::saveScreen(path)) fail("can't write " + path);
}
