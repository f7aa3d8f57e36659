#include "tests/pilot/Pilot.h"

#include <iomanip>

#include "Settings.h"
#include "app/utility/ClassName.h"
#include "engine/Clock.h"
#include "engine/Image.h"
#include "engine/MainLoop.h"
#include "engine/Scene.h"
#include "framework/AppBase.h"

namespace {

// Separated by blanks; double quotes hold several together. A lone "#" begins a comment.
Pilot::Words wordsOf(const std::string& line) {
    Pilot::Words words;
    std::istringstream text(line);
    for (std::string word; text >> std::quoted(word) && word != "#";) words.push_back(word);
    return words;
}

std::string lineOf(const Pilot::Words& words) {
    std::ostringstream line;
    for (const std::string& word : words) line << std::quoted(word) << ' ';
    return line.str();
}

// The processor time of this thread alone, which a busy machine hardly changes.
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

Pilot::Pilot(std::string pictureFolder) : _game(_sandbox.folder()), _pictureFolder(std::move(pictureFolder)) {
    if (const char* slow = std::getenv("SLOW")) _slow = number(slow) / 1000;
}

Pilot::Pilot(Sandbox::World real, std::string pictureFolder)
    : _sandbox(real),
      _game(std::make_unique<ServerProcess>(_sandbox.folder() + "server")),
      _pictureFolder(std::move(pictureFolder)) {}

std::string Pilot::leave() {
    if (AppBase* app = AppBase::current()) app->exit();
    Director::close();
    return _game.process()->end();
}

Pilot::Pilot(GuestSeat& seat, const std::string& settingsFile, std::string pictureFolder)
    : _seat(&seat), _game(seat), _pictureFolder(std::move(pictureFolder)) {
    Settings::current() = Settings::defaults();
    if (!Settings::current().load(settingsFile)) std::abort();
}

void Pilot::serve() {
    for (;;) {
        frames();
        const std::string line = _seat->takeLine();
        if (line.empty()) continue;
        _failure.clear();
        _seat->finish(play(line));
    }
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
    const bool isForGuests = words.size() > 1 && (words[0].ends_with(':') || words[0].ends_with('&'));
    static const std::set<std::string> onServer{"server", "hits", "dungeon", "outfit", "purse", "career"};
    if (_game.process() && (isForGuests || onServer.contains(words[0])))
        return fail("nothing reaches into the server's program");
    isForGuests ? playGuests(words[0], {words.begin() + 1, words.end()}) : playStep(words);
}

// "bea: tap ok" is a step of another player, and the road waits for it. With "bea& tap ok" the road goes on until her
// next step.
void Pilot::playGuests(std::string name, const Words& words) {
    const bool waits = name.ends_with(':');
    name.pop_back();
    if (name == "all") {
        for (const Guest& guest : _game.guests()) await(guest);
        for (Guest& guest : _game.guests()) begin(guest, words);
        playStep(words);
        for (const Guest& guest : _game.guests()) await(guest);
        return;
    }
    Guest& guest = _game.guest(name, _pictureFolder.empty() ? "" : std::filesystem::absolute(_pictureFolder) / name);
    await(guest);
    begin(guest, words);
    if (waits) await(guest);
}

// A step on the server's side is played here, at once.
void Pilot::begin(Guest& guest, const Words& words) {
    if (words[0] == "server") {
        _game.concern(&guest);
        playStep(words);
        return _game.concern(nullptr);
    }
    // Each guest needs a name, or all would log in as the same visitor.
    guest.play(words == Words{"login"} ? "login " + guest.name() : lineOf(words));
}

void Pilot::await(const Guest& guest) {
    while (guest.isBusy() && !hasFailed()) frames();
    if (!guest.failure().empty()) fail(guest.name() + ": " + guest.failure());
}

void Pilot::playStep(const Words& words) {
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
    if (_game.process()) {
        if (Director::hasEnded()) fail("the game has ended");
        return Director::turn();
    }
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
