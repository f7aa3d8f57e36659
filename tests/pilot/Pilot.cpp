#include "tests/pilot/Pilot.h"

#include <iomanip>

#include "app/utility/ClassName.h"
#include "engine/Clock.h"
#include "engine/Image.h"
#include "engine/Scene.h"

namespace {

// Separated by blanks; double quotes hold several together. A lone "#" begins a comment.
Pilot::Words wordsOf(const std::string& line) {
    Pilot::Words words;
    std::istringstream text(line);
    for (std::string word; text >> std::quoted(word) && word != "#";) words.push_back(word);
    return words;
}

// Of this thread alone, so that a busy machine changes little.
double workedSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
}

// What the player sees while the next frame is being worked on.
std::string shownScene() {
    const Scene* scene = Director::runningScene();
    return scene ? className(typeid(*scene)) : "nothing";
}

} // namespace

Pilot::Pilot(std::string pictureFolder) : _pictureFolder(std::move(pictureFolder)) {
    if (const char* slow = std::getenv("SLOW")) _slow = number(slow) / 1000;
}

// Scenes may send as they leave, so the engine closes while the server still lives.
Pilot::~Pilot() { _sandbox.reopen(); }

std::string Pilot::play(const std::string& road) {
    std::istringstream lines(road);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        _line = line;
        playLine(line);
        if (_failure.empty()) continue;
        const std::string report = fmt::format("line {}: {}\n  {}\n  the screen shows: {}", number, line,
                                               _failure.substr(0, _failure.find("; the screen shows")), screenTexts());
        if (!_pictureFolder.empty()) picture("failure");
        return report;
    }
    return {};
}

void Pilot::playLine(const std::string& line) {
    const Words words = wordsOf(line);
    if (words.empty()) return;
    for (const size_t length : {2, 1}) {
        if (words.size() < length) continue;
        const std::string name = length == 2 ? words[0] + " " + words[1] : words[0];
        for (const Step& step : steps()) {
            if (step.name != name) continue;
            const Words arguments(words.begin() + length, words.end());
            const size_t most = wordsOf(std::string(step.arguments)).size();
            const size_t optional = std::count(step.arguments.begin(), step.arguments.end(), '[');
            if (arguments.size() > most || arguments.size() + optional < most)
                return fail(fmt::format("the step is written: {} {}", step.name, step.arguments));
            return step.play(*this, arguments);
        }
    }
    fail("there is no such step");
}

void Pilot::fail(const std::string& reason) {
    if (_failure.empty()) _failure = reason;
}

double Pilot::number(const std::string& word) {
    char* end = nullptr;
    const double value = std::strtod(word.c_str(), &end);
    if (!word.empty() && *end == '\0' && std::isfinite(value)) return value;
    fail(fmt::format("\"{}\" is not a number", word));
    return 0;
}

void Pilot::start() {
    if (std::exchange(_started, true)) {
        const Size pixels = Director::pixelSize();
        _sandbox.reopen();
        Director::resize(pixels);
    }
    _game.startClient();
}

void Pilot::picture(const std::string& name) {
    if (_pictureFolder.empty()) return Director::draw();
    savePicture(std::filesystem::absolute(_pictureFolder) / (name + ".png"));
}

void Pilot::record(const std::string& name, int count, double seconds) { _recording = {name, count, seconds}; }

void Pilot::frame() {
    if (_slow <= 0) return Driver::frame();
    const std::string seen = shownScene();
    const double start = workedSeconds();
    Driver::frame();
    const double stepped = workedSeconds();
    Director::draw();
    const double drawn = workedSeconds();
    if (drawn - start > _slow)
        fmt::print("{:.0f} ms, {:.0f} of them drawing, after {} at {:.2f} s: {}\n", 1000 * (drawn - start),
                   1000 * (drawn - stepped), seen, Clock::now(), _line);
}

void Pilot::beforeFrame() {
    _game.settle();
    if (_recording.taken >= _recording.count || Clock::now() < _recording.nextAt) return;
    _recording.nextAt = Clock::now() + _recording.interval;
    picture(fmt::format("{}_{:02}", _recording.name, ++_recording.taken));
}
