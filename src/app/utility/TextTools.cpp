#include "app/utility/TextTools.h"

#include <charconv>

#include "engine/Digest.h"
#include "engine/text/Utf8.h"

namespace {

// The fill is made of the look-alikes that the alphabet leaves out, so a code's digits end where the fill begins.
constexpr std::string_view CodeAlphabet = "q8w2ev9sdzx7cp5k3mjufr4ytn6bgh";
constexpr std::string_view CodeFill = "a0i1lo";

} // namespace

std::vector<std::string> splitAll(std::string_view text, char separator) {
    std::vector<std::string> pieces(1);
    for (const char c : text) {
        if (c == separator) {
            pieces.emplace_back();
        } else {
            pieces.back() += c;
        }
    }
    return pieces;
}

std::vector<int> idsIn(std::string_view list) {
    std::vector<int> ids;
    for (const std::string& piece : splitAll(list, ',')) {
        int id = 0;
        if (std::from_chars(piece.data(), piece.data() + piece.size(), id).ec == std::errc()) ids.push_back(id);
    }
    return ids;
}

std::string replaceAll(std::string_view text, std::string_view what, std::string_view with) {
    std::string result;
    for (size_t at; !what.empty() && (at = text.find(what)) != text.npos; text.remove_prefix(at + what.size())) {
        result.append(text.substr(0, at)).append(with);
    }
    return result += text;
}

BrokenText formatNewline(std::string_view text, int lineNumber) {
    BrokenText broken;
    int units = 0;
    for (const std::string& character : Utf8::characters(text)) {
        if (character == "\n" || units >= lineNumber) {
            broken.text += '\n';
            ++broken.lines;
            units = 0;
        }
        if (character == "\n") continue;
        broken.text += character;
        units += character.front() & 0x80 ? 2 : 1;
    }
    return broken;
}

std::string createInvitationCode(int64_t id) {
    std::string code;
    auto rest = static_cast<uint64_t>(id);
    do {
        code.insert(code.begin(), CodeAlphabet[rest % CodeAlphabet.size()]);
        rest /= CodeAlphabet.size();
    } while (rest > 0);
    if (code.size() < CodeFill.size()) code += CodeFill.substr(0, CodeFill.size() - code.size());
    return code;
}

std::string guid() { return Digest::toHex(Digest::randomBytes(16)); }

Color ConvertHexToRGB(std::string_view hex, int opacity) {
    const auto component = [hex](size_t at) {
        uint8_t value = 0;
        if (at + 2 <= hex.size()) std::from_chars(hex.data() + at, hex.data() + at + 2, value, 16);
        return value;
    };
    return {component(0), component(2), component(4), static_cast<uint8_t>(std::clamp(opacity, 0, 255))};
}
