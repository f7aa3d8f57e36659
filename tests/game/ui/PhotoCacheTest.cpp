#include "game/ui/photo/PhotoCache.h"

#include "Settings.h"
#include "engine/Files.h"
#include "engine/Texture.h"
#include "tests/support/FakeWeb.h"
#include "tests/support/StageTest.h"

namespace {
class PhotoCacheTest : public StageTest {
protected:
    PhotoCacheTest() {
        _web.install();
        Settings::current().photoHosts = "photos.test,heads.test";
    }
    ~PhotoCacheTest() override { Settings::current() = Settings::defaults(); }

    static std::string png(int width, int height) {
        const std::string path = Files::writableFolder() + "photo.png";
        Image::filled(width, height, Colors::Red).savePng(path);
        return *Files::read(path);
    }
    // In pixels; nothing while the default head shows.
    std::optional<Size> shownOf(const std::string& url) {
        const auto head = show(G_PhotoCache::CreateHead(url));
        frames(5);
        if (head->frame() == Pictures::get("#pb_photos_default.png")) return std::nullopt;
        return head->frame()->texture->size();
    }

    FakeWeb _web;
};

TEST_F(PhotoCacheTest, AStrangersPictureIsOnlyTakenFromKnownHostsAndKeptSmall) {
    _web.serve("", png(1024, 512));
    _web.serve("wide", png(1025, 8));
    _web.serve("page", "<html>");
    const std::pair<const char*, bool> cases[] = {{"https://photos.test/1.png", true},
                                                  {"https://heads.test/2", true},
                                                  {"https://photos.test/wide.png", false},
                                                  {"https://photos.test/page", false},
                                                  {"http://photos.test/3.png", false},
                                                  {"https://photos.test@evil.test/4.png", false},
                                                  {"https://evil.test/photos.test/5.png", false},
                                                  {"https://192.168.0.1/6.png", false},
                                                  {"file:///etc/passwd", false}};
    for (const auto& [url, isTaken] : cases) {
        const auto size = shownOf(url);
        ASSERT_EQ(size.has_value(), isTaken) << url;
        if (size) {
            EXPECT_EQ(*size, (Size{192, 96}));
        }
    }
    EXPECT_EQ(_web.requests().size(), 4u);
    for (const HttpRequest& request : _web.requests()) {
        EXPECT_FALSE(request.followsRedirects);
        EXPECT_EQ(request.maxBytes, 512u << 10);
    }
}

TEST_F(PhotoCacheTest, AllHeadsOfOneAddressShareOneRequestAndTheLastPhotoCounts) {
    _web.serve("", png(8, 8));
    const std::string url = "https://photos.test/1.png";
    _web.stall(url);
    const auto first = show(G_PhotoCache::CreateHead(url));
    const auto changed = show(G_PhotoCache::CreateHead(url));
    show(G_PhotoCache::CreateHead(url))->removeFromParent();
    changed->SetUrl("");
    _web.serve(url, png(8, 8));
    _web.release();
    frames(5);
    EXPECT_EQ(_web.count(url), 1);
    EXPECT_EQ(first->frame()->texture->size(), (Size{8, 8}));
    EXPECT_EQ(changed->frame(), Pictures::get("#pb_photos_default.png"));
    EXPECT_TRUE(shownOf(url));
    EXPECT_EQ(_web.count(url), 1);
}
} // namespace
