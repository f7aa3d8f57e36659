// A record of a launcher while it is being edited, or a part of it. A part shares the record and holds a path into it,
// so it stays valid when lists grow around it.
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

    // Null if there is no value.
    const Json& get() const;
    // Null removes the value.
    void set(Json value) const;

    // The length of a list.
    size_t size() const { return get().items().size(); }
    void dropLast() const;

private:
    std::shared_ptr<Json> _whole;
    Path _path;
};
