// Runs the lobby guides. Screens never hold a guide: they register the controls of coming steps, and say when the
// player has done one. Every function may be called while no guide runs.
//
//     GuideManager::CacheWeaponNode(_upgradeButton.get(), 4); // lit at step 4, if the weapons guide runs
//     GuideManager::NextStep();
//     GuideManager::Play();
#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "app/layer/guide/GuideDefined.h"
#include "app/utility/GameMarks.h"
#include "engine/Weak.h"

class BaseGuideLayer;
class GuideManager;
class Node;

// Created at the first use after the start or a logout.
GuideManager& GetGuideInstance();

class GuideManager {
public:
    using Types = classic::GuideDefined::Types;
    using ClickFunc = std::function<void()>;

    GuideManager() { Init(); }

    // --- What screens call.

    // The first lobby guide that isn't done.
    static std::optional<Types> NextGuideType();
    // Starts that guide. The caller then registers its controls and calls `Play`.
    static void CheckMain();
    // The same for the guides on the result of a battle.
    static void CheckBattle();
    static void NextStep();
    static void Play();

    static bool IsGuideHonor() { return IsRunning(Types::Honor); }
    static bool IsGuideWeapon() { return IsRunning(Types::WeaponsEquip); }
    static bool IsGuideShop() { return IsRunning(Types::Shop); }
    static bool IsGuideShooting() { return IsRunning(Types::Shooting); }

    // These do nothing while another guide runs. Without a step the node gets the next free one.
    static void CacheWeaponNode(Node* node, std::optional<int> step = {});
    static void CacheHonor(Node* node, std::optional<int> step = {});
    static void CacheShopNode(Node* node, std::optional<int> step = {});
    static void CacheBattleResultCupsNode(Node* node, std::optional<int> step = {});
    static void CacheBattleResultFragmentNode(Node* node, std::optional<int> step = {});
    static void CacheFragmentBoxNode(Node* node, std::optional<int> step = {});
    static void CacheShootingNode(Node* node, std::optional<int> step = {});
    // The button that opens the page of looks and emotes.
    static void cacheCustomButton(Node* node);

    // Marks the running guide as done while it goes on.
    static void ForceSaveFinish();
    // Whether a battle's waiting area can be left.
    static bool IsShowBackButton();
    // Moves the running guide on if it is the one called "weapon", "shop" or "honor".
    static void AutoCallBack(std::string_view type);

    // Whether "dungeon", "shop", "team" or "shooting" is locked until the player has more cups.
    static bool CheckCupsLock(std::string_view key);
    static bool CheckCupsLockNormal(std::string_view key);
    static bool CheckCupsLockReview(std::string_view key);
    static int TeamLockCups();

    // --- The manager itself.

    void Init();
    bool IsGuideing() const { return NowGuide() != nullptr; }
    BaseGuideLayer* NowGuide() const { return _layer.get(); }
    // These two close the running guide first.
    void guideByType(Types type);
    void startGuide(const std::shared_ptr<BaseGuideLayer>& layer);
    void SaveFinish(Types type);
    void CacheNode(Node* node, Types type, std::optional<int> step = {});
    void addTriggerNode(Node* node, ClickFunc clickFunc = {});
    void cacheTriggerNode(Node* node, std::optional<int> step = {}, ClickFunc clickFunc = {});
    void resetAllNodes();

private:
    static bool IsRunning(Types type);
    void _CloseGuide();
    void _OnFinish(const BaseGuideLayer& layer, Types type, bool isSave);

    // The scene owns the layer, so a guide ends unsaved with its scene.
    Weak<BaseGuideLayer> _layer;
    GuideRecord _record;
};
