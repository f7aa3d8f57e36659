#include "app/i18n/i18n.h"

#include "app/utility/GameInfo.h"
#include "app/utility/TextTools.h"
#include "app/utility/UserInfo.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Pictures.h"
#include "game/Enums.h"

namespace {

constexpr std::string_view TableNames[] = {"propTypes", "equip",  "growup",      "level", "local",   "role",
                                           "server",    "skill",  "battleSkill", "item",  "monster", "gun",
                                           "flags",     "weapon", "task",        "buff",  "prop",    "lucky"};

constexpr int FirstHeroGoodsId = 100001;

const std::string* valueOf(std::string_view placeholder, const TextOptions& options) {
    int position = 0;
    for (const TextOption& option : options) {
        if (placeholder == (option.name.empty() ? std::to_string(++position) : option.name)) return &option.value;
    }
    return nullptr;
}

// The text that replaces a placeholder: for "{1}" the value, for "{1:ticket|tickets}" the singular or the plural.
std::optional<std::string_view> insertFor(std::string_view placeholder, const TextOptions& options) {
    const size_t colon = placeholder.find(':'), bar = placeholder.find('|', colon);
    const std::string* value = valueOf(placeholder.substr(0, colon), options);
    if (!value) return std::nullopt;
    if (bar == placeholder.npos) return *value;
    return *value == "1" ? placeholder.substr(colon + 1, bar - colon - 1) : placeholder.substr(bar + 1);
}

// In one pass, so that braces inside a value stay as they are.
std::string filled(std::string_view text, const TextOptions& options) {
    std::string result;
    while (!options.empty()) {
        const size_t close = text.find('}');
        if (close == text.npos) break;
        const size_t open = text.rfind('{', close);
        const auto insert =
            open == text.npos ? std::nullopt : insertFor(text.substr(open + 1, close - open - 1), options);
        result += text.substr(0, insert ? open : close + 1);
        result += insert.value_or("");
        text.remove_prefix(close + 1);
    }
    return result += text;
}

} // namespace

i18n& i18n::getInstance() { return Modules::get<i18n>(); }

i18n::i18n() {
    GameInfo::setLanguageType(_folder);
    for (const std::string_view name : TableNames) {
        const std::string path = fmt::format("i18n/{}/{}.json", _folder, name);
        if (!Files::exists(path)) {
            logError("[i18n] readJsonFile() fail! not exist json: {}", path);
            continue;
        }
        const Json document = Json::readFile(path).value_or(Json());
        for (const auto& [key, value] : document["text"].members()) _dataList[name][key] = value.toText();
    }
    LocalText::install([](const std::string& key, const TextOptions& options) { return text(key, options); });
}

std::string i18n::find(std::string_view table, std::string_view key) {
    const Table& texts = getInstance()._dataList[table];
    const auto found = texts.find(key);
    return found == texts.end() ? std::string() : found->second;
}

ItemTextInfo i18n::findInfo(std::string_view table, int id) {
    return {find(table, fmt::format("{}_n", id)), find(table, fmt::format("{}_d", id))};
}

std::string i18n::text(std::string_view key, const TextOptions& options) {
    if (const size_t bar = key.find('|'); options.empty() && bar != key.npos) {
        TextOptions values;
        for (const std::string& piece : splitAll(key.substr(bar + 1), '|')) values.emplace_back(text(piece));
        return text(key.substr(0, bar), values);
    }
    std::string result = find("local", key);
    TextOptions values = result.empty() ? TextOptions{} : options;
    if (result.empty()) result = key;
    const std::string& name = UserInfo::getUserName();
    if (!name.empty() && result.find("@nickname") != result.npos) {
        result = replaceAll(result, "@nickname", "{@nickname}");
        values.emplace_back("@nickname", name);
    }
    return filled(result, values);
}

std::string i18n::serverText(std::string_view code) {
    const std::string found = find("server", code);
    return found.empty() ? std::string(code) : found;
}

