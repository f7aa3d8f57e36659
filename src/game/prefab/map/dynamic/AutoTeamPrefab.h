// The table on the hub at which the server pairs players who have no partner. It reacts to players who stay there, not
// to those who walk past. Its caption shows the size of the forming team.
#pragma once

#include "game/prefab/map/dynamic/HubTrigger.h"

class Sprite;
class UILanguageLabel;
struct GC_MATCH_TEAM_SUCCESS;

class AutoTeamPrefab : public HubTrigger {
public:
    static std::shared_ptr<AutoTeamPrefab> Create(const MapTrigger& entry);

    explicit AutoTeamPrefab(const MapTrigger& entry);

private:
    // The value is the number shown.
    enum class Caption { Idle, Matching, Complete };

    void _Listen();
    void _Show(Caption caption);
    void _OnTap() override;
    void _OnContactBegin() override;
    void _OnContactSeperate() override;
    void takeSeat();
    void _OnMatchTeamSuccess(const GC_MATCH_TEAM_SUCCESS& team);

    std::shared_ptr<Sprite> _caption;
    std::shared_ptr<UILanguageLabel> _label;
    Caption _shown = Caption::Idle;
    bool _inArea = false;
    ActionId _arrival = ActionId::None; // runs until the hero has stayed for a moment
};
