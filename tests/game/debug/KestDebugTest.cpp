#include "game/debug/KestDebug.h"

#include "engine/Files.h"
#include "tests/support/StageTest.h"

namespace {

class KestDebugTest : public StageTest {
protected:
    static std::string written(const std::string& name) {
        return Files::read(Files::writableFolder() + name).value_or("nothing");
    }
};

TEST_F(KestDebugTest, ADumpHoldsWhatHasAValueAndNothingElse) {
    const std::pair<Json, std::string> cases[] = {
        {Json::array({1, nullptr, 3}), "[1,3]"},
        {Json::array(), "{}"},
        {Json::object({{"a", "b"}, {"gone", nullptr}, {"n", 7}}), R"({"a":"b","n":7})"},
        {Json::object({{"list", Json::array({Json::object({{"ok", true}})})}}), R"({"list":[{"ok":true}]})"},
        {Json::array({100.0, 0.5, 1.0 / 3, 1e15, int64_t{1} << 53, 99'999'999'999'999}),
         "[100,0.5,0.33333333333333,1e+15,9.007199254741e+15,99999999999999]"},
        {Json::array({"\"\\\n"}), R"(["\"\\\n"])"},
    };
    for (const auto& [table, text] : cases) EXPECT_EQ(KestDebug::Table2json(table), text);
}

TEST_F(KestDebugTest, ADumpReplacesTheFormerOneAndIsReadBackByItsPath) {
    const Json record = Json::object({{"name", "Ann\t\"A\""}, {"levels", Json::array({1, 2})}, {"on", false}});
    EXPECT_TRUE(KestDebug::WriteTabelToFile(Json::object({{"long", std::string(500, 'x')}}), "dump"));
    EXPECT_TRUE(KestDebug::WriteTabelToFile(record, "dump"));
    EXPECT_EQ(KestDebug::ReadData(Files::writableFolder() + "dump.json"), record);
}

TEST_F(KestDebugTest, WhatCantBeWrittenOrReadIsAnswered) {
    EXPECT_FALSE(KestDebug::WriteTabelToFile(7, "number"));
    EXPECT_FALSE(KestDebug::WriteTabelToFile(Json::object(), "absent/dump"));
    EXPECT_FALSE(Files::folderExists("absent"));
    EXPECT_EQ(written("number.json"), "nothing");

    EXPECT_FALSE(KestDebug::ReadData("debug/Absent.json"));
    EXPECT_TRUE(logged("KestDebug.ReadData() fail! (debug/Absent.json)"));
    Files::write("broken.json", "{");
    EXPECT_FALSE(KestDebug::ReadData(Files::writableFolder() + "broken.json"));
    EXPECT_FALSE(logged("broken.json"));
}

} // namespace
