#include "game/ui/PropsIconCache.h"

#include "engine/Files.h"
#include "engine/Sprite.h"
#include "tests/support/StageTest.h"

namespace {
class PropsIconCacheTest : public StageTest {
protected:
    PropsIconCacheTest() {
        Files::createFolder("props");
        Files::addSearchPath(_sandbox.folder(), true);
        for (const int id : {901, 902}) Image::filled(id - 890, 8, Colors::Red).savePng(_sandbox.folder() + path(id));
    }

    static std::string path(int id) { return "props/item_icon_" + std::to_string(id) + ".png"; }
    static bool isLoaded(int id) { return Pictures::textureHolders(path(id)) > 0; }
};

TEST_F(PropsIconCacheTest, FreesItsOwnIconsOnceNothingShowsThem) {
    Sprite::create(path(902));
    PropsIconCache::GetItem(902);
    auto icon = PropsIconCache::GetItem(901);
    PropsIconCache::CleanUnusedTextures();
    EXPECT_TRUE(isLoaded(901));
    icon.reset();
    PropsIconCache::CleanUnusedTextures();
    EXPECT_FALSE(isLoaded(901));
    EXPECT_TRUE(isLoaded(902));
}

TEST_F(PropsIconCacheTest, WhatIsStillShownAtAReloadGoesWithItsIcon) {
    auto icon = PropsIconCache::GetItem(901);
    PropsIconCache::Reload();
    EXPECT_TRUE(isLoaded(901));
    icon.reset();
    EXPECT_FALSE(isLoaded(901));
}

TEST_F(PropsIconCacheTest, ASpriteTakesTheIconsSizeOrAStandIn) {
    auto icon = PropsIconCache::GetItem(902);
    PropsIconCache::SetItemTexture(*icon, 901);
    EXPECT_EQ(icon->size(), (Size{11, 8}));
    EXPECT_TRUE(PropsIconCache::GetFlag(-1)->frame()->standIn);
}
} // namespace
