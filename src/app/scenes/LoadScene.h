// The first scene of every start, and the one that logging out returns to. It starts all modules afresh, reads the
// configuration and the server's state, applies updates, loads the lobby's sheets, connects, and shows the login layer.
#pragma once

#include <string>

#include "app/scenes/BaseScene.h"
#include "engine/AssetUpdater.h"
#include "game/ui/load/task/LoadTextureTask.h"

class Label;
class LoadingBar;
struct LocalText;

class LoadScene : public BaseScene {
public:
    static std::shared_ptr<LoadScene> create();
    // The sheets that the lobby's screens use; they stay loaded after this scene.
    static std::vector<std::string> lobbySheets();

    LoadScene();

    // Asks for the device's location. The answer isn't used.
    static void requestLocation();

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;

private:
    using Step = void (LoadScene::*)();
    // False if the text is not the document that was asked for.
    using Reader = bool (LoadScene::*)(const std::string& text);

    void _AddBackground();
    // Sends a GET request. If it fails, the player is offered `retry`.
    void _Fetch(const std::string& url, bool showSign, Reader reader, Step retry);
    void _OfferRetry(const LocalText& cause, Step retry);

    void checkVersionInfo();
    bool _OnReceiveConfiguration(const std::string& text);
    void checkServerIsClosing();
    bool _OnReceiveServerState(const std::string& text);
    bool checkIsNeedForceUpdate() const;
    void forceUpdate();

    void checkHotUpdate();
    void initProgressTimer();
    void _OnUpdaterEvent(const AssetUpdater::Event& event);
    void _OnUpdateFinished();

    void _StartLoadSheets();
    void OnFMessage_Progress(const LoadTextureTask::Progress& message);
    void OnFMessage_Complete();

    void _StartConnectSever();
    void _ChooseServer();
    bool _OnReceiveBalancing(const std::string& text);
    void _OnSocketConnect();
    void _OnReceiveConnectSuccess();

    std::string _downloadUrl;
    bool _needCheckUpdate = false;
    std::shared_ptr<Label> _versionLabel;
    std::shared_ptr<LoadingBar> _progress;
    std::unique_ptr<AssetUpdater> _updater;
    std::shared_ptr<LoadTextureTask> _task;
    Connections _loadMessages;
    ActionId _slowLinkAdvice = ActionId::None;
};
