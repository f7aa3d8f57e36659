// The base of what lies or stands on a battle map besides the map's own pieces: items, traps and flags. It is drawn
// only while it is in the view and the followed player can see its place; out of view it costs nothing.
#pragma once

#include "game/esc/BasePrefab.h"
#include "game/prefab/brawler/BrawlerDefined.h"

class BattleGroundPrefab : public BasePrefab {
public:
    Vec2 Point() const { return position(); }

    // ItemRoofEffect calls this too. Only a change counts.
    void _SetVisible(bool visible);
    bool IsShow() const { return _isShow; }

protected:
    // `name` is for the logs.
    BattleGroundPrefab(std::string_view key, std::string name, Vec2 point);

    // Takes and gives back what is only needed on the screen.
    virtual void _Show() {}
    virtual void _Hide() {}
    // For things that can be seen from afar.
    void _DrawAlways(bool always);

private:
    void _OnUpdateState(AllStateIndex state, bool enable);

    bool _isShow = false;
    bool _isAlwaysDrawn = false;
};
