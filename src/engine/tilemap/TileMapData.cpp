#include "engine/tilemap/TileMapData.h"

#include <charconv>
#include <filesystem>
#include <pugixml.hpp>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Texture.h"

namespace {

constexpr int MostCellsAcross = 1024;
constexpr int LargestTile = 8192;

// The top bits of a cell: mirrored along the diagonal first, then left to right, then top to bottom.
constexpr uint32_t HorizontalBit = 1u << 31, VerticalBit = 1u << 30, DiagonalBit = 1u << 29, IdBits = (1u << 28) - 1;

Tile decodeTile(uint32_t cell) {
    const bool horizontal = cell & HorizontalBit;
    const bool vertical = cell & VerticalBit;
    if (cell & DiagonalBit) return {cell & IdBits, vertical, !horizontal, true};
    return {cell & IdBits, horizontal, vertical, false};
}

// Returns nothing if the number is out of bounds.
std::optional<int> readCount(pugi::xml_node node, const char* name, int low, int high) {
    const int value = node.attribute(name).as_int();
    return value >= low && value <= high ? std::optional(value) : std::nullopt;
}

float readNumber(pugi::xml_node node, const char* name, float fallback = 0) {
    const float value = node.attribute(name).as_float(fallback);
    return std::isfinite(value) ? value : fallback;
}

TileProperties readProperties(pugi::xml_node node) {
    TileProperties properties;
    for (const pugi::xml_node property : node.child("properties").children("property")) {
        properties[property.attribute("name").value()] = property.attribute("value").value();
    }
    return properties;
}

std::string beside(std::string_view file, const char* name) {
    return std::filesystem::path(Files::folderOf(file) + name).lexically_normal().generic_string();
}

bool loadXml(pugi::xml_document& document, std::string_view file) {
    const auto bytes = Files::read(file);
    return bytes && document.load_buffer(bytes->data(), bytes->size());
}

// A tileset may be in a file of its own; `file` is then changed to that file.
pugi::xml_node contentOf(pugi::xml_node tileset, std::string& file, pugi::xml_document& external) {
    const pugi::xml_attribute source = tileset.attribute("source");
    if (!source) return tileset;
    file = beside(file, source.value());
    return loadXml(external, file) ? external.child("tileset") : pugi::xml_node();
}

std::string pictureOf(pugi::xml_node tileset, std::string_view file) {
    return beside(file, tileset.child("image").attribute("source").value());
}

bool readTileset(TileMapData& map, pugi::xml_node node, std::string file) {
    const uint32_t firstId = node.attribute("firstgid").as_uint(1);
    pugi::xml_document external;
    node = contentOf(node, file, external);
    if (!node) return false;
    const auto width = readCount(node, "tilewidth", 1, LargestTile);
    const auto height = readCount(node, "tileheight", 1, LargestTile);
    const auto margin = readCount(node, "margin", 0, LargestTile);
    const auto spacing = readCount(node, "spacing", 0, LargestTile);
    if (!width || !height || !margin || !spacing) return false;

    const std::string pictureFile = pictureOf(node, file);
    const bool isFirst = Pictures::textureHolders(pictureFile) == 0;
    const auto texture = Pictures::texture(pictureFile);
    if (isFirst) Pictures::releaseTexture(pictureFile); // the map frees the texture, unless it was read ahead
    const Size picture = texture ? texture->size() : Size();
    const auto fitting = [&](float length, int tile) {
        return std::max(0, (static_cast<int>(length) - *margin + *spacing) / (tile + *spacing));
    };
    map.tilesets.push_back({firstId, texture, *width, *height, *margin, *spacing, fitting(picture.width, *width),
                            fitting(picture.height, *height)});
    for (const pugi::xml_node tile : node.children("tile")) {
        map.tileProperties[firstId + tile.attribute("id").as_uint()] = readProperties(tile);
    }
    return true;
}

bool readLayer(TileMapData& map, pugi::xml_node node) {
    const pugi::xml_node data = node.child("data");
    if (std::string_view(data.attribute("encoding").value()) != "csv") return false;
    TileMapData::Layer layer{node.attribute("name").value(), node.attribute("visible").as_bool(true),
                             std::clamp(readNumber(node, "opacity", 1), 0.f, 1.f)};
    const std::string_view text = data.child_value();
    for (const char *at = text.data(), *end = at + text.size(); at != end;) {
        if (*at == ',' || static_cast<unsigned char>(*at) <= ' ') {
            ++at;
            continue;
        }
        uint32_t cell = 0;
        const auto [next, error] = std::from_chars(at, end, cell);
        if (error != std::errc()) return false;
        layer.tiles.push_back(decodeTile(cell));
        at = next;
    }
    if (layer.tiles.size() != static_cast<size_t>(map.columns * map.rows)) return false;
    map.layers.push_back(std::move(layer));
    return true;
}

void readObjects(TileMapData& map, pugi::xml_node group) {
    auto& objects = map.objectGroups[group.attribute("name").value()];
    for (const pugi::xml_node node : group.children("object")) {
        const Size size{readNumber(node, "width"), readNumber(node, "height")};
        // The file counts y downwards, to the object's top; for an object that is a tile, to its bottom.
        const float bottom = map.size().height - readNumber(node, "y") - (node.attribute("gid") ? 0 : size.height);
        objects.push_back({node.attribute("name").value(),
                           node.attribute("type").as_string(node.attribute("class").value()),
                           {{readNumber(node, "x"), bottom}, size},
                           readNumber(node, "rotation"),
                           readProperties(node)});
    }
}

std::nullopt_t refuse(std::string_view file, std::string_view problem) {
    logError("[TileMap] {} {}", file, problem);
    return std::nullopt;
}

} // namespace

