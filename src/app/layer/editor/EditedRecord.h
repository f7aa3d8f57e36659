// A record of a launcher while it is being edited, or a part of it. Parts share the record and name a place in it, so
// a part stays good when lists grow around it.
//
//     EditedRecord bullet = launcher / "data";
//     (bullet / "elementArray" / 1 / "size" / "w").set("12");   makes what is missing on the way
#pragma once

#include <memory>
#include <vector>

#include "engine/Json.h"

class EditedRecord {
public:
    // A member's key, or a position in a list, from 1.
    struct Step {
        Step(const char* member) : key(member) {}
        Step(size_t number) : position(number) {}
        Step(int number) : position(static_cast<size_t>(number)) {}

        std::string key;
        size_t position = 0;
    };
    using Path = std::vector<Step>;

    explicit EditedRecord(Json record) : _whole(std::make_shared<Json>(std::move(record))) {}

    EditedRecord operator/(const Step& step) const { return *this / Path{step}; }
    EditedRecord operator/(const Path& path) const;

    // Null where there is nothing.
    const Json& get() const;
    // Null takes the value away.
    void set(Json value) const;

    // Of a list.
    size_t size() const { return get().items().size(); }
    void dropLast() const;

private:
    std::shared_ptr<Json> _whole;
    Path _path;
};
