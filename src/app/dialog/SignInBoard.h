// What the two sign-in dialogs have in common: seven days with their rewards, a button that claims and one that leaves.
#pragma once

#include <array>

#include "app/messages_cn/RewardRecords.h"
#include "engine/Node.h"

class NineSlice;
struct LocalText;

class SignInBoard : public Node {
public:
    static constexpr int DayCount = 7;
    static constexpr Size TileSize{150, 179};

    struct Data {
        std::vector<record::EventReward> items; // by day
    };

    // Updates the tiles of the days whose state has changed.
    void setData(const Data& data);

protected:
    struct Look {
        std::string_view title; // a picture
        float panelWidth;
        std::array<Vec2, DayCount> places; // the tiles' centers, relative to the panel's center
        float countSize;
    };

    SignInBoard(Data data, const Look& look);

    // Creates the tile of a day (1 to 7), in the look of its state.
    std::shared_ptr<Node> getItem(int day, Size size = TileSize);
    // Replaces the day's tile.
    void showDay(int day);
    void showAllDays();
    virtual void changeItem(int day) { showDay(day); }
    std::shared_ptr<Node> addStamp(Node& tile) const;

    virtual LocalText titleOf(int day) const = 0;
    virtual Size sizeOf(int /*day*/) const { return TileSize; }
    virtual void addReward(Node& tile, int day, const record::BoxItem& item);
    virtual void claim() = 0;

    std::vector<record::EventReward> _items;
    std::array<std::shared_ptr<Node>, DayCount> _tiles;

private:
    void leave();

    const Look _look;
    std::shared_ptr<NineSlice> _panel;
};
