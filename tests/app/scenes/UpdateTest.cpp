#include <sodium.h>

#include "Settings.h"
#include "app/scenes/LoadScene.h"
#include "app/scenes/LoginScene.h"
#include "engine/Digest.h"
#include "engine/Files.h"
#include "engine/Platform.h"
#include "framework/GameState.h"
#include "game/ClientConfig.h"
#include "tests/support/Checkout.h"
#include "tests/support/ClientTest.h"
#include "varogame/LocalText.h"

namespace {
constexpr const char* ManifestUrl = "https://update.test/project.manifest";

// A phone with the full package, which is the only kind that updates.
class UpdateTest : public ClientTest {
protected:
    UpdateTest() {
        unsigned char publicKey[crypto_sign_PUBLICKEYBYTES];
        const unsigned char seed[crypto_sign_SEEDBYTES] = {1};
        crypto_sign_seed_keypair(publicKey, _secretKey, seed);
        Settings::current().updatePublicKey = hex(publicKey);
        Settings::current().updateUrl = ManifestUrl;
        Settings::current().server = "prod";
        Platform::pretend(Platform::Kind::Android);
    }

    void startFullPackage(const char* publishedVersion = "3.0.5") {
        startApp(configuration().set("version", publishedVersion).set("needCheckUpdate", true));
        G_ClientConfig::values().BaseAPK = false;
    }

    // Each file holds its own name.
    void publish(const char* version, const Names& files) {
        Json assets = Json::object();
        for (const std::string& file : files) {
            assets.set(file, Json::object({{"sha256", Digest::sha256(file)}, {"size", file.size()}}));
            web().serve(file, file);
        }
        const std::string manifest = Json::object({{"version", version}, {"assets", assets}}).dump();
        unsigned char signature[crypto_sign_BYTES];
        crypto_sign_detached(signature, nullptr, reinterpret_cast<const unsigned char*>(manifest.data()),
                             manifest.size(), _secretKey);
        web().serve(ManifestUrl, Json::object({{"manifest", manifest}, {"signature", hex(signature)}}).dump());
    }

    static bool isHotPatching() { return GameState::load().value_or(Json())["isHotPatching"].asBool(); }

private:
    template <size_t Count>
    static std::string hex(const unsigned char (&bytes)[Count]) {
        return Digest::toHex({reinterpret_cast<const char*>(bytes), Count});
    }

    unsigned char _secretKey[crypto_sign_SECRETKEYBYTES];
};

TEST_F(UpdateTest, ANewerApplicationStopsTheStartForGood) {
    publish("1.0.0", {});
    const std::pair<const char*, bool> cases[] = {{"3.0.5", false}, {"3.0", false}, {"2.9.9", false},
                                                  {"3.0.10", true}, {"3.1", true},  {"3.0.5.1", true}};
    for (const auto& [version, forced] : cases) {
        startFullPackage(version);
        wait(1.5f);
        EXPECT_EQ(shown("NewVersionContent"), forced) << version;
        EXPECT_EQ(findOfType<LoginScene>() == nullptr, forced) << version;
    }
    tap("sure");
    EXPECT_TRUE(shown("NewVersionContent"));
}

TEST_F(UpdateTest, ABasePackageNeverAsksForUpdates) {
    startApp(configuration().set("version", "9").set("needCheckUpdate", true));
    waitForLogin();
    EXPECT_EQ(web().count(ManifestUrl), 0);
}

TEST_F(UpdateTest, NewFilesAreFetchedDespiteAnOutageAndTheGameRestarts) {
    publish("1.0.1", {"res/data/one.json", "res/data/two.json"});
    web().refuse("two.json");
    startFullPackage();
    const Weak<LoadScene> first = findOfType<LoadScene>();
    ASSERT_TRUE(waitUntil([this] { return shown("UpdateInterrupted"); })) << screenTexts();
    picture("update_interrupted");
    EXPECT_TRUE(shown("App v3.0.5  Res v1.0.0"));
    EXPECT_TRUE(isHotPatching());
    EXPECT_FALSE(Files::exists("data/one.json"));

    web().serve("two.json", "res/data/two.json");
    ASSERT_TRUE(waitUntil([&] { return !first; }));
    EXPECT_FALSE(isHotPatching());
    EXPECT_EQ(Files::read("data/two.json"), "res/data/two.json");
    waitForLogin();
}

TEST_F(UpdateTest, WhatTheSigningToolPublishesIsTaken) {
    const std::string folder = Files::writableFolder();
    const auto tool = [&](const std::string& arguments) {
        const std::string command = "cd '" + folder + "' && '" + checkoutFolder() + "tools/sign-update' ";
        return std::system((command + arguments + " 2>/dev/null").c_str()) == 0;
    };
    Files::write("update/res/data/map/new.txt", "rooms");
    ASSERT_TRUE(tool("new-key key.pem >public"));
    EXPECT_FALSE(tool("new-key key.pem")) << "a key is never replaced";
    ASSERT_TRUE(tool("sign key.pem 1.1 update"));
    Files::write("update/res/code.so", "");
    EXPECT_FALSE(tool("sign key.pem 1.2 update"));

    Settings::current().updatePublicKey = Files::read(folder + "public").value().substr(0, 64);
    web().serve(ManifestUrl, Files::read(folder + "update/project.manifest").value());
    web().serve("new.txt", "rooms");
    startFullPackage();
    EXPECT_TRUE(waitUntil([] { return Files::read("data/map/new.txt") == "rooms"; })) << screenTexts();
}

TEST_F(UpdateTest, AManifestThatCannotBeTrustedOffersAnotherTry) {
    web().serve(ManifestUrl, R"({"manifest": "{\"version\": \"2.0.0\", \"assets\": {}}", "signature": "00"})");
    startFullPackage();
    ASSERT_TRUE(waitUntil([this] { return shown("UpdateCheckFailed"); })) << screenTexts();
    publish("1.0.0", {});
    tap("TryAgain");
    waitForLogin();
}
} // namespace
