// App-wide slots, one for each type, emptied when the modules are reset:
//   Globe::set(std::make_shared<EquipModule>());
//   if (auto* module = Globe::get<EquipModule>()) ...
#pragma once

#include <memory>

#include "engine/Modules.h"

class Globe {
public:
    // Null while the slot is empty.
    template <class T>
    static T* get() {
        return slot<T>().value.lock().get();
    }

    // The slot owns the object. Name T to put a subclass into the slot of its base: Globe::set<GameModule>(battle).
    template <class T>
    static void set(std::shared_ptr<T> object) {
        slot<T>().value = object;
        object.swap(slot<T>().owned);
    }

    // For an object with another owner, such as a node of the scene: the slot empties when the object is freed.
    template <class T>
    static void lend(const std::shared_ptr<T>& object) {
        clear<T>();
        slot<T>().value = object;
    }

    template <class T>
    static void clear() {
        set<T>(nullptr);
    }

    // For a scene's exit: the next scene is built first, and may have filled the slot already.
    template <class T>
    static void clearIf(const T* object) {
        if (get<T>() == object) clear<T>();
    }

private:
    template <class T>
    struct Slot {
        std::shared_ptr<T> owned;
        std::weak_ptr<T> value;
    };

    template <class T>
    static Slot<T>& slot() {
        return Modules::get<Slot<T>>();
    }
};
