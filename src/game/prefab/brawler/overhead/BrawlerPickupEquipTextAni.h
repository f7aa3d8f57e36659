// Says over the own battle player what it has picked up: a green text on a banner, which rises and fades. Notices that
// come at once follow each other.
#pragma once

#include <deque>
#include <string>

#include "game/prefab/brawler/overhead/OverheadElement.h"

struct MapItemData;
struct PickupNotice;

class BrawlerPickupEquipTextAni : public OverheadElement {
public:
    BrawlerPickupEquipTextAni() : OverheadElement("BrawlerPickupEquipTextAni") {}

    void addNoticeTip(const std::string& text, Color colour = Colors::White);
    // What the notice of such an item says; nothing for a fitting without a value.
    static std::string getValue(const MapItemData& source);

private:
    struct Notice {
        std::string text;
        Color colour;
    };

    void _Build() override;
    void _OnBattleItemsUpdate(const PickupNotice& notice);
    void _Play(const Notice& notice);

    std::shared_ptr<Node> _root;
    bool _isStarting = false;
    std::deque<Notice> _waiting;
};
