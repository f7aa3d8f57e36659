#include <SDL_image.h>

#include "engine/Modules.h"
#include "engine/NineSlice.h"
#include "engine/Particles.h"
#include "engine/Random.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/text/BitmapLabel.h"
#include "engine/tilemap/TileMap.h"
#include "tests/engine/ArtSamples.h"

namespace {

class DamagedArtTest : public ArtSamplesTest {
protected:
    // Cuts the text off, drops a piece, or replaces a number with a nasty one.
    static std::string damage(std::string text) {
        constexpr std::string_view Nasty[] = {"-1",         "0",          "1e38",  "-1e38", "nan",
                                              "4294967295", "2147483647", "\"x\"", "[]",    "1e-40"};
        const size_t at = Random::between(0, static_cast<int>(text.size()) - 1);
        const size_t digit = text.find_first_of("0123456789", at);
        const int way = Random::between(0, 5);
        if (way == 0) return text.substr(0, at);
        if (way == 1 || digit == std::string::npos) return text.erase(at, Random::between(1, 12));
        return text.replace(digit, text.find_first_not_of("0123456789.", digit) - digit,
                            Nasty[Random::between(0, std::size(Nasty) - 1)]);
    }

    static std::string jpeg(int width, int height) {
        const std::string path = Files::writableFolder() + "picture.jpg";
        SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24);
        EXPECT_EQ(IMG_SaveJPG(surface, path.c_str(), 90), 0);
        SDL_FreeSurface(surface);
        return *Files::read(path);
    }

    void tryDamaged(const std::string& file, std::string_view intact, const std::function<void()>& use) {
        Random::seed(1);
        for (int round = 0; round < 100; ++round) {
            Files::write(file, damage(std::string(intact)));
            Modules::reset();
            Pictures::removeUnused();
            use();
            frames(5);
            Director::draw();
            scene().removeAllChildren();
        }
        Files::write(file, intact);
    }
};

TEST_F(DamagedArtTest, Skeletons) {
    const auto use = [&] {
        const auto figure = show(Skeleton::create("art/figure"));
        for (int track = 0; const char* name : {"swing", "lift", "blink"}) figure->play(name, true, track++);
        figure->setTimeScale(5);
    };
    tryDamaged("art/figure.json", ArtSamples::SkeletonJson, use);
    EXPECT_TRUE(logged("art/figure is not JSON"));
    tryDamaged("art/figure.atlas", ArtSamples::Atlas, use);
    EXPECT_TRUE(logged("art/figure has a bad region"));
}

TEST_F(DamagedArtTest, TileMaps) {
    const auto use = [&] { show(TileMap::create("maps/room.tmx")); };
    tryDamaged("maps/room.tmx", ArtSamples::Map, use);
    EXPECT_TRUE(logged("maps/room.tmx has a layer"));
    tryDamaged("art/tiles.tsx", ArtSamples::Tileset, use);
    EXPECT_TRUE(logged("maps/room.tmx has a bad tileset"));
}

TEST_F(DamagedArtTest, Particles) {
    tryDamaged("art/trail.plist", ArtSamples::Emitter, [&] { show(Particles::create("art/trail.plist"))->start(); });
    EXPECT_TRUE(logged("art/trail.plist"));
}

TEST_F(DamagedArtTest, Sheets) {
    int shown = 0;
    tryDamaged("art/colours.plist", ArtSamples::Sheet, [&] {
        Pictures::removeSheet("art/colours");
        shown += Pictures::loadSheet("art/colours");
        show(Sprite::create("#red.png"));
        show(NineSlice::create("#all.png", {100, 100}));
    });
    EXPECT_GT(shown, 0);
    EXPECT_TRUE(logged("art/colours.plist is missing or broken"));
    EXPECT_TRUE(logged("lies outside the picture"));
}

TEST_F(DamagedArtTest, BitmapFonts) {
    tryDamaged("art/digits.fnt", ArtSamples::BitmapFont, [&] {
        show(BitmapLabel::create({.text = "12 21", .font = "art/digits.fnt", .maxWidth = 30}), {Vec2{100, 100}});
    });
    EXPECT_TRUE(logged("art/digits.fnt is broken"));
}

TEST_F(DamagedArtTest, APictureWithAnyByteWrongOrCutOffAnywhereIsRefusedOrWhole) {
    const std::string intact = *Files::read("art/colours.png");
    EXPECT_FALSE(Image::decode(intact, 1));
    for (size_t at = 0; at < intact.size(); ++at) {
        EXPECT_FALSE(Image::decode(intact.substr(0, at))) << at;
        for (const char flipped : {'\x01', '\x10', '\xff'}) {
            std::string bytes = intact;
            bytes[at] ^= flipped;
            if (const auto image = Image::decode(bytes)) {
                EXPECT_EQ(image->pixels.size(), static_cast<size_t>(image->width * image->height)) << at;
            }
        }
    }
}

TEST_F(DamagedArtTest, APngTellsItsSizeFirst) {
    std::string bytes = *Files::read("art/colours.png");
    ASSERT_TRUE(Image::decode(bytes));
    // A chunk without meaning stands where the size belongs, and claims a small one.
    bytes.insert(8, std::string("\0\0\0\x0dspAc\0\0\0\x01\0\0\0\x01\x08\x06\0\0\0\x33\x33\x33\x33", 25));
    EXPECT_FALSE(Image::decode(bytes, 1));
    EXPECT_FALSE(Image::decode(bytes));
}

TEST_F(DamagedArtTest, NotesInAPngAreNotRead) {
    const std::string intact = *Files::read("art/colours.png");
    // A note so large that the decoder itself would give up.
    const std::string note = std::string("\0\x80\0\0zTXt", 8) + std::string((8 << 20) + 4, 'x');
    const auto image = Image::decode(std::string(intact).insert(33, note));
    ASSERT_TRUE(image);
    EXPECT_EQ(image->pixels, Image::decode(intact)->pixels);
}

TEST_F(DamagedArtTest, AJpegCannotHideItsSize) {
    std::string bytes = jpeg(300, 8);
    EXPECT_TRUE(Image::decode(bytes, 300));
    EXPECT_FALSE(Image::decode(bytes, 299));

    // Decoders skip a filling byte. A reader that takes it for a marker would find only the small frame far behind.
    bytes.insert(2, "\xff");
    bytes.resize(4 + 0xe000, '\0');
    bytes += std::string("\xff\xc0\0\x11\x08\0\x08\0\x08\x03", 10);
    EXPECT_FALSE(Image::decode(bytes, 299));
}

TEST_F(DamagedArtTest, AJpegInThousandsOfPassesIsRefused) {
    const std::string whole = jpeg(8, 8);
    const auto inPasses = [&](int count) {
        std::string bytes = whole.substr(0, whole.find("\xff\xda"));
        for (int pass = 0; pass < count; ++pass)
            bytes += std::string("\xff\xda\0\x08\x01", 5) + char(1 + pass % 3) + std::string("\0\0\x3f\0", 4);
        return bytes + "\xff\xd9";
    };
    EXPECT_TRUE(Image::decode(inPasses(30)));
    EXPECT_FALSE(Image::decode(inPasses(40000)));
}
} // namespace
