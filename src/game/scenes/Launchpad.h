// A second way to start the game, for developers: from the packaged files alone, without an application object.
#pragma once

class Launchpad {
public:
    static Launchpad Create();

    void Run();

private:
    void Init();
};
