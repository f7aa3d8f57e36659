#include "engine/Files.h"

#include <filesystem>

#include "tests/support/StageTest.h"

using FilesTest = StageTest;

TEST_F(FilesTest, TheFirstSearchFolderThatHoldsANameWins) {
    Files::write("old/a.txt", "old a");
    Files::write("old/b.txt", "old b");
    Files::write("new/a.txt", "new a");
    Files::createFolder("new/b.txt");
    Files::addSearchPath(Files::writableFolder() + "new");
    Files::addSearchPath(Files::writableFolder() + "old", true);
    EXPECT_EQ(Files::read("a.txt"), "old a");

    Files::addSearchPath(Files::writableFolder() + "new/", true);
    EXPECT_EQ(Files::read("a.txt"), "new a");
    EXPECT_EQ(Files::read("b.txt"), "old b");
    EXPECT_FALSE(Files::read("c.txt"));
    EXPECT_TRUE(Files::exists("res/i18n/en/local.json"));
    EXPECT_TRUE(Files::exists("i18n/en/local.json"));
}

TEST_F(FilesTest, WritingReplacesTheWholeFileForItsOwnerAlone) {
    const std::string bytes("a\0\xFF\r\n", 5);
    const std::string path = Files::writableFolder() + "deep/er/file";
    ASSERT_TRUE(Files::write("deep/er/file", "something longer"));
    ASSERT_TRUE(Files::write(path, bytes));
    EXPECT_EQ(Files::read(path), bytes);
    EXPECT_EQ(Files::list("deep/er"), std::vector<std::string>{"file"});
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(path).permissions(), perms::owner_read | perms::owner_write);

    EXPECT_FALSE(Files::write("deep/er", "a folder is in the way"));
    EXPECT_TRUE(logged("cannot write"));
    EXPECT_EQ(Files::list("deep"), std::vector<std::string>{"er"});

    EXPECT_FALSE(Files::remove(""));
    EXPECT_TRUE(Files::remove("deep"));
    EXPECT_FALSE(Files::exists(path));
}

TEST_F(FilesTest, WhatCantBeReadIsAnObstacle) {
    Files::write("deep/file", "");
    EXPECT_EQ(Files::obstacle(), "");
    const std::string name = Files::writableFolder() + "deep/loop";
    std::filesystem::create_symlink(name, name);
    EXPECT_TRUE(Files::obstacle().starts_with(name));
}

TEST_F(FilesTest, NamesThatLeaveTheirFolderAreKnown) {
    for (const char* name : {"a", "a/b.png", "a..b/..c"}) EXPECT_TRUE(Files::staysInside(name)) << name;
    for (const char* name : {"", "/a", "..", "../a", "a/../../b", "a//b", "./a", "a/", "a\\b", "a\nb"}) {
        EXPECT_FALSE(Files::staysInside(name)) << name;
    }
}
