#include "app/layer/weapon/WeaponDefined.h"

#include "app/i18n/i18n.h"
#include "app/utility/TextTools.h"
#include "engine/Log.h"
#include "game/tables/WeaponRows.h"

namespace {

constexpr WeaponRarity Rarities[] = {
    {{213, 232, 255}, {161, 203, 255}, "初始"}, {{213, 232, 255}, {161, 203, 255}, "荣誉之路"},
    {{12, 175, 0}, {168, 255, 137}, "稀有"},    {{57, 144, 252}, {137, 240, 255}, "超稀有"},
    {{170, 107, 255}, {218, 179, 255}, "史诗"}, {{255, 210, 0}, {255, 238, 179}, "传奇"},
};

constexpr std::string_view ShootTypeKeys[] = {"auto", "semi", "shrapnel"};
constexpr std::string_view BulletTypeKeys[] = {"blast", "pierce", "rebound", "ordinary"};

// Buff ids start here, in blocks of ten. `BuffTypes` has the type of each block.
constexpr int FirstBuff = 7500;
constexpr int BuffTypes[] = {1,  2,  3,  4,  5,  26, 6,  7,  8, 9,  2,  10, 11, 3, 12,
                             13, 14, 15, 16, 17, 18, 19, 20, 2, 21, 22, 23, 24, 25};

template <size_t Count>
std::string_view keyAt(const std::string_view (&keys)[Count], int number) {
    return number >= 1 && number <= static_cast<int>(Count) ? keys[number - 1] : std::string_view();
}

std::string inColor(std::string_view color, std::string_view text) {
    return fmt::format("<div fontcolor={}>{}</div>", color, text);
}

// The values stand between the first "<" and the first ">".
std::string describeBuffValues(const std::string& desc, const BuffDescribeOptions& options) {
    const size_t open = desc.find('<');
    const size_t close = desc.find('>');
    if (open == desc.npos || close == desc.npos || close < open) return inColor(options.normalColor, desc);
    std::string body = inColor(options.normalColor, desc.substr(0, open));
    int number = 0;
    for (const std::string& value : splitAll(desc.substr(open + 1, close - open - 1), ',')) {
        body = replaceAll(body, fmt::format("{{{}}}", ++number), inColor(options.highlightColor, value));
    }
    const std::string tail = desc.substr(close + 1);
    return tail.empty() ? body : body + inColor(options.normalColor, tail);
}

} // namespace

namespace WeaponDefined {

const WeaponRarity& RarityInfo(int rarity) { return Rarities[std::clamp<int>(rarity, 1, std::size(Rarities)) - 1]; }

std::string_view ShootTypes(int shootType) { return keyAt(ShootTypeKeys, shootType); }
std::string_view BulletTypes(int bulletType) { return keyAt(BulletTypeKeys, bulletType); }

int getBuffType(int id) {
    const int block = id < FirstBuff ? -1 : (id - FirstBuff) / 10;
    if (block >= 0 && block < std::ssize(BuffTypes)) return BuffTypes[block];
    logInfo("getBuffType(id) not find buff : {}", id);
    return 0;
}

std::string BuffIcon(int type) { return fmt::format("#weapon_buff_{}.png", type); }

std::vector<WeaponBuffInfo> CreateBuffsInfo(const WeaponLevelRow& levelSource) {
    std::vector<WeaponBuffInfo> buffs;
    for (const int id : idsIn(levelSource.buffs)) {
        ItemTextInfo text = i18n::getBuffInfo(id, false);
        buffs.push_back({id, getBuffType(id), levelSource.level, std::move(text.name), std::move(text.description)});
    }
    return buffs;
}

std::string CreateRichDescribe(const WeaponBuffInfo& buff, bool isEnd, const BuffDescribeOptions& options) {
    const std::string note =
        options.isShowLevel ? fmt::format(" ({})", i18n::text(isEnd ? "下一等级" : "当前等级")) : std::string();
    return fmt::format("<div fontcolor={}>{}<div fontcolor={} fontsize=18>{}</div>\n</div>{}\n", options.titleColor,
                       buff.name, options.normalColor, note, describeBuffValues(buff.desc, options));
}

} // namespace WeaponDefined
