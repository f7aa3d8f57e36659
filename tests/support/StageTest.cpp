#include "tests/support/StageTest.h"

#include "engine/Log.h"
#include "engine/Renderer.h"

StageTest::StageTest() {
    Log::setLevel(std::getenv("VERBOSE") ? Log::Level::Info : Log::Level::Error);
    _logWatch = Log::watch([this](Log::Level level, std::string_view line) {
        _log.append(line).push_back('\n');
        if (level == Log::Level::Error) _errors.emplace_back(line);
    });
    Director::replaceScene(Scene::create());
}

void StageTest::useScreen(Size pixels) {
    Director::resize(pixels);
    Director::replaceScene(Scene::create());
    frames();
}

void StageTest::picture(const std::string& name) {
    if (const char* folder = std::getenv("PICTURES")) savePicture(std::string(folder) + "/" + name + ".png");
}

Color StageTest::colorAt(Vec2 point) {
    const Image image = Director::screenshot();
    if (image.pixels.empty()) {
        fail("nothing can be drawn here");
        return Colors::Clear;
    }
    const Vec2 pixel = point * Renderer::pixelsPerPoint();
    return image.at(std::clamp(static_cast<int>(pixel.x), 0, image.width - 1),
                    std::clamp(image.height - 1 - static_cast<int>(pixel.y), 0, image.height - 1));
}

bool StageTest::logged(std::string_view piece) const { return _log.find(piece) != std::string::npos; }

void PrintTo(Vec2 point, std::ostream* out) { *out << fmt::format("({}, {})", point.x, point.y); }

void PrintTo(Size size, std::ostream* out) { *out << fmt::format("{} x {}", size.width, size.height); }

void PrintTo(const Rect& rect, std::ostream* out) {
    *out << fmt::format("{} x {} at ({}, {})", rect.width, rect.height, rect.x, rect.y);
}

void PrintTo(Color color, std::ostream* out) {
    *out << fmt::format("#{:02x}{:02x}{:02x}{:02x}", color.r, color.g, color.b, color.a);
}

testing::AssertionResult near(Vec2 actual, Vec2 expected, float tolerance) {
    if (actual.distanceTo(expected) <= tolerance) return testing::AssertionSuccess();
    return testing::AssertionFailure() << testing::PrintToString(actual) << " is not near "
                                       << testing::PrintToString(expected);
}
