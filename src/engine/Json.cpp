#include "engine/Json.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

#include "engine/Files.h"
#include "engine/Log.h"

namespace {

const Json& nullValue() {
    static const Json value;
    return value;
}

void writeString(std::string& out, std::string_view text) {
    out += '"';
    for (const char c : text) {
        if (c == '"' || c == '\\') {
            out += {'\\', c};
        } else if (c == '\n') {
            out += "\\n";
        } else if (static_cast<unsigned char>(c) < ' ') {
            out += fmt::format("\\u{:04x}", static_cast<int>(c));
        } else {
            out += c;
        }
    }
    out += '"';
}

void writeValue(std::string& out, const Json& value, int indent, int depth) {
    if (value.isString()) return writeString(out, value.asString());
    if (!value.isArray() && !value.isObject()) {
        out += value.isNull() || !std::isfinite(value.asDouble()) ? "null" : value.toText();
        return;
    }
    const auto breakLine = [&](int level) {
        if (indent > 0 && value.size() > 0) out.append("\n").append(static_cast<size_t>(indent * level), ' ');
    };
    out += value.isArray() ? '[' : '{';
    for (size_t i = 0; i < value.size(); ++i) {
        if (i > 0) out += ',';
        breakLine(depth + 1);
        if (value.isObject()) {
            writeString(out, value.members()[i].key);
            out += indent > 0 ? ": " : ":";
        }
        writeValue(out, value.isObject() ? value.members()[i].value : value[i], indent, depth + 1);
    }
    breakLine(depth);
    out += value.isArray() ? ']' : '}';
}

// 0.1f becomes 0.1 and not 0.10000000149.
double shortestDouble(float value) {
    const std::string text = fmt::format("{}", value);
    double widened = value;
    std::from_chars(text.data(), text.data() + text.size(), widened);
    return widened;
}

} // namespace

Json::Json() = default;
Json::Json(std::nullptr_t) {}
Json::Json(bool value) : _type(Type::Bool), _integer(value) {}
Json::Json(int value) : Json(int64_t{value}) {}
Json::Json(unsigned value) : Json(int64_t{value}) {}
Json::Json(int64_t value) : _type(Type::Integer), _integer(value), _real(static_cast<double>(value)) {}
Json::Json(uint64_t value)
    : Json(value <= INT64_MAX ? Json(static_cast<int64_t>(value)) : Json(static_cast<double>(value))) {}
Json::Json(float value) : Json(shortestDouble(value)) {}
Json::Json(double value) : _type(Type::Real), _real(value) {}
Json::Json(const char* value) : Json(std::string(value)) {}
Json::Json(std::string_view value) : Json(std::string(value)) {}
Json::Json(std::string value) : _type(Type::String), _text(std::move(value)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json::~Json() = default;

// Takes a copy, so that `json = json["data"]` is safe.
Json& Json::operator=(Json other) noexcept {
    _type = other._type;
    _integer = other._integer;
    _real = other._real;
    _text.swap(other._text);
    _items.swap(other._items);
    _members.swap(other._members);
    return *this;
}

Json Json::array() { return array({}); }

Json Json::array(std::vector<Json> items) {
    Json json;
    json._type = Type::Array;
    json._items = std::move(items);
    return json;
}

Json Json::object() { return object({}); }

Json Json::object(std::vector<Member> members) {
    Json json;
    json._type = Type::Object;
    json._members = std::move(members);
    return json;
}

std::optional<Json> Json::readFile(std::string_view name) {
    const auto text = Files::read(name);
    auto json = text ? parse(*text) : std::nullopt;
    if (!json) logError("[Json] {} is {}", name, text ? "not JSON" : "missing");
    return json;
}

std::string Json::dump(int indent) const {
    std::string out;
    writeValue(out, *this, indent, 0);
    return out;
}

bool Json::asBool(bool fallback) const { return isBool() ? _integer != 0 : fallback; }
int Json::asInt(int fallback) const { return optInt().value_or(fallback); }
int64_t Json::asLong(int64_t fallback) const { return optLong().value_or(fallback); }
float Json::asFloat(float fallback) const { return optFloat().value_or(fallback); }
double Json::asDouble(double fallback) const { return isNumber() ? _real : fallback; }
std::string Json::asString(std::string_view fallback) const { return isString() ? _text : std::string(fallback); }

std::optional<bool> Json::optBool() const { return isBool() ? std::optional(_integer != 0) : std::nullopt; }

std::optional<int> Json::optInt() const {
    if (!isNumber() || !(_real >= INT32_MIN && _real <= INT32_MAX)) return std::nullopt;
    return static_cast<int>(_real);
}

std::optional<int64_t> Json::optLong() const {
    if (_type == Type::Integer) return _integer;
    if (_type == Type::Real && std::abs(_real) < 0x1p63) return static_cast<int64_t>(_real);
    return std::nullopt;
}

std::optional<float> Json::optFloat() const {
    if (!isNumber() || !(std::abs(_real) <= std::numeric_limits<float>::max())) return std::nullopt;
    return static_cast<float>(_real);
}

std::optional<double> Json::optDouble() const { return isNumber() ? std::optional(_real) : std::nullopt; }
std::optional<std::string> Json::optString() const { return isString() ? std::optional(_text) : std::nullopt; }

std::optional<double> Json::toNumber() const {
    if (!isString()) return optDouble();
    const size_t first = _text.find_first_not_of(" \t\r\n");
    if (first == std::string::npos) return std::nullopt;
    const char* end = _text.data() + _text.find_last_not_of(" \t\r\n") + 1;
    double number = 0;
    const auto [stop, error] = std::from_chars(_text.data() + first, end, number);
    if (error != std::errc() || stop != end || !std::isfinite(number)) return std::nullopt;
    return number;
}

std::string Json::toText() const {
    switch (_type) {
        case Type::Bool:
            return _integer ? "true" : "false";
        case Type::Integer:
            return std::to_string(_integer);
        case Type::Real:
            return fmt::format("{}", _real);
        default:
            return _text;
    }
}

bool Json::isTruthy() const { return !isNull() && asBool(true); }

const Json& Json::operator[](std::string_view key) const {
    for (size_t i = _members.size(); i-- > 0;) {
        if (_members[i].key == key) return _members[i].value;
    }
    return nullValue();
}

const Json& Json::operator[](size_t index) const { return index < _items.size() ? _items[index] : nullValue(); }

bool Json::has(std::string_view key) const { return !(*this)[key].isNull(); }

Json& Json::set(std::string_view key, Json value) {
    if (!isObject()) *this = object();
    const auto member = std::find_if(_members.rbegin(), _members.rend(), [&](const Member& m) { return m.key == key; });
    if (member != _members.rend()) {
        member->value = std::move(value);
    } else {
        _members.push_back({std::string(key), std::move(value)});
    }
    return *this;
}

Json& Json::push(Json value) {
    if (!isArray()) *this = array();
    _items.push_back(std::move(value));
    return *this;
}

void Json::erase(std::string_view key) {
    std::erase_if(_members, [key = std::string(key)](const Member& member) { return member.key == key; });
}

bool Json::operator==(const Json& other) const {
    if (_type != other._type) return isNumber() && other.isNumber() && _real == other._real;
    const auto agree = [&](const Member& member) { return (*this)[member.key] == other[member.key]; };
    const auto isShared = [&](const Member& member) { return &(*this)[member.key] != &nullValue(); };
    return _integer == other._integer && _real == other._real && _text == other._text && _items == other._items &&
           size() == other.size() && std::all_of(_members.begin(), _members.end(), agree) &&
           std::all_of(other._members.begin(), other._members.end(), isShared);
}
