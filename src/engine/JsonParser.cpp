// The only file that compiles the JSON library.
#include <nlohmann/json.hpp>

#include "engine/Json.h"

namespace {

constexpr size_t MaxDepth = 200;

// The library takes only UTF-8. So every byte from 0x80 travels through it as one of the last 128 code points
// (U+10FF80 and up, private use), and is turned back afterwards.
constexpr std::string_view DisguisePrefix = "\xF4\x8F";
constexpr unsigned char DisguiseThirdByte = 0xBE;

std::string disguiseHighBytes(std::string_view text) {
    std::string out;
    out.reserve(text.size());
    for (const unsigned char byte : text) {
        if (byte < 0x80) {
            // The library would take a zero byte for the end of the text.
            out += byte == 0 ? '\1' : static_cast<char>(byte);
            continue;
        }
        out += DisguisePrefix;
        out += static_cast<char>(DisguiseThirdByte | (byte >> 6 & 1));
        out += static_cast<char>(0x80 | (byte & 0x3F));
    }
    return out;
}

std::string restoreHighBytes(std::string_view text) {
    std::string out;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text.substr(i).starts_with(DisguisePrefix) && (text[i + 2] & 0xFE) == DisguiseThirdByte) {
            out += static_cast<char>(0x80 | (text[i + 2] & 1) << 6 | (text[i + 3] & 0x3F));
            i += 3;
        } else {
            out += text[i];
        }
    }
    return out;
}

} // namespace

// Takes the library's parsing events.
class Json::Builder {
public:
    bool null() { return add(Json()); }
    bool boolean(bool value) { return add(value); }
    bool number_integer(int64_t value) { return add(value); }
    bool number_unsigned(uint64_t value) { return add(value); }
    bool number_float(double value, const std::string&) { return add(value); }
    bool string(const std::string& value) { return add(restoreHighBytes(value)); }
    bool binary(const nlohmann::json::binary_t&) { return false; }
    bool start_object(size_t) { return open(Json::object()); }
    bool start_array(size_t) { return open(Json::array()); }
    bool end_object() { return close(); }
    bool end_array() { return close(); }
    bool parse_error(size_t, const std::string&, const nlohmann::json::exception&) { return false; }

    bool key(const std::string& name) {
        _open.back()._members.push_back({restoreHighBytes(name), Json()});
        return true;
    }

    Json takeResult() { return std::move(_result); }

private:
    bool add(Json value) {
        if (_open.empty()) {
            _result = std::move(value);
        } else if (_open.back().isArray()) {
            _open.back()._items.push_back(std::move(value));
        } else {
            _open.back()._members.back().value = std::move(value);
        }
        return true;
    }

    bool open(Json container) {
        _open.push_back(std::move(container));
        return _open.size() <= MaxDepth;
    }

    bool close() {
        Json container = std::move(_open.back());
        _open.pop_back();
        return add(std::move(container));
    }

    std::vector<Json> _open;
    Json _result;
};

std::optional<Json> Json::parse(std::string_view text) {
    constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(ByteOrderMark)) text.remove_prefix(ByteOrderMark.size());
    Builder builder;
    if (!nlohmann::json::sax_parse(disguiseHighBytes(text), &builder)) return std::nullopt;
    return builder.takeResult();
}
