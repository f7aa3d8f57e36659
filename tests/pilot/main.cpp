// pilot ROAD [FOLDER]: plays the road and writes its pictures into the folder. VERBOSE=1 prints the whole log.
// pilot --real ROAD [FOLDER]: plays it on the real clock, against the server's own program.
// pilot --guest SOCKET SETTINGS FOLDER: a further player of such a road, which starts it itself.
#include <cstdio>

#include "engine/Files.h"
#include "engine/Log.h"
#include "tests/pilot/Pilot.h"

int main(int argc, char** argv) {
    Log::setLevel(std::getenv("VERBOSE") ? Log::Level::Info : Log::Level::Error);
    if (argc == 5 && std::string_view(argv[1]) == "--guest") {
        // Its temporary files go into the first player's folder.
        setenv("TMPDIR", std::filesystem::path(argv[3]).parent_path().c_str(), 1);
        GuestSeat seat(std::atoi(argv[2]));
        Pilot(seat, argv[3], argv[4]).serve();
    }
    const bool isReal = argc > 1 && std::string_view(argv[1]) == "--real";
    if (isReal) --argc, ++argv;
    const auto road = argc == 2 || argc == 3 ? Files::read(std::filesystem::absolute(argv[1]).string()) : std::nullopt;
    if (!road) {
        fmt::print(stderr, "usage: pilot [--real] ROAD [FOLDER], where ROAD is a file of these steps:\n");
        for (const Pilot::Step& step : Pilot::steps()) fmt::print(stderr, "  {} {}\n", step.name, step.arguments);
        return 2;
    }
    const std::string folder = argc == 3 ? argv[2] : "";
    std::string failure;
    if (isReal) {
        Pilot pilot(Sandbox::World::Real, folder);
        failure = pilot.play(*road);
        if (failure.empty()) failure = pilot.leave();
    } else {
        failure = Pilot(folder).play(*road);
    }
    if (!failure.empty()) fmt::print(stderr, "{}, {}\n", argv[1], failure);
    return failure.empty() ? 0 : 1;
}
