// The scene between a match and the lobby. It loads the lobby's sheets, asks the server for what the lobby shows
// first, and gives way to the lobby when all of it is there. The first generation's scenes are reached through it too.
#pragma once

#include <string>

#include "app/scenes/BaseScene.h"
#include "game/ui/load/task/LoadTextureTask.h"

class LoadingBar;

class LoadGameScene : public BaseScene {
public:
    // Seconds on a living link after which a missing reply is asked for again, and after which it is given up.
    static constexpr float AskAgainAfter = 8;
    static constexpr float ReplyTimeout = 30;

    enum class Target {
        Hub,
        // The first generation's lobby, its match, and watching a match of others.
        MainScene,
        GameScene,
        SpectateScene,
        GameGuideScene, // the tutorial battle
    };

    static std::shared_ptr<LoadGameScene> create(Target target = Target::Hub);

    explicit LoadGameScene(Target target);

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;

private:
    void _ListenForReplies();
    void _SendRequests();
    void _StartLoadSheets();
    void _ReadMapAhead();
    void OnFMessage_Progress(const LoadTextureTask::Progress& message);
    void OnFMessage_Complete();
    std::vector<std::string> _Sheets() const;
    bool _HasAllReplies() const;
    void _Check();
    void _CountWait();
    void _GoOn();

    Target _target;
    std::string _ownSheet;
    std::shared_ptr<LoadingBar> _progress;
    std::shared_ptr<LoadTextureTask> _task;
    bool _atlasesLoaded = false;
    bool _teamReceived = false;
    bool _ownPlayerReceived = false;
    bool _firstPayReceived = false;
    bool _firstPayOneReceived = false;
    int _checks = 0; // while a reply was missing
    bool _isLinkMended = false;
};
