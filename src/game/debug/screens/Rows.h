// The rows of the table of screens, a function and a file for each feature, and the extremes that they share.
#pragma once

#include <utility>
#include <vector>

#include "app/manager/EventManager.h"
#include "engine/Node.h"
#include "game/debug/DebugScreens.h"

namespace record {
struct UserOwnEquip;
}

namespace DebugScreens {

using enum Reach;

constexpr int Largest = 2'000'000'000;
constexpr const char* LongName = "WWMMWWMMWWMMWWMM";
constexpr const char* ChineseName = "最强王者小霸王啊";
std::string chineseNotice();

// The running scene with a plain ground over the lobby, for parts that no screen holds.
Node& plainStage();

// Rows of the lobby that show players on the hub.
void showLightSkin();
void openPlayerMenu();

// What the server tells of a player's seasons and latest matches.
void tellCareer();
void tellMatches();

// Shows it now, and again whenever the server has sent something else, so that the screen stays as its row says.
template <class Message, class Show>
void insist(Node& screen, Show show) {
    show();
    listen<Message>(&screen, [show, isOwn = false]() mutable {
        if (std::exchange(isOwn, true)) return;
        show();
        isOwn = false;
    });
}

// A worn piece for each place.
std::vector<record::UserOwnEquip> bestOutfit();
// 500 pieces in the bag, and the best on the hero.
void fillForge();

std::span<const Row> accountRows();
std::span<const Row> bagRows();
std::span<const Row> battleRows();
std::span<const Row> campRows();
std::span<const Row> classicPageRows();
std::span<const Row> classicRows();
std::span<const Row> classicInfoRows();
std::span<const Row> classicMatchRows();
std::span<const Row> commonRows();
std::span<const Row> eventRows();
std::span<const Row> giftRows();
std::span<const Row> friendsRows();
std::span<const Row> guideRows();
std::span<const Row> hallRows();
std::span<const Row> heroRows();
std::span<const Row> equipmentRows();
std::span<const Row> lobbyRows();
std::span<const Row> mailRows();
std::span<const Row> mainRows();
std::span<const Row> noticeRows();
std::span<const Row> offlineRows();
std::span<const Row> overheadRows();
std::span<const Row> partRows();
std::span<const Row> profileRows();
std::span<const Row> rangeRows();
std::span<const Row> rankRows();
std::span<const Row> resultRows();
std::span<const Row> rewardRows();
std::span<const Row> roadRows();
std::span<const Row> saleRows();
std::span<const Row> shopRows();
std::span<const Row> spectateRows();
std::span<const Row> steelRows();
std::span<const Row> toolRows();
std::span<const Row> weaponRows();
std::span<const Row> wheelRows();

} // namespace DebugScreens
