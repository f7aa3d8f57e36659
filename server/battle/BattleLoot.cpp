// What lies on the field, and what becomes of it.
#include <numeric>

#include "engine/Clock.h"
#include "server/battle/Arms.h"
#include "server/battle/Battle.h"

namespace server {
namespace {

namespace Types = BattleGameDefined::ItemTypes;

constexpr float ArmsLength = 170;
// Seconds by which a client's clock may be ahead of this one.
constexpr double OpeningSlack = 0.3;

struct Find {
    int id;
    // How often it lies in an ordinary place, and in a rich one.
    int usual;
    int rich;
};

constexpr Find Finds[] = {
    {10002, 9, 3},
    {10003, 9, 5},
    {10004, 6, 8},
    {10005, 6, 8},
    {SniperRifle, 2, 5},
    {10007, 2, 5},
    {5001, 5, 1},
    {5002, 2, 4},
    {5003, 0, 3},
    {5004, 5, 1},
    {5005, 2, 4},
    {5006, 0, 3},
    {5007, 5, 1},
    {5008, 2, 4},
    {5009, 0, 3},
    {5010, 6, 2},
    {5011, 3, 5},
    {5012, 0, 4},
    {5013, 6, 2},
    {5014, 3, 5},
    {5015, 0, 4},
    {5016, 4, 1},
    {5017, 2, 4},
    {5018, 0, 3},
    {PropIds::Grenade, 5, 5},
    {PropIds::Flash, 3, 3},
    {PropIds::Trap, 3, 3},
    {PropIds::Shield, 3, 4},
    {PropIds::Shoes, 3, 3},
    {PropIds::Cloak, 2, 4},
    {ItemIds::Bandage, 18, 16},
};

int drawFind(const Rulebook& rules, Chance& chance, bool isRich) {
    const auto weightOf = [&](const Find& find) {
        return !rules.things.contains(find.id) ? 0 : isRich ? find.rich : find.usual;
    };
    int sum = 0;
    for (const Find& find : Finds) sum += weightOf(find);
    int left = chance.between(1, sum);
    const auto drawn = std::find_if(std::begin(Finds), std::end(Finds),
                                    [&](const Find& find) { return (left -= weightOf(find)) <= 0; });
    return drawn->id;
}

} // namespace

// An ordinary place holds one thing, a rich one two; some hold nothing.
void Battle::layLoot() {
    constexpr int RichAreas = 3;
    constexpr float EmptyShare = 0.12f;
    const std::vector<MapItemArea>& areas = _rules.itemAreas;
    std::vector<int> numbers(areas.size() - 1);
    std::iota(numbers.begin(), numbers.end(), 1);
    _chance.shuffle(numbers);
    _richAreas.assign(numbers.begin(), numbers.begin() + RichAreas);

    std::vector<FieldItem> items;
    for (size_t area = 0; area < areas.size(); ++area) {
        const bool isRich = std::count(_richAreas.begin(), _richAreas.end(), int(area) + 1) > 0;
        for (const Vec2 point : areas[area].points) {
            if (_chance.happens(EmptyShare)) continue;
            items.push_back({newKey(), drawFind(_rules, _chance, isRich), point});
            const Vec2 beside = point + Vec2{_chance.happens(0.5f) ? 90 : -90, 0};
            if (isRich && floor().canWalk(point, beside))
                items.push_back({newKey(), drawFind(_rules, _chance, true), beside});
        }
    }
    lay(items);
}

void Battle::layPlaced() {
    for (const FieldItem& item : *_options.placed) {
        _items[item.key] = item;
        if (_rules.thing(item.id).type != Types::Box) continue;
        const bool isGold = item.id == _rules.goldBox;
        _boxes[item.key] =
            isGold ? std::vector{FieldItem{.id = _rules.coins, .number = _chance.between(20, 60)}} : drawContent();
    }
}

std::vector<FieldItem> Battle::drawContent() {
    std::vector<FieldItem> content;
    for (int count = _chance.between(2, 3); count > 0; --count)
        content.push_back({.id = drawFind(_rules, _chance, true)});
    return content;
}

void Battle::lay(const std::vector<FieldItem>& items, bool fromAir) {
    for (const FieldItem& item : items) _items[item.key] = item;
    if (!items.empty()) _observer.itemsLaid(items, fromAir);
}

int Battle::place(int itemId, Vec2 at, int number) {
    const int key = newKey(), type = _rules.thing(itemId).type;
    if (type == Types::Box || type == Types::AirBox) _boxes[key] = drawContent();
    lay({{key, itemId, at, number}});
    return key;
}

bool Battle::wants(const Contender& who, int itemId) {
    const MapItemData& item = who.rules->thing(itemId);
    if (item.type == Types::Gun) return who.gun != itemId;
    if (item.type == Types::Bandage) return who.bandages < item.stack;
    if (item.type == Types::Prop) return !who.props.contains(itemId) || who.props.at(itemId) < item.stack;
    const auto worn = who.gear.find(item.type);
    return worn == who.gear.end() || who.rules->thing(worn->second).level < item.level;
}

void Battle::pickUp(Contender& who, int key) {
    const auto found = _items.find(key);
    if (found == _items.end() || !who.stands() || who.at().distanceTo(found->second.at) > ArmsLength) return;
    const FieldItem item = found->second;
    const MapItemData& kind = _rules.thing(item.id);
    if (kind.type == Types::Box || kind.type == Types::AirBox || !wants(who, item.id)) return;

    FieldItem held = item;
    std::vector<FieldItem> replaced;
    if (kind.type == Types::Gun) {
        if (who.gun) replaced.push_back({newKey(), who.gun, besides(item.at)});
        who.gun = item.id;
        who.who.gun = {}; // nobody has improved this one
    } else if (kind.type == Types::Bandage) {
        held.number = who.bandages = std::min(kind.stack, who.bandages + item.number);
    } else if (kind.type == Types::Prop) {
        int& count = who.props[item.id];
        held.number = count = std::min(kind.stack, count + item.number);
    } else {
        who.gear[kind.type] = item.id;
    }
    ++who.itemsTaken;
    _items.erase(found);
    _observer.equipped(who, held);
    _observer.itemTaken(who, item);
    if (kind.type == Types::Helmet) fitHelmet(who);
    lay(replaced);
}

void Battle::fitHelmet(Contender& who) {
    const int grown = basicHp(who) + static_cast<int>(who.gearValue(Types::Helmet)) - who.maxHp;
    who.maxHp += grown;
    who.hp += grown;
    _observer.healthChanged(who, {.hp = grown, .maxHp = grown});
}

void Battle::beginOpening(Contender& who, int key) {
    const auto box = _items.find(key);
    if (box == _items.end()) return;
    who.openedBox = key;
    who.opensAt = Clock::now() + _rules.thing(box->second.id).time - OpeningSlack;
}

void Battle::open(Contender& who, int key) {
    const auto found = _items.find(key);
    if (found == _items.end() || !who.stands() || who.at().distanceTo(found->second.at) > ArmsLength) return;
    if (!_boxes.contains(key) || who.openedBox != key || Clock::now() < who.opensAt) return;
    const FieldItem box = found->second;
    const std::vector<FieldItem> content = spread(_boxes.extract(key).mapped(), box.at);
    _items.erase(found);
    for (const FieldItem& item : content) {
        if (item.id == _rules.coins)
            who.coins += item.number;
        else
            _items[item.key] = item;
    }
    if (box.id == ItemIds::AirBox) ++who.airBoxes;
    _observer.boxOpened(who, box, content);
}

// Places the items in a ring around the point, and gives them keys of their own.
std::vector<FieldItem> Battle::spread(std::vector<FieldItem> items, Vec2 middle) {
    for (size_t i = 0; i < items.size(); ++i) {
        const Vec2 place = middle + Vec2::fromAngle(2 * Pi * i / items.size()) * 110;
        items[i].key = newKey();
        items[i].at = floor().canWalk(middle, place) ? place : middle;
    }
    return items;
}

// Leaves everything that the dead player had.
void Battle::leaveBelongings(const Contender& who) {
    std::vector<FieldItem> content;
    if (who.gun) content.push_back({.id = who.gun});
    for (const auto& [type, id] : who.gear) content.push_back({.id = id});
    for (const auto& [id, count] : who.props) {
        if (count > 0) content.push_back({.id = id, .number = count});
    }
    if (who.bandages > 0) content.push_back({.id = ItemIds::Bandage, .number = who.bandages});
    if (content.empty()) return;
    if (!_rules.hasBoxesOfTheDead) return lay(spread(content, who.at()));
    const FieldItem box{newKey(), ItemIds::Belongings, who.at()};
    _boxes[box.key] = content;
    lay({box});
}

void Battle::announceAirDrop() {
    constexpr double FlightTime = 8;
    const Vec2 wish = _gas.safe().center + Vec2::fromAngle(_chance.real(0, 2 * Pi)) * (_gas.safe().radius * 0.6f);
    const Vec2 at = floor().spotNear(wish);
    const Vec2 edge = _chance.happens(0.5f) ? Vec2{0, at.y} : Vec2{_rules.field.size.width, at.y};
    _airDrop = {edge, {std::floor(at.x), std::floor(at.y)}, ++_airDrops, Clock::now() + FlightTime};
    _observer.airDropAnnounced();
}

void Battle::dropAirBox() {
    const FieldItem box{newKey(), ItemIds::AirBox, _airDrop->at};
    const int level3[] = {5003, 5006, 5009, 5012, 5015, 5018};
    std::vector<FieldItem>& content = _boxes[box.key];
    content = {{.id = _chance.happens(0.5f) ? SniperRifle : 10007}, {.id = ItemIds::Bandage, .number = 3}};
    const int first = _chance.between(0, 5);
    for (int i = 0; i < 3; ++i) {
        const int id = level3[(first + i) % 6];
        if (_rules.things.contains(id)) content.push_back({.id = id});
    }
    _airDrop.reset();
    lay({box}, true);
}

Vec2 Battle::besides(Vec2 point) {
    const Vec2 place = point + Vec2::fromAngle(_chance.real(0, 2 * Pi)) * 100;
    return floor().canWalk(point, place) ? place : point;
}

} // namespace server
