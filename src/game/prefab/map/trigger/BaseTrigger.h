// An unseen area in front of a building, in the hub's older scheme of named places.
// Nothing that runs makes one: the hub has signs and portals.
#pragma once

#include "game/esc/BasePrefab.h"

class TriggerBody;

class BaseTrigger : public BasePrefab {
public:
    // An entry of the table main_collision.
    struct Entry {
        std::string name;
        Rect rect;
    };

    static std::shared_ptr<BaseTrigger> Create(const Entry& entry) { return std::make_shared<BaseTrigger>(entry); }

    explicit BaseTrigger(const Entry& entry);

    // Also puts the body on the body root.
    void AddTo(Node& parent);

protected:
    void _OnExit() override;

    std::shared_ptr<TriggerBody> _body;
};
