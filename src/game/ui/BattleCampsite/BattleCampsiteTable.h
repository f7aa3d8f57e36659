// The right half of the battle camp: the heroes, the parachutes, or the flags and props, each in its grid.
#pragma once

#include "game/ui/BattleCampsite/BattleCaCell.h"
#include "varogame/BindTableView.h"

class BattleCampsiteTable : public Node {
public:
    using ViewMode = BattleCaDataManager::ViewMode;

    // `goLuckCallback` answers the button that an empty list offers.
    static std::shared_ptr<BattleCampsiteTable> Create(std::function<void()> goLuckCallback);

    explicit BattleCampsiteTable(std::function<void()> goLuckCallback);

    void SetMode(ViewMode mode);
    // The server has sent the player's items again.
    void Renew();

private:
    using Items = BattleCaDataManager::Items;
    using Grid = BindTableView<BattleCaItem, BattleCaCell>;
    struct Section {
        ViewMode mode;
        const Items& items;
        std::shared_ptr<Grid> grid;
    };

    void AddSections();
    // Shows the present mode and selects the entry in use.
    void Reload();
    void ShowLists();
    void AddText(ViewMode mode);
    void MoveToItem(Grid& heroes);

    std::vector<Section> _sections;
    std::shared_ptr<UILanguageLabel> _header;
    std::shared_ptr<Node> _propsTitle;
    std::shared_ptr<Node> _noProps;
    std::shared_ptr<Node> _empty;
    std::shared_ptr<Node> _waiting;
};
