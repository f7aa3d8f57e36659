#include "game/prefab/bullet/anim/BulletLook.h"

#include "engine/Find.h"

#include <fmt/format.h>

#include <map>

namespace {

using Kind = BulletLook::Kind;
using Table = std::map<int, BulletLook>;

constexpr float FrameTime = 0.04f;
constexpr float FastFrameTime = 0.03f;

// The pictures of the first looks are named after the bullet id.
std::string numbered(std::string_view prefix, int id) { return fmt::format("{}_{}", prefix, 10001 + id); }

BulletLook still(std::string name, std::string sheet) { return {.type = Kind::Static, .name = name, .from = {sheet}}; }

BulletLook once(std::string name, std::string sheet, int count, float interval = FrameTime) {
    return {.type = Kind::Frame, .name = name, .from = {sheet}, .count = count, .interval = interval};
}

BulletLook loop(std::string name, std::string sheet, int count, float interval = FrameTime) {
    BulletLook look = once(name, sheet, count, interval);
    look.repeatForever = true;
    return look;
}

BulletLook coded(std::string sheet, std::string name = {}) {
    return {.type = Kind::Func, .name = name, .from = {sheet}};
}

BulletLook scaled(float scale, BulletLook look) {
    look.scale = scale;
    return look;
}

BulletLook at(Vec2 offset, BulletLook look) {
    look.offset = offset;
    return look;
}

Table heroShows() {
    return {
        {5, scaled(2, loop("bullet_10006a", "bullet_10006", 6, FastFrameTime))},
        {14, still("bullet_10015_1", "bullet_10015b")},
        {16, at({-30, 0}, coded("bullet_10017b", "bullet_10017a"))},
        {20, at({-60, 0}, still("bullet_10022b", "bullet_10022"))},
        {21, at({-60, 0}, still("bullet_10022c", "bullet_10022"))},
        {40, loop("bullet_10040", "bullet_10040", 6)},
        {41, loop("bullet_10040b", "bullet_10040", 6)},
        {42, loop("bullet_10040c", "bullet_10040", 6)},
        {43, loop("bullet_10040d", "bullet_10040", 6)},
        {85, still("attack_grenade", "bullet_10076")},
        {86, at({0, 40}, once("explosion_10076a", "bullet_10076", 9))},
        {87, still("skill_grenade", "bullet_10076")},
        {88, scaled(2, once("bullet_10006c", "bullet_10006", 6, FastFrameTime))},
        {89, scaled(2, still("bullet_10006b_1", "bullet_10006"))},
        {90, scaled(2, still("bullet_10006d_1", "bullet_10006"))},
        {91, at({0, 40}, once("explosion_10076b", "bullet_10076", 9))},
        {92, at({0, 40}, scaled(2, once("explosion_10076c", "bullet_10076a", 10)))},
        {93, at({0, 40}, scaled(2, once("explosion_10076d", "bullet_10076a", 10)))},
        {94, {}},
        {95, coded("bullet_10015", "bullet_10015a")},
        {96, coded("bullet_10015", "bullet_10015b")},
        {97, at({-30, 0}, coded("bullet_10017b", "bullet_10017a"))},
        {98, at({-60, 0}, still("bullet_10022a", "bullet_10022"))},
        {100, once("bb_10002", "battle_bullet", 3)},
        {101, once("bb_10003", "battle_bullet", 3)},
        {102, once("bb_10004", "battle_bullet", 3)},
        {103, once("bb_10005", "battle_bullet", 3)},
        {104, once("bb_10006", "battle_bullet", 3)},
        {105, once("bb_10002", "battle_bullet", 3)},
        {106, still("prop1_icon", "battle_prop_1")},
        {107, scaled(1.75, once("prop1_explosion", "battle_prop_1", 10))},
        {108, still("prop2_icon", "battle_prop_1")},
        {109, scaled(1.75, once("prop2_explosion", "battle_prop_1", 9))},
        {110, coded("battle_prop_1")},
        {111, coded("battle_prop_1")},
        {128, coded("attack_effect")},
        {256, {.type = Kind::Spine, .name = "attack", .from = {"spine/effect/attack_eff_256"}}},
    };
}

Table monsterShows() {
    return {
        {0, {.type = Kind::Func}},
        {23, {.type = Kind::Func}},
        {24, {.type = Kind::Func, .from = {"bullet_10024"}, .zorder = -100}},
        {25, coded("bullet_10025")},
        {26, {.type = Kind::Func, .from = {"bullet_10026"}, .id = 26}},
        {27, coded("bullet_10027")},
        {28, once("bullet_10043", "bullet_10043", 14)},
        {29, loop("bullet_10044", "bullet_10044", 6)},
        {31, loop("bullet_10046", "bullet_10046", 5)},
        {32, {.type = Kind::Func, .from = {"bullet_10046_e", "bullet_10046"}}},
        {33, once("bullet_10047", "bullet_10047", 6)},
        {34, {.type = Kind::Spine, .name = "move", .from = {"spine/monster/3300009"}, .repeatForever = true}},
        {35, once("bullet_10050", "bullet_10050", 9)},
        {36, loop("bullet_10049", "bullet_10049", 10)},
        {37, once("bullet_10048", "bullet_10048", 7)},
        {38, coded("bullet_10044")},
        {39, {.type = Kind::Func, .from = {"bullet_10044"}, .randomMin = 1, .randomMax = 3}},
        {44, once("explosion_10051", "bullet_10051", 8)},
        {49, coded("bullet_10055")},
        {50, coded("bullet_10056")},
        {51, coded("bullet_10057")},
        {57, coded("bullet_10058")},
        {58, coded("bullet_10059")},
        {60, coded("bullet_10059")},
        {61, coded("bullet_10061")},
        {63, coded("bullet_10062")},
        {66, coded("bullet_10062")},
        {69, coded("bullet_10065")},
        {70, coded("bullet_10066")},
        {71, coded("bullet_10067")},
        {72, coded("bullet_10068")},
        {73, {.type = Kind::Func}},
        {74, {.type = Kind::Func, .from = {"bullet_10077"}, .id = 77}},
        {75, {.type = Kind::Func, .from = {"bullet_10027"}, .id = 27}},
        {76, coded("bullet_10073")},
        {78, coded("bullet_10073")},
        {79, coded("bullet_10074")},
        {82, at({0, 0}, scaled(0.6, still("bullet_10074b", "bullet_10074")))},
        {83, at({-43, 5}, loop("bullet_10075", "bullet_10075", 5))},
        {84, scaled(0.6, loop("bullet_10075", "bullet_10075", 5))},
    };
}

Table shows() {
    Table table = heroShows();
    table.merge(monsterShows());
    for (int id = 1; id <= 19; ++id) table.emplace(id, still(numbered("bullet", id) + "_1", numbered("bullet", id)));
    return table;
}

Table explosions() {
    Table table{
        {5, scaled(2, once("explosion_10006a", "bullet_10006", 7, FastFrameTime))},
        {33, once("bullet_10047", "bullet_10047", 6)},
        {41, once("explosion_10051", "bullet_10051", 8)},
        {42, loop("explosion_10052", "bullet_10051", 8, 2 * FrameTime)},
        {49, loop("explosion_10055", "bullet_10055", 7)},
        {86, once("explosion_10076a", "bullet_10076", 9)},
        {91, once("explosion_10076b", "bullet_10076", 9)},
        {94, coded("bullet_10076")},
        {100, once("bb_explosion", "battle_bullet", 10, FastFrameTime)},
    };
    const std::map<int, int> counts{{1, 9}, {2, 8}, {3, 7}, {4, 7}, {6, 10}, {7, 12}, {8, 6}, {9, 7}, {10, 1}, {11, 7}};
    for (const auto& [id, count] : counts) {
        table[id] = once(numbered("explosion", id), numbered("bullet", id), count, FastFrameTime);
    }

    const auto share = [&](const BulletLook& look, std::initializer_list<int> ids) {
        for (const int id : ids) table[id] = look;
    };
    // The shots of later monsters end like the first shot of the same color.
    share(table[1], {19, 70});
    share(table[2], {17, 27, 60, 75});
    share(table[3], {12, 34, 36});
    share(table[4], {82, 83, 84});
    share(table[6], {15, 31, 63, 66});
    share(table[7], {25, 39});
    share(table[8], {13, 26, 29, 38, 61, 74});
    // The heroes' guns, plain and heated.
    share(table[5], {89});
    share(scaled(2, once("explosion_10006c", "bullet_10006", 7, FastFrameTime)), {88, 90});
    share(once("explosion_10015a", "bullet_10015", 7, FastFrameTime), {95});
    share(once("explosion_10015b", "bullet_10015", 7, FastFrameTime), {96});
    share(once("explosion_10017", "bullet_10017b", 7, FastFrameTime), {16, 97});
    share(once("explosion_10022", "bullet_10022", 7, FastFrameTime), {20, 21, 98});
    share(table[100], {14, 18});
    return table;
}

} // namespace

const BulletLook* BulletLook::Show(int id) {
    static const Table table = shows();
    return findIn(table, id);
}

const BulletLook* BulletLook::Exposion(int id) {
    static const Table table = explosions();
    return findIn(table, id);
}

const BulletLook* BulletLook::Tail(int id) {
    static const Table table{{31, coded("bullet_10046")}};
    return findIn(table, id);
}
