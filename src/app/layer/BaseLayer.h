// The full-screen base of the first generation's screens: listeners that end with it, and a per-frame `update`.
#pragma once

#include "app/manager/EventManager.h"
#include "engine/Node.h"

class BaseLayer : public Node {
public:
    explicit BaseLayer(Node* scene = nullptr);

    // Listens with a function, or with an object and its method, until the layer leaves the stage.
    template <class Event, class... Listener>
    void pushEventListener(Listener... listener) {
        _events += EventManager::addEventListener<Event>(std::move(listener)...);
    }

protected:
    // Subclasses call these two first.
    void onEnterTransitionFinish() override;
    void onExit() override;
    virtual void update(float /*dt*/) {}

    Weak<Node> _scene;

private:
    Connections _events;
};
