#include "engine/Audio.h"

#include <thread>

#include "engine/Files.h"
#include "engine/Modules.h"
#include "tests/support/StageTest.h"

namespace {

class AudioTest : public StageTest {
protected:
    AudioTest() {
        Files::addSearchPath(Files::writableFolder(), true);
        writeSilence("short.ogg", 80);
        writeSilence("long.ogg", 480000);
        Files::write("broken.ogg", "OggS and then nothing that a decoder could use");
    }

    // The decoder goes by a file's content, so a WAV of 8000 samples a second serves.
    static void writeSilence(const std::string& name, uint32_t samples) {
        const auto word = [](uint32_t value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
        Files::write(name, "RIFF" + word(36 + samples) + "WAVEfmt " + word(16) + word(0x10001) + word(8000) +
                               word(8000) + word(0x80001) + "data" + word(samples) + std::string(samples, '\x80'));
    }

    // The device and the decoder run on real time.
    void await(const std::function<bool()>& condition) {
        for (; !condition(); frames()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }

    bool preload(std::string_view path) {
        std::optional<bool> result;
        Audio::preload(path, [&](bool loaded) { result = loaded; });
        EXPECT_FALSE(result);
        await([&] { return result.has_value(); });
        return *result;
    }
};

TEST_F(AudioTest, WorksWithoutADevice) {
    const SoundHandle steps = Audio::playEffect("music/run.v2.wav", true);
    const SoundHandle wind = Audio::playEffect("music/wind", true);
    Audio::playMusic("music/first.mp3");
    Audio::playMusic("music/second.mp3");
    Audio::stopEffect(steps);
    Audio::stopEffect({});
    EXPECT_FALSE(Audio::isPlaying(steps));
    EXPECT_TRUE(Audio::isPlaying(wind));
    Audio::stopAllEffects();
    EXPECT_FALSE(Audio::isPlaying(wind));
    EXPECT_EQ(Audio::currentMusic(), "music/second.ogg");
    EXPECT_EQ(Audio::history().front().file, "music/run.ogg");
    EXPECT_TRUE(preload("short.wav"));
    EXPECT_FALSE(preload("none.wav"));

    Audio::preload("short.wav", [](bool) { ADD_FAILURE() << "belongs to the former start"; });
    Modules::reset();
    frames(2);
}

TEST_F(AudioTest, AStaleHandleLeavesTheNextSoundOfItsChannelAlone) {
    ASSERT_TRUE(Audio::openDevice());
    ASSERT_TRUE(preload("long.wav"));
    const SoundHandle first = Audio::playEffect("short.wav");
    EXPECT_TRUE(Audio::isPlaying(first));
    await([&] { return !Audio::isPlaying(first); });

    const SoundHandle second = Audio::playEffect("long.wav", true);
    Audio::stopEffect(first);
    Audio::unload("long.wav");
    Audio::stopSecondEngine();
    EXPECT_TRUE(Audio::isPlaying(second));
}

TEST_F(AudioTest, ACrowdOfSoundsDoesNotCutALoop) {
    ASSERT_TRUE(Audio::openDevice());
    const SoundHandle stopped = Audio::playEffect("long.wav", true);
    const SoundHandle loop = Audio::playEffect("long.wav", true);
    Audio::stopEffect(stopped);
    ASSERT_TRUE(preload("long.wav"));
    SoundHandle last;
    for (int i = 0; i < 200; ++i) last = Audio::playEffect("long.wav");
    EXPECT_FALSE(Audio::isPlaying(stopped));
    EXPECT_TRUE(Audio::isPlaying(loop));
    EXPECT_TRUE(Audio::isPlaying(last));

    Audio::pauseAll();
    EXPECT_FALSE(Audio::isPlaying(Audio::playEffect("long.wav")));
    Audio::resumeAll();
    EXPECT_TRUE(Audio::isPlaying(loop));
}

TEST_F(AudioTest, BrokenFilesAreLoggedOnce) {
    ASSERT_TRUE(Audio::openDevice());
    const SoundHandle sound = Audio::playEffect("broken.wav", true);
    EXPECT_FALSE(preload("broken.wav"));
    EXPECT_FALSE(Audio::isPlaying(sound));
    Audio::playEffect("broken.wav");
    Audio::playMusic("broken.mp3");
    Audio::playMusic("none.mp3");
    Audio::playMusic("long.mp3");
    EXPECT_EQ(loggedErrors().size(), 2u);
}

} // namespace
