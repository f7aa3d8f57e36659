#include "engine/text/BitmapFont.h"

#include <charconv>
#include <sstream>

#include "engine/Files.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Pictures.h"
#include "engine/Texture.h"

namespace {
struct Cache {
    std::map<std::string, std::shared_ptr<const BitmapFont>> fonts;
};

std::string bareName(std::string_view name) {
    name.remove_prefix(name.rfind('/') + 1);
    if (name.ends_with(".fnt")) name.remove_suffix(4);
    return std::string(name);
}

// One line of the file: a tag, then key=value pairs.
struct Line {
    std::string_view value(std::string_view key) const {
        const size_t found = text.find(" " + std::string(key) + "=");
        if (found == text.npos) return {};
        std::string_view rest = text.substr(found + key.size() + 2);
        if (!rest.starts_with('"')) return rest.substr(0, rest.find_first_of(" \r"));
        rest.remove_prefix(1);
        return rest.substr(0, rest.find('"'));
    }

    int number(std::string_view key) const {
        const std::string_view digits = value(key);
        int result = 0;
        std::from_chars(digits.data(), digits.data() + digits.size(), result);
        return result;
    }

    float measure(std::string_view key) const { return static_cast<float>(number(key)); }

    std::string_view text;
};

std::shared_ptr<BitmapFont> parse(const std::string& content, const std::string& folder) {
    auto font = std::make_shared<BitmapFont>();
    std::map<int, std::shared_ptr<Texture>> pages;
    std::istringstream lines(content);
    for (std::string text; std::getline(lines, text);) {
        const Line line{text};
        if (text.starts_with("info ")) {
            font->size = std::abs(line.measure("size"));
        } else if (text.starts_with("common ")) {
            font->lineHeight = line.measure("lineHeight");
        } else if (text.starts_with("page ") && Files::staysInside(line.value("file"))) {
            pages[line.number("id")] = Pictures::texture(folder + std::string(line.value("file")));
        } else if (text.starts_with("char ")) {
            const auto& texture = pages[line.number("page")];
            const Rect pixels{line.number("x"), line.number("y"), line.number("width"), line.number("height")};
            if (!texture || pixels.intersection({{}, texture->size()}) != pixels) return nullptr;
            font->characters[line.number("id")] = {
                texture, pixels, {line.number("xoffset"), line.number("yoffset")}, line.measure("xadvance")};
        } else if (text.starts_with("kerning ")) {
            font->kerning[{line.number("first"), line.number("second")}] = line.measure("amount");
        }
    }
    if (font->size == 0) font->size = font->lineHeight;
    return font->lineHeight > 0 && !font->characters.empty() ? font : nullptr;
}

std::shared_ptr<BitmapFont> load(std::string_view name) {
    const std::string file =
        name.ends_with(".fnt") && Files::exists(name) ? std::string(name) : bareName(name) + ".fnt";
    const auto content = Files::read(file);
    auto font = content ? parse(*content, Files::folderOf(file)) : nullptr;
    if (!font) logError("[BitmapFont] {} is {}", file, content ? "broken" : "missing");
    return font;
}
} // namespace

std::shared_ptr<const BitmapFont> BitmapFont::get(std::string_view name) {
    auto [entry, isNew] = Modules::get<Cache>().fonts.try_emplace(bareName(name));
    if (isNew) entry->second = load(name);
    return entry->second;
}

void BitmapFont::forget(std::string_view name) { Modules::get<Cache>().fonts.erase(bareName(name)); }

const BitmapFont::Character* BitmapFont::find(char32_t character) const { return findIn(characters, character); }

float BitmapFont::advance(char32_t character, char32_t next) const {
    const Character* found = find(character);
    if (!found) return character == U' ' ? size / 3 : 0;
    const auto pair = kerning.find({character, next});
    return found->advance + (pair == kerning.end() ? 0 : pair->second);
}
