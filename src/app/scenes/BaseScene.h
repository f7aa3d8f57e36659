// The base of the first generation's scenes: it pumps the server's messages every frame, answers the back key, and
// leaves for the lobby on REPLACE_TO_MAINSCENE.
#pragma once

#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "engine/Scene.h"

class HeartBeatSystem;

class BaseScene : public Scene {
public:
    BaseScene();
    ~BaseScene() override;
    // The classic lobby and match scenes pass the state that the match manager gets.
    explicit BaseScene(GAME_STATE gameState);

    // Listens until the scene leaves the stage. The listener is a function, or an object and its method.
    template <class Event, class... Listener>
    void pushEventListener(Listener... listener) {
        _events += EventManager::addEventListener<Event>(std::move(listener)...);
    }

protected:
    // Subclasses call these three first.
    void onEnterTransitionFinish() override;
    void onExit() override;
    virtual void update(float dt);

    // Calls `update` every frame from now on.
    void startUpdate();
    // Two presses within a second ask whether to leave the game.
    void addReturnKeyListener();
    void removeRuturnKeyListener();
    // The developers' menu, while DEBUG isn't 0.
    void addDebugLayer();
    virtual void replaceMainScene();
    // For a scene without systems: from now on a lost link is noticed and mended.
    void keepLinkAlive();

private:
    void _OnReturnKey();

    Connections _events;
    std::unique_ptr<HeartBeatSystem> _heartSystem;
    bool _showReturnBoard = false;
    ActionId _returnBoardTimer = ActionId::None;
};
