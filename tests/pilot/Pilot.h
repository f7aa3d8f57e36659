// Plays a road, a text with one step a line, with the real client against the local server. docs/pilot.md tells the
// steps; Steps.cpp and ServerSteps.cpp hold them.
#pragma once

#include "tests/support/Autopilot.h"
#include "tests/support/Driver.h"
#include "tests/support/LocalGame.h"
#include "tests/support/Sandbox.h"

class Pilot : public Driver {
public:
    using Words = std::vector<std::string>;
    struct Step {
        // One or two words.
        std::string_view name;
        // Optional ones in square brackets.
        std::string_view arguments;
        void (*play)(Pilot& pilot, const Words& arguments);
    };

    static const std::vector<Step>& steps();

    // Without a folder the screen is drawn for each picture but not kept.
    explicit Pilot(std::string pictureFolder = {});
    // The game as it is played: `game_server` in its own process, and the client's main loop on the real clock.
    Pilot(Sandbox::World real, std::string pictureFolder);
    // Plays as a guest in another pilot's game.
    Pilot(GuestSeat& seat, const std::string& settingsFile, std::string pictureFolder);
    ~Pilot() override;

    // Empty, or the report of the first step that failed.
    std::string play(const std::string& road);

    // For a game on the real clock: closes its window, and then ends its server. Returns "", or what went wrong.
    std::string leave();

    // For a guest: plays the steps that come, until the process ends.
    [[noreturn]] void serve();

    // --- For the steps.

    // Ends the road after this step.
    void fail(const std::string& reason) override;
    bool hasFailed() const { return !_failure.empty(); }
    // Fails unless the word is a number.
    double number(const std::string& word);
    // Starts the client, or ends it and starts it again.
    void start();
    bool hasStarted() const { return _started; }
    void picture(const std::string& name);
    // Takes that many pictures, that far apart, while the following steps are played.
    void record(const std::string& name, int count, double seconds);

    LocalGame& game() { return _game; }
    Autopilot& autopilot() { return _autopilot; }

protected:
    void beforeFrame() override;
    void frame() override;

private:
    struct Recording {
        std::string name;
        int count = 0;
        double interval = 0;
        int taken = 0;
        double nextAt = 0;
    };

    void playLine(const std::string& line);
    void playStep(const Words& words);
    void playGuests(std::string name, const Words& words);
    void begin(Guest& guest, const Words& words);
    void await(const Guest& guest);

    Sandbox _sandbox;
    GuestSeat* _seat = nullptr;
    LocalGame _game;
    Autopilot _autopilot{*this, _game};
    std::string _pictureFolder;
    std::string _failure;
    std::string _line;
    double _slow = 0; // seconds; longer frames are told
    Recording _recording;
    bool _started = false;
};
