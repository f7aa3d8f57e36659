#include "engine/AssetUpdater.h"

#include <sodium.h>

#include "engine/Digest.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "tests/support/FakeWeb.h"
#include "tests/support/StageTest.h"

namespace {

using Code = AssetUpdater::EventCode;
using Contents = std::map<std::string, std::string>;

std::string manifestOf(const std::string& version, const Contents& files) {
    Json assets = Json::object();
    for (const auto& [name, bytes] : files) {
        assets.set(name, Json::object({{"sha256", Digest::sha256(bytes)}, {"size", bytes.size()}}));
    }
    return Json::object({{"version", version}, {"assets", assets}}).dump();
}

class AssetUpdaterTest : public StageTest {
protected:
    AssetUpdaterTest() {
        EXPECT_GE(sodium_init(), 0);
        crypto_sign_keypair(_publicKey, _secretKey);
        _web.install();
        Files::write("packaged.manifest", manifestOf("1.9", {{"res/same.json", "same"}, {"res/a.json", "a0"}}));
    }

    static std::string hex(std::span<const unsigned char> bytes) {
        return Digest::toHex(std::string(bytes.begin(), bytes.end()));
    }

    void serveManifest(const std::string& text, const std::string& signedText) {
        unsigned char signature[crypto_sign_BYTES];
        crypto_sign_detached(signature, nullptr, reinterpret_cast<const unsigned char*>(signedText.data()),
                             signedText.size(), _secretKey);
        _web.serve("/up/manifest", Json::object({{"manifest", text}, {"signature", hex(signature)}}).dump());
    }

    void publish(const std::string& version, const Contents& files) {
        serveManifest(manifestOf(version, files), manifestOf(version, files));
        for (const auto& [name, bytes] : files) _web.serve("https://files.test/up/" + name, bytes);
    }

    // Returns the code of the last event.
    Code update() {
        _events.clear();
        _updater.emplace(AssetUpdater::Params{Files::writableFolder() + "packaged.manifest", "new_version",
                                              "https://files.test/up/manifest?v=/1", hex(_publicKey)},
                         [this](const AssetUpdater::Event& event) {
                             _events.push_back(event);
                             if (event.code == _destroyAt) _updater.reset();
                         });
        _updater->update();
        frames(10);
        return _events.at(_events.size() - 1).code;
    }

    static std::optional<std::string> installed(const std::string& name) {
        return Files::read(Files::writableFolder() + "new_version/" + name);
    }

