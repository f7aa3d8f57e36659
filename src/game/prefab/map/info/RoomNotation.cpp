#include "game/prefab/map/info/RoomNotation.h"

#include <charconv>
#include <optional>
#include <sstream>

#include "engine/Log.h"

namespace {

constexpr int Cell = 50;
constexpr int FirstGid = 21, LastGid = 35, DoorGid = 34;
constexpr size_t FrameWalls = 4;
constexpr int LongestRun = 100;

// Reads one line from left to right. After the first error it returns only zeros.
class Cursor {
public:
    explicit Cursor(std::string_view text) : _rest(text) {}

    bool good() const { return _good; }
    std::string_view rest() const { return _rest; }
    void require(bool condition) { _good = _good && condition; }

    bool skip(std::string_view word) {
        skipBlanks();
        if (!_good || !_rest.starts_with(word)) return false;
        _rest.remove_prefix(word.size());
        return true;
    }
    void expect(std::string_view word) { require(skip(word)); }
    // Whether the clause goes on.
    bool more() {
        skipBlanks();
        return _good && !_rest.empty() && _rest.front() != ';';
    }

    int number() {
        skipBlanks();
        int value = 0;
        const auto [end, error] = std::from_chars(_rest.data(), _rest.data() + _rest.size(), value);
        require(error == std::errc());
        if (!_good) return 0;
        _rest.remove_prefix(end - _rest.data());
        return value;
    }
    Vec2 pair() {
        const int x = number();
        expect(",");
        return {x, number()};
    }
    Rect rect() {
        const Vec2 corner = pair();
        expect(",");
        const Vec2 extent = pair();
        return {corner.x, corner.y, extent.x, extent.y};
    }

private:
    void skipBlanks() { _rest.remove_prefix(std::min(_rest.find_first_not_of(" \t\r"), _rest.size())); }

    std::string_view _rest;
    bool _good = true;
};

Size pieceSize(int gid) {
    switch (gid) {
        case 21:
            return {50, 88};
        case 25:
        case 27:
            return {50, 100};
        case 28:
            return {50, 78};
        case 29:
            return {50, 87};
        case 30:
            return {100, 80};
        case 31:
            return {50, 74};
        case 33:
            return {50, 50};
        default:
            return {};
    }
}

void readRun(Cursor& in, MapLayout& room, int gid, std::optional<int> rise) {
    const Size size = pieceSize(gid);
    const Vec2 corner = in.skip("@") ? in.pair() : in.pair() * Cell;
    const int columns = in.skip(">") ? in.number() : 1;
    const int rows = in.skip("^") ? in.number() : 1;
    in.require(size.width > 0 && std::min(columns, rows) > 0 && std::max(columns, rows) <= LongestRun);
    if (!in.good()) return;
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            room.imgLayer.push_back({{corner + Vec2{column * size.width, row * Cell}, size}, gid});
        }
    }
    if (rise) room.bodys.wall.push_back({corner.x, corner.y + *rise, columns * size.width, rows * Cell});
}

void readPieces(Cursor& in, MapLayout& room) {
    const bool walled = !in.skip("N");
    const int gid = in.number();
    std::optional<int> rise;
    if (walled) {
        in.expect("/");
        rise = in.number();
    }
    in.expect(":");
    while (in.more()) readRun(in, room, gid, rise);
}

void readFloor(Cursor& in, MapLayout& room) {
    for (const char* name : {"forest", "classroom", "jail", "snowfield"}) {
        if (in.skip(name)) room.floor = name;
    }
}

void readClause(Cursor& in, MapLayout& room) {
    if (in.skip("bare")) {
        room.imgLayer.clear();
    } else if (in.skip("floor:")) {
        readFloor(in, room);
    } else if (in.skip("size:")) {
        const Vec2 size = in.pair();
        room.size = {size.x, size.y};
    } else if (in.skip("frame:")) {
        for (size_t side = 0; side < FrameWalls; ++side) room.bodys.wall[side] = in.rect();
    } else if (in.skip("door:")) {
        const Rect picture = in.rect();
        room.triggerAnimLayer = {{MapTrigger::ExitDoor, picture, MapZOrder(picture.y), {in.rect()}}};
    } else if (in.skip("attack:")) {
        room.fullAttackArea = in.rect();
    } else if (in.skip("pictures:")) {
        const int count = in.number();
        std::erase_if(room.textureMap, [&](const auto& entry) { return entry.first - FirstGid >= count; });
    } else if (in.skip("W:")) {
        while (in.more()) room.bodys.wall.push_back(in.rect());
    } else {
        readPieces(in, room);
    }
}

MapLayout emptyRoom() {
    MapLayout room;
    room.loadArray = {{MapTexture::Texture, "map_tiled_unit2_a"},
                      {MapTexture::Sheet, "map_img_unit2_1"},
                      {MapTexture::Sheet, "map_img_unit2_effect"}};
    for (int gid = FirstGid; gid <= LastGid; ++gid)
        room.textureMap[gid] = "img_unit2_" + std::to_string(gid - FirstGid + 1);
    room.textureMap[DoorGid] = "game_portal_door";
    room.bodys.wall.resize(FrameWalls);
    return room;
}

} // namespace

std::map<int, MapLayout> ParseRooms(const std::string& text) {
    std::map<int, MapLayout> rooms;
    MapLayout common = emptyRoom();
    std::istringstream lines(text);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        Cursor in(line);
        if (in.skip("#") || !in.more()) continue;
        MapLayout room = common;
        const bool isCommon = in.skip("common");
        if (!isCommon) room.id = in.number();
        do {
            if (in.more()) readClause(in, room);
        } while (in.skip(";"));
        in.require(!in.more());

        if (!in.good()) {
            logError("[RoomNotation] line {}: cannot read \"{}\"", number, in.rest().substr(0, 30));
        } else if (isCommon) {
            common = room;
        } else if (!rooms.emplace(room.id, room).second) {
            logError("[RoomNotation] line {}: room {} is given twice", number, room.id);
        }
    }
    return rooms;
}
