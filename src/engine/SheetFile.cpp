#include "engine/SheetFile.h"

#include <cstdio>
#include <pugixml.hpp>

#include "engine/Files.h"

namespace {
pugi::xml_node valueOf(pugi::xml_node dict, std::string_view key) {
    for (const pugi::xml_node entry : dict.children("key")) {
        if (entry.child_value() == key) return entry.next_sibling();
    }
    return {};
}
} // namespace

std::optional<std::vector<SheetFile::Entry>> SheetFile::read(const std::string& path) {
    const auto text = Files::read(path);
    pugi::xml_document document;
    if (!text || !document.load_buffer(text->data(), text->size())) return std::nullopt;
    const pugi::xml_node frames = valueOf(document.child("plist").child("dict"), "frames");
    if (!frames) return std::nullopt;

    std::vector<Entry> entries;
    for (const pugi::xml_node key : frames.children("key")) {
        const char* place = valueOf(key.next_sibling(), "frame").child_value();
        Rect r;
        if (std::sscanf(place, " { {%f ,%f } , {%f ,%f } }", &r.x, &r.y, &r.width, &r.height) == 4) {
            entries.push_back({key.child_value(), r});
        }
    }
    return entries;
}
