// Checks the packaged texts against the keys that the code and the data tables use.
#include <filesystem>
#include <regex>

#include "app/i18n/i18n.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "game/tables/GameData.h"
#include "tests/support/Checkout.h"
#include "tests/support/StageTest.h"

namespace {

using TextTablesTest = StageTest;

// The calls whose text arguments are looked up.
constexpr std::string_view Lookups[] = {"i18n::text(",     "Toast::show(",    "G_ToastShow(", "setStringByKey(",
                                        "LocalText(",      "Dialog::Create(", "AddBg(",       "AddText(",
                                        "AddAgreeButton(", "AddBackButton(",  "LabelButton(", ".text = "};

// The literals from `start` to the end of that call or initializer, without those inside further brackets.
std::vector<std::string> literalsOf(const std::string& source, size_t start, bool endsAtComma) {
    std::vector<std::string> literals;
    int depth = 0;
    for (size_t at = start; at < source.size() && depth >= 0 && source[at] != ';'; ++at) {
        const char c = source[at];
        if (c == ',' && depth == 0 && endsAtComma) break;
        depth += (c == '(' || c == '{' || c == '[') - (c == ')' || c == '}' || c == ']');
        if (c != '"') continue;
        const size_t end = source.find('"', at + 1);
        if (end == std::string::npos) break;
        const std::string around = source.substr(at - 2, 2) + source.substr(end + 1, 2);
        const bool isWhole = around.find('+') == std::string::npos && source.compare(at - 3, 2, "==") != 0;
        if (depth == 0 && isWhole) literals.push_back(source.substr(at + 1, end - at - 1));
        at = end;
    }
    return literals;
}

// The keys in a source text. A capitalized word or a sentence is taken for a ready text.
std::set<std::string> keysIn(const std::string& source) {
    static const std::regex Key(R"(([a-z]\w+|[A-Z0-9]\w*(?:_|[a-z][A-Z])\w+)(\|.*)?)");
    std::set<std::string> keys;
    for (const std::string_view call : Lookups) {
        for (size_t at = source.find(call); at != std::string::npos; at = source.find(call, at + 1)) {
            for (const std::string& literal : literalsOf(source, at + call.size(), call.front() == '.')) {
                if (std::smatch match; std::regex_match(literal, match, Key)) keys.insert(match[1]);
            }
        }
    }
    return keys;
}

TEST_F(TextTablesTest, EveryKeyInTheCodeHasAText) {
    ASSERT_EQ(
        keysIn(
            R"(Toast::show(ok ? "aKey|3" : "NotEnough"); f({.text = "b_key", .font = "white"}, "other"); i18n::text("week_day_" + n); AddText("Ready text");)"),
        (std::set<std::string>{"aKey", "NotEnough", "b_key"}));

    const Json texts = Json::readFile("i18n/en/local.json").value()["text"];
    size_t found = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(checkoutFolder() + "src")) {
        if (entry.path().extension() != ".cpp") continue;
        for (const std::string& key : keysIn(Files::read(entry.path().string()).value())) {
            ++found;
            EXPECT_NE(texts[key].asString(), "") << entry.path() << " uses \"" << key << "\"; see tools/add-text";
        }
    }
    EXPECT_GT(found, 0u);
}

TEST_F(TextTablesTest, EveryRowOfTheDataTablesHasItsName) {
    struct Case {
        const char* table;
        const char* field;
        std::string (*name)(int);
    };
    const Case cases[] = {
        {"grow", "id", [](int id) { return i18n::GrowUp(id).name; }},
        {"equip/list", "nameId", i18n::getEquip},
        {"powerTypes", "type", i18n::getPropType},
        {"pveCamp", "weaponId", [](int id) { return i18n::GunInfo(id).name; }},
        {"pveCamp", "weaponId", i18n::getRoleName},
        {"pveCamp", "skillId", [](int id) { return i18n::SkillInfo(id).name; }},
        {"pvpHero", "goodsId", i18n::getRoleName},
        {"pvpFlag", "goodsId", i18n::getFlagName},
        {"pvpParachute", "goodsId", i18n::getParachuteName},
        {"pvpProp", "goodsId", i18n::getBattleItemName},
        {"map_items", "id", i18n::getBattleItemName},
        {"mapShowGroups", "raids", [](int id) { return i18n::getLevelInfo(id - 6001000).name; }},
    };
    for (const auto& [table, field, name] : cases) {
        const Json rows = G_Utility::ReadData(table).value();
        EXPECT_FALSE(rows.items().empty()) << table;
        for (const Json& row : rows.items())
            EXPECT_NE(name(row[field].asInt()), "") << table << " " << row[field].asInt();
    }
    EXPECT_TRUE(loggedErrors().empty());
}

} // namespace
