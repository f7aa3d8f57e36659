#include "engine/Json.h"

#include <gtest/gtest.h>

#include <cmath>

TEST(JsonTest, StringsComeBackByteForByte) {
    std::string bytes = "中文 \xF4\x8F\xBE\x80";
    for (int byte = 0; byte < 256; ++byte) bytes += static_cast<char>(byte);
    const std::string inner = Json::object({{bytes, bytes}}).dump();
    const Json outer = Json::parse(Json::object({{"s", inner}}).dump(2)).value();
    EXPECT_EQ(Json::parse(outer["s"].asString()).value()[bytes].asString(), bytes);
    EXPECT_EQ(Json::parse(R"("\u4e2d\ud83d\ude00\/")")->asString(), "中😀/");
}

TEST(JsonTest, WhatIsMissingOrOfTheWrongTypeGivesTheDefault) {
    const Json json = Json::parse(
                          "\xEF\xBB\xBF"
                          R"({"n": 1, "n": 2.9, "id": 9007199254740993, "huge": 1e300,
                                                   "text": " 12 ", "list": [0, false, null]})")
                          .value();
    EXPECT_EQ(json["n"].asInt(), 2);
    EXPECT_EQ(json["id"].asLong(), 9007199254740993);
    EXPECT_EQ(json["id"].asInt(-1), -1);
    EXPECT_FALSE(json["huge"].optLong());
    EXPECT_FALSE(json["huge"].optFloat());
    EXPECT_EQ(json["text"].asInt(7), 7);
    EXPECT_EQ(json["text"].toNumber(), 12);
    EXPECT_FALSE(Json("12px").toNumber());
    EXPECT_EQ(json["none"]["deeper"][3].asString("default"), "default");
    EXPECT_TRUE(json["n"].items().empty());
    EXPECT_TRUE(json["list"][0].isTruthy());
    EXPECT_FALSE(json["list"][1].isTruthy());
    EXPECT_FALSE(json["list"][2].isTruthy());
}

TEST(JsonTest, BrokenTextIsAResult) {
    const std::string broken[] = {"",       "{",
                                  "[1,]",   "{\"a\" 1}",
                                  "\"open", "1 2",
                                  "\xFF",   std::string("{}\0x", 4),
                                  "1e999",  std::string(100000, '[') + std::string(100000, ']')};
    for (const std::string& text : broken) EXPECT_FALSE(Json::parse(text)) << text.substr(0, 20);
}

TEST(JsonTest, WritesInTheOrderGiven) {
    Json json = Json::object({{"b", 0.1f}, {"a", Json::array({1, true, NAN})}, {"gone", 1}});
    json.set("c", Json().push("x")).set("b", -2.5).erase("gone");
    EXPECT_EQ(json.dump(), R"({"b":-2.5,"a":[1,true,null],"c":["x"]})");
    EXPECT_EQ(Json(0.1f).dump(), "0.1");
    json = json["c"];
    EXPECT_EQ(json.dump(1), "[\n \"x\"\n]");
    EXPECT_TRUE(Json::parse(R"({"a": 1, "b": [2]})") == Json::parse(R"({"b": [2.0], "a": 1})"));
    EXPECT_FALSE(Json::parse(R"({"a": null})") == Json::parse(R"({"b": null})"));
}
