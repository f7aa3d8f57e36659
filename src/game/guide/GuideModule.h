// The key-point guide: shows a card to a new player at a few first moments, and saves on the server which of them are
// done. The loading scene creates it: `Globe::get<GuideModule>()`.
#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "engine/Signal.h"
#include "engine/Weak.h"
#include "game/guide/GuideDefined.h"

class GuideDialog;
class Node;

class GuideModule {
public:
    using Types = GuideDefined::Types;
    using Scene = GuideDefined::Scene;
    using Groups = GuideDefined::Groups;

    // The running point: the one that the guide explains now.
    struct Now {
        Types type{};
        int point = 0;
        Weak<GuideDialog> dialog;
        int counter = 0; // how often the point has advanced
    };

    static std::shared_ptr<GuideModule> Create() { return std::make_shared<GuideModule>(); }

    GuideModule();

    // The finished points, as they were saved: "1,11".
    void SetData(std::string_view text);
    // Where the cards are added.
    void SetRoot(Node* node) { _root = node; }
    // Call it first with the wheel's button, which the card points at, then with the wheel's close button, which is
    // hidden until the draw.
    void CacheLottery(Node* node);

    // Show the card for the scene's first unfinished point.
    void CheckMain();
    void CheckGame();
    // With the level of a hero whose fragments were won, this only chooses the point. Without a level, it shows the
    // card.
    void CheckSkin(std::optional<int> level = {});

    // Each of these advances the running point, if it is the one in the name.
    void NextLottery() { _Next(GuideDefined::Lottery1); }
    void NextRole() { _Next(GuideDefined::Role1); }
    // These save the running point as finished. They return false if the point is of another type.
    bool FinishLottery() { return _Finish(Types::Lottery); }
    bool FinishRole() { return _Finish(Types::Role); }
    bool FinishBattle() { return _Finish(Types::Battle); }

    const Now& GetNowGuide() const { return _nowGroup; }
    // In the order they were cached; the log tells when there are none.
    std::vector<Weak<Node>> GetCacheNodes(int point) const;
    void CleanNowGroup() { _nowGroup = {}; }
    bool IsNowPoint(int point) const { return _nowGroup.point == point; }
    bool IsNowType(Types type) const { return _nowGroup.type == type; }

    std::optional<int> UndonePoint(Scene scene) const;
    void AddDialog();
    void SendSaveMsg() const;

private:
    static void PushPoint(Groups& groups, int point);
    void _Start(int point);
    void _Next(int point);
    bool _Finish(Types type);

    Weak<Node> _root;
    std::map<int, std::vector<Weak<Node>>> _cacheNodes; // by point
    Now _nowGroup;
    Groups _finishPoints;
    Groups _allPoints;
    Connection _saved;
};