    unsigned char _publicKey[crypto_sign_PUBLICKEYBYTES];
    unsigned char _secretKey[crypto_sign_SECRETKEYBYTES];
    FakeWeb _web;
    std::optional<AssetUpdater> _updater;
    std::vector<AssetUpdater::Event> _events;
    std::optional<Code> _destroyAt;
};

TEST_F(AssetUpdaterTest, FetchesOnlyWhatItLacks) {
    publish("1.10", {{"res/same.json", "same"}, {"res/a.json", "a1"}, {"res/b.png", "b1"}});
    ASSERT_EQ(update(), Code::UpdateFinished);
    ASSERT_EQ(_events.size(), 4u);
    EXPECT_EQ(_events[0].code, Code::NewVersionFound);
    EXPECT_EQ(_events[1].percent, 50);
    EXPECT_EQ(installed("res/a.json"), "a1");
    EXPECT_EQ(_web.count("same.json"), 0);
    EXPECT_EQ(update(), Code::AlreadyUpToDate);
    EXPECT_EQ(_updater->version(), "1.10");

    publish("2", {{"res/a.json", "a0"}, {"res/b.png", "b1"}, {"res/c.ogg", "c2"}});
    ASSERT_EQ(update(), Code::UpdateFinished);
    EXPECT_FALSE(installed("res/a.json")) << "the packaged file is right again";
    EXPECT_EQ(installed("res/b.png"), "b1");
    EXPECT_EQ(_web.count("b.png"), 1);
    EXPECT_EQ(Files::list(""), (std::vector<std::string>{"new_version", "packaged.manifest"}));

    publish("1.10", {{"res/a.json", "a1"}});
    EXPECT_EQ(update(), Code::AlreadyUpToDate) << "an old signed manifest can't be played again";
}

TEST_F(AssetUpdaterTest, AForgedFileChangesNothingUntilItIsFetchedAgain) {
    publish("2", {{"res/a.json", "a2"}});
    ASSERT_EQ(update(), Code::UpdateFinished);
    publish("3", {{"res/a.json", "a3"}, {"res/b.png", "b3"}});
    _web.serve("b.png", "xx");
    ASSERT_EQ(update(), Code::UpdateFailed);
    EXPECT_EQ(installed("res/a.json"), "a2");
    EXPECT_EQ(_updater->version(), "2");

    _web.serve("b.png", "b3");
    _updater->downloadFailedAssets();
    wait(2);
    EXPECT_EQ(_events.back().code, Code::UpdateFinished);
    EXPECT_EQ(installed("res/a.json"), "a3");
    EXPECT_EQ(installed("res/b.png"), "b3");
    EXPECT_EQ(_web.count("a.json"), 2);
}

TEST_F(AssetUpdaterTest, AnUpdateGoesOnWhereTheLastOneBrokeOff) {
    publish("2", {{"res/a.json", "a2"}, {"res/b.png", "b2"}, {"res/deep/old.ogg", "o2"}});
    _web.serve("b.png", "xx");
    ASSERT_EQ(update(), Code::UpdateFailed);
    publish("3", {{"res/a.json", "a2"}, {"res/b.png", "b3"}});
    ASSERT_EQ(update(), Code::UpdateFinished);
    EXPECT_EQ(_web.count("a.json"), 1);
    EXPECT_EQ(installed("res/a.json"), "a2");
    EXPECT_EQ(installed("res/b.png"), "b3");
    EXPECT_FALSE(installed("res/deep/old.ogg"));
}

TEST_F(AssetUpdaterTest, ADamagedFileGivesWayToThePackagedOneUntilItIsFetchedAgain) {
    const auto startAnew = [] {
        AssetUpdater::dropUnusable(Files::writableFolder() + "packaged.manifest", "new_version");
    };
    publish("2", {{"res/a.json", "a2"}, {"res/b.png", "b2"}});
    ASSERT_EQ(update(), Code::UpdateFinished);
    Files::write("new_version/res/a.json", "a");
    startAnew();
    EXPECT_FALSE(installed("res/a.json"));
    EXPECT_EQ(installed("res/b.png"), "b2");
    ASSERT_EQ(update(), Code::UpdateFinished);
    EXPECT_EQ(installed("res/a.json"), "a2");
    EXPECT_EQ(_web.count("b.png"), 1);

    Files::write("new_version/project.manifest", "{");
    startAnew();
    EXPECT_FALSE(installed("res/a.json"));
}

TEST_F(AssetUpdaterTest, BadManifestsAreRefused) {
    EXPECT_EQ(update(), Code::ManifestDownloadFailed);
    serveManifest(manifestOf("3", {}), manifestOf("2", {}));
    EXPECT_EQ(update(), Code::ManifestParseFailed);
    for (const char* name : {"../escape.json", "/tmp/a.json", "res/../../a.json", "src/main.sh", "lib.so"}) {
        publish("2", {{name, "x"}});
        EXPECT_EQ(update(), Code::ManifestParseFailed) << name;
    }
    publish("2.x", {});
    EXPECT_EQ(update(), Code::ManifestParseFailed);
    EXPECT_EQ(Files::list(""), std::vector<std::string>{"packaged.manifest"});
    Files::remove("packaged.manifest");
    EXPECT_EQ(update(), Code::NoLocalManifest);
}

TEST_F(AssetUpdaterTest, ANewerPackageDropsTheOlderDownload) {
    publish("2", {{"res/a.json", "a2"}});
    ASSERT_EQ(update(), Code::UpdateFinished);
    Files::write("packaged.manifest", manifestOf("3", {}));
    EXPECT_EQ(update(), Code::AlreadyUpToDate);
    EXPECT_FALSE(installed("res/a.json"));
}

TEST_F(AssetUpdaterTest, TheListenerMayDestroyTheUpdater) {
    publish("2", {{"res/a.json", "a2"}, {"res/b.png", "b2"}});
    for (const Code code : {Code::NewVersionFound, Code::Progress}) {
        _destroyAt = code;
        EXPECT_EQ(update(), code);
        EXPECT_FALSE(Files::folderExists("new_version"));
    }
}

} // namespace
