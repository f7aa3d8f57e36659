// The older trigger area of one building, with its body where that building's door was.
// Nothing that runs makes one.
#pragma once

#include "game/prefab/map/trigger/BaseTrigger.h"

class ButtonPrefab : public BaseTrigger {
public:
    static std::shared_ptr<ButtonPrefab> Create(const Entry& entry) { return std::make_shared<ButtonPrefab>(entry); }

    explicit ButtonPrefab(const Entry& entry);
};
