// Tells the local player in a battle what a picked-up item is or adds: a green text on a banner over the head, which
// rises and fades. Several notices follow one after the other.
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
    // The text of the notice for an item; empty for a piece of equipment without a value.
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
