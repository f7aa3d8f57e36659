// A JSON value, for reading tables and replies into typed records and for writing files. Nothing throws: a missing
// member is null, and a value of the wrong type gives the caller's default, so `doc["hero"]["MaxHp"].asInt(100)` is
// always safe. Strings come back byte for byte, also when they are not UTF-8.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Json {
public:
    enum class Type : uint8_t { Null, Bool, Integer, Real, String, Array, Object };
    struct Member;

    Json();
    Json(std::nullptr_t);
    Json(bool value);
    Json(int value);
    Json(unsigned value);
    Json(int64_t value);
    Json(uint64_t value);
    Json(float value);
    Json(double value);
    Json(const char* value);
    Json(std::string_view value);
    Json(std::string value);
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(Json other) noexcept;
    ~Json();

    static Json array();
    static Json array(std::vector<Json> items);
    static Json object();
    // Json::object({{"id", 7}, {"name", "Ann"}})
    static Json object(std::vector<Member> members);

    // Nothing when the text is not JSON.
    static std::optional<Json> parse(std::string_view text);
    // Through the search paths. A missing or broken file is logged with its name.
    static std::optional<Json> readFile(std::string_view name);
    // On one line, or with `indent` blanks a level.
    std::string dump(int indent = 0) const;

    Type type() const { return _type; }
    bool isNull() const { return _type == Type::Null; }
    bool isBool() const { return _type == Type::Bool; }
    bool isNumber() const { return _type == Type::Integer || _type == Type::Real; }
    bool isString() const { return _type == Type::String; }
    bool isArray() const { return _type == Type::Array; }
    bool isObject() const { return _type == Type::Object; }

    // Whole-number getters cut a fraction off; a number outside their range counts as the wrong type.
    bool asBool(bool fallback = false) const;
    int asInt(int fallback = 0) const;
    int64_t asLong(int64_t fallback = 0) const;
    float asFloat(float fallback = 0) const;
    double asDouble(double fallback = 0) const;
    std::string asString(std::string_view fallback = {}) const;

    // For fields whose absence has a meaning.
    std::optional<bool> optBool() const;
    std::optional<int> optInt() const;
    std::optional<int64_t> optLong() const;
    std::optional<float> optFloat() const;
    std::optional<double> optDouble() const;
    std::optional<std::string> optString() const;

    // A number, or a text that spells one.
    std::optional<double> toNumber() const;
    // A text as it is, a number or a boolean spelled out, anything else "".
    std::string toText() const;
    // Anything but null and false; 0 and "" count.
    bool isTruthy() const;

    // If two members have the same key, the later one counts. Lookup is linear: walk `members()` of a large object.
    const Json& operator[](std::string_view key) const;
    // From 0.
    const Json& operator[](size_t index) const;
    // Present and not null.
    bool has(std::string_view key) const;
    // The number of items or members.
    size_t size() const;
    // Empty unless this is an array.
    const std::vector<Json>& items() const { return _items; }
    // In file order; empty unless this is an object: `for (const auto& [key, value] : json.members())`.
    const std::vector<Member>& members() const { return _members; }

    // `set` and `push` first turn a value of another type into an empty object or array. Both return *this.
    Json& set(std::string_view key, Json value);
    Json& push(Json value);
    void erase(std::string_view key);

    // 1 equals 1.0; the order of an object's members does not matter.
    bool operator==(const Json& other) const;

private:
    class Builder;

    Type _type = Type::Null;
    int64_t _integer = 0;
    double _real = 0;
    std::string _text;
    std::vector<Json> _items;
    std::vector<Member> _members;
};

struct Json::Member {
    std::string key;
    Json value;
};

inline size_t Json::size() const { return _items.size() + _members.size(); }
