// The key-point guide: speaks to a new player at a few first moments, and keeps on the server which of them are past.
// The loading scene makes it: `Globe::get<GuideModule>()`.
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

    // The point that is being spoken about.
    struct Now {
        Types type{};
        int point = 0;
        Weak<GuideDialog> dialog;
        int counter = 0; // of its advances
    };

    static std::shared_ptr<GuideModule> Create() { return std::make_shared<GuideModule>(); }

    GuideModule();

    // The finished points, as they were saved: "1,11".
    void SetData(std::string_view text);
    // Where the cards are added.
    void SetRoot(Node* node) { _root = node; }
    // First the wheel's button, which the card points at, then the way out of the wheel, which is hidden until the
    // draw.
    void CacheLottery(Node* node);

    // Speak about the scene's first point that isn't finished.
    void CheckMain();
    void CheckGame();
    // With the level of the hero whose fragments were won: notes what to say. Without: says it.
    void CheckSkin(std::optional<int> level = {});

    // These move the running point on, if it is theirs.
    void NextLottery() { _Next(GuideDefined::Lottery1); }
    void NextRole() { _Next(GuideDefined::Role1); }
    // These save the running point as finished; false if it isn't theirs.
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
