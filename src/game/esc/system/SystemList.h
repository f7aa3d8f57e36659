// Systems that are started, stopped and, once a frame, run together in the order they were added.
#pragma once

#include <memory>
#include <vector>

#include "game/esc/system/BaseSystem.h"

class SystemList {
public:
    // A match's list sends the game object's digest to the server every SYNC_DT updates; the hub's doesn't.
    enum class Digest { None, Sent };
    static constexpr int SYNC_DT = 200;

    explicit SystemList(Digest digest = Digest::None) : _digest(digest) {}
    virtual ~SystemList() = default;

    // A system added to a running list is started.
    template <class T, class... Arguments>
    T& Add(Arguments&&... arguments) {
        return static_cast<T&>(Append(std::make_unique<T>(std::forward<Arguments>(arguments)...)));
    }
    // Null when there is none.
    BaseSystem* Get(std::string_view key) const;
    const std::vector<std::unique_ptr<BaseSystem>>& Systems() const { return _systems; }

    void Start();
    // A system may call these two in its update; those after it then don't run.
    void Stop();
    void Destroy();
    // Does nothing unless started.
    void OnUpdate(float dt);

private:
    BaseSystem& Append(std::unique_ptr<BaseSystem> system);
    void SendSyncMsg();

    std::vector<std::unique_ptr<BaseSystem>> _systems;
    Digest _digest;
    bool _enable = false;
    double _tickTime = 0;
    int _syncDtConter = 0;
};
