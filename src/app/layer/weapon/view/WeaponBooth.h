// The left panel of a weapon's details: its rarity, name, level and cups. The skins' stage stands in front of it.
// Placed by its center.
#pragma once

#include "engine/Node.h"

class RankEmblem;
class UILanguageLabel;
class WeaponCupsBar;
class WeaponLevel;
class WeaponPropVM;
struct WeaponPropInfo;

class WeaponBooth : public Node {
public:
    static constexpr Size BoothSize{474, 586};

    static std::shared_ptr<WeaponBooth> Create() { return std::make_shared<WeaponBooth>(); }

    WeaponBooth();

    void SetVM(std::shared_ptr<WeaponPropVM> vm);

protected:
    void onExit() override { _link.disconnect(); }

private:
    void SetInfo(const WeaponPropInfo& info);
    void OnUpgrade();

    std::shared_ptr<WeaponPropVM> _vm;
    Connection _link;
    std::shared_ptr<Node> _rays;
    std::shared_ptr<Node> _strip;
    std::shared_ptr<UILanguageLabel> _rarity;
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<WeaponLevel> _level;
    std::shared_ptr<Node> _cupsGroup;
    std::shared_ptr<WeaponCupsBar> _cups;
    std::shared_ptr<RankEmblem> _emblem;
};