ItemTextInfo i18n::getWeaponInfo(int id) { return findInfo("weapon", id); }
ItemTextInfo i18n::GrowUp(int id) { return findInfo("growup", id); }
ItemTextInfo i18n::SkillInfo(int id) { return findInfo("skill", id); }
ItemTextInfo i18n::battleSkillInfo(int id) { return findInfo("battleSkill", id); }
ItemTextInfo i18n::getBattleItemInfo(int id) { return findInfo("item", id); }
std::string i18n::getBattleItemName(int id) { return getBattleItemInfo(id).name; }
std::string i18n::getRoleName(int id) { return find("role", fmt::format("{}_name", id)); }
std::string i18n::getSkinChipDesc(int id) { return find("role", fmt::format("hero_chip_desc_{}", id)); }
std::string i18n::getPropType(int id) { return find("propTypes", std::to_string(id)); }
std::string i18n::getFlagName(int id) { return findInfo("flags", id).name; }
std::string i18n::getEquip(int id) { return find("equip", std::to_string(id)); }
std::string i18n::getMonsterName(std::string_view id) { return find("monster", id); }

std::string i18n::getItemName(int type, int id) {
    if (type == ItemType::HERO) return getRoleName(id);
    if (type == ItemType::FLAG || type == ItemType::SKYDIVING) return getFlagName(id);
    logError("[i18n] i18n.getItemInfo({}, {}) fail", type, id);
    return "none";
}

ItemTextInfo i18n::getRoleInfo(int id) {
    return {getRoleName(id), find("role", fmt::format("{}_d", id)), find("role", fmt::format("{}_nick", id))};
}

ShortTextInfo i18n::GunInfo(int id) {
    const ItemTextInfo info = findInfo("gun", id);
    return {info.name, info.description};
}

ShortTextInfo i18n::getLevelInfo(int id) {
    if (id < 0) return {};
    return {find("level", fmt::format("level_{}_n", id)), find("level", fmt::format("level_{}_d", id))};
}

ItemTextInfo i18n::getTaskInfo(int id, bool isOlderLobby) {
    const auto textOf = [&](const std::string& key) {
        const std::string older = isOlderLobby ? find("task", key + "_older") : "";
        return older.empty() ? find("task", key) : older;
    };
    return {textOf(fmt::format("{}_t", id)), textOf(fmt::format("{}_d", id))};
}

ItemTextInfo i18n::getBuffInfo(int id, bool isParse) {
    ItemTextInfo info = findInfo("buff", id);
    const size_t open = info.description.find('<');
    if (!isParse || open == std::string::npos) return info;
    const std::string list = info.description.substr(open + 1, info.description.find('>', open) - open - 1);
    const std::vector<std::string> values = splitAll(list, ',');
    info.description = filled(info.description.substr(0, open), {values.begin(), values.end()});
    return info;
}

std::optional<ItemTextInfo> i18n::getItemRoleWeaponInfo(int id) {
    // The heroes of battle and dungeon share ids with gems, gold and weapons, which take precedence.
    const ItemTextInfo hero = getRoleInfo(id);
    if (id >= FirstHeroGoodsId && !hero.name.empty()) return hero;
    for (const ItemTextInfo& info : {findInfo("prop", id), getWeaponInfo(id), hero}) {
        if (!info.name.empty()) return info;
    }
    return std::nullopt;
}

std::optional<ItemTextInfo> i18n::getLuckyPrizeInfo(int id) {
    const ItemTextInfo prize = findInfo("lucky", id);
    return prize.name.empty() ? getItemRoleWeaponInfo(id) : prize;
}

ItemTextInfo i18n::getItemInfo(int id) {
    for (const std::string_view table : {"prop", "flags", "item"}) {
        if (ItemTextInfo info = findInfo(table, id); !info.name.empty()) return info;
    }
    return {};
}

std::string i18n::getSpriteName(std::string_view name) {
    if (!IsEN()) return std::string(name);
    const std::vector<std::string> pieces = splitAll(name, '.');
    return pieces.size() < 2 ? pieces[0] + "_en" : pieces[0] + "_en." + pieces[1];
}