std::optional<TileMapData> TileMapData::read(std::string_view file) {
    pugi::xml_document document;
    if (!loadXml(document, file)) return refuse(file, "is missing or not XML");
    const pugi::xml_node root = document.child("map");
    const auto columns = readCount(root, "width", 1, MostCellsAcross);
    const auto rows = readCount(root, "height", 1, MostCellsAcross);
    const auto tileWidth = readCount(root, "tilewidth", 1, LargestTile);
    const auto tileHeight = readCount(root, "tileheight", 1, LargestTile);
    if (!columns || !rows || !tileWidth || !tileHeight) return refuse(file, "has a bad size");
    if (std::string_view(root.attribute("orientation").as_string("orthogonal")) != "orthogonal") {
        return refuse(file, "is not orthogonal");
    }

    TileMapData map{*columns, *rows, {*tileWidth, *tileHeight}};
    for (const pugi::xml_node tileset : root.children("tileset")) {
        if (!readTileset(map, tileset, std::string(file))) return refuse(file, "has a bad tileset");
    }
    std::sort(map.tilesets.begin(), map.tilesets.end(),
              [](const Tileset& a, const Tileset& b) { return a.firstId < b.firstId; });
    for (const pugi::xml_node layer : root.children("layer")) {
        if (!readLayer(map, layer)) return refuse(file, "has a layer that is not CSV of the map's size");
    }
    for (const pugi::xml_node group : root.children("objectgroup")) readObjects(map, group);
    return map;
}

std::vector<std::string> TileMapData::pictures(std::string_view file) {
    pugi::xml_document document;
    if (!loadXml(document, file)) return {};
    std::vector<std::string> pictures;
    for (const pugi::xml_node tileset : document.child("map").children("tileset")) {
        std::string place(file);
        pugi::xml_document external;
        if (const auto content = contentOf(tileset, place, external)) pictures.push_back(pictureOf(content, place));
    }
    return pictures;
}

const TileMapData::Tileset* TileMapData::tilesetOf(uint32_t id) const {
    for (size_t i = tilesets.size(); id != 0 && i-- > 0;) {
        if (tilesets[i].firstId <= id) return &tilesets[i];
    }
    return nullptr;
}

std::optional<Rect> TileMapData::Tileset::pixelsOf(uint32_t id) const {
    if (id - firstId >= static_cast<uint32_t>(columns * rows)) return std::nullopt;
    const int index = static_cast<int>(id - firstId);
    return Rect{margin + index % columns * (tileWidth + spacing), margin + index / columns * (tileHeight + spacing),
                tileWidth, tileHeight};
}
