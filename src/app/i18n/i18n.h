// The localized texts of res/i18n: general ones by key, and the names of game objects by id. A name or description that
// is missing from its table is "".
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "varogame/LocalText.h"

struct ItemTextInfo {
    std::string name;
    std::string description;
    std::string nickname; // heroes only
};

struct ShortTextInfo {
    std::string name;
    std::string desc;
};

class i18n {
public:
    // The first call after a reset reads the tables and gives `LocalText` its look-up.
    static i18n& getInstance();
    i18n();

    // `text("PoisonTime", {30})` or `text("PoisonTime|30")`. A key without a text is returned as it is, and "@nickname"
    // becomes the player's name. Values after "|" are looked up too: pass a player's words as options.
    static std::string text(std::string_view key, const TextOptions& options = {});
    // Returns the code itself if it has no text.
    static std::string serverText(std::string_view code);

    static ItemTextInfo getWeaponInfo(int id);
    static ItemTextInfo GrowUp(int id);
    static ItemTextInfo SkillInfo(int id);
    static ItemTextInfo battleSkillInfo(int id);
    static ItemTextInfo getBattleItemInfo(int id);
    static std::string getBattleItemName(int id);
    // For heroes (item type 38), flags (15) and parachutes (16); "none" for other types.
    static std::string getItemName(int type, int id);
    static ItemTextInfo getRoleInfo(int id);
    static std::string getRoleName(int id);
    static std::string getSkinChipDesc(int id);
    static ShortTextInfo GunInfo(int id);
    // `id` is the dungeon's id minus 6001000.
    static ShortTextInfo getLevelInfo(int id);
    // The older lobby has different texts for some tasks.
    static ItemTextInfo getTaskInfo(int id, bool isOlderLobby = false);
    // A description may end in "<v1,v2>"; `isParse` puts those values into its placeholders.
    static ItemTextInfo getBuffInfo(int id, bool isParse = true);
    static std::optional<ItemTextInfo> getItemRoleWeaponInfo(int id);
    static std::optional<ItemTextInfo> getLuckyPrizeInfo(int id);
    // A prop, dance, flag, parachute or battle item.
    static ItemTextInfo getItemInfo(int id);
    static std::string getPropType(int id);
    static std::string getFlagName(int id);
    static std::string getParachuteName(int id) { return getFlagName(id); }
    static std::string getEquip(int id);
    static std::string getMonsterName(std::string_view id);
    static std::string getMonsterName(int id) { return getMonsterName(std::to_string(id)); }

    static const std::string& getLangageFolder() { return getInstance()._folder; }
    static bool IsCN() { return getLangageFolder() == "cn"; }
    static bool IsEN() { return getLangageFolder() == "en"; }
    // "#ui_exit.png" gives "#ui_exit_en.png".
    static std::string getSpriteName(std::string_view name);
    // Stores the language and restarts the application.
    static void reload(const std::string& languageType);

private:
    using Table = std::map<std::string, std::string, std::less<>>;

    static std::string find(std::string_view table, std::string_view key);
    static ItemTextInfo findInfo(std::string_view table, int id);

    std::map<std::string_view, Table> _dataList;
    std::string _folder = "en";
};
