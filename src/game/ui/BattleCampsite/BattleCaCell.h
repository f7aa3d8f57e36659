// A cell of the battle camp's grids: a button on the frame of its entry's rarity, with the entry's picture and name,
// and a badge if the entry is in use. A tap selects the entry; each kind of cell adds its picture and its choice.
#pragma once

#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "varogame/UIButton.h"

class BattleCaCell : public UIButton {
public:
    // May be called again with another entry.
    void SetUI(const BattleCaItem& item);

protected:
    struct Look {
        std::string_view frames; // picture name without the rarity
        float nameSize;
        float nameY;
    };

    explicit BattleCaCell(const Look& look);

    static BattleCaDataManager& camp() { return BattleCaDataManager::getInstance(); }
    const BattleCaItem& item() const { return _item; }
    // Holds the cell's pictures; its origin is the cell's lower left corner.
    Node& face() const { return *getNormalNode(); }
    // Until the cell shows another entry.
    void follow(Connection link) { _links += std::move(link); }

    virtual void showItem() = 0;
    virtual void choose() = 0;

    // Twinkles three stars, which begin at these places and then jump about in the range.
    void AddStarAni(const std::array<Vec2, 3>& starts, const Rect& range);
    void removeStars();

private:
    std::string_view _frames;
    BattleCaItem _item;
    Connections _links;
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<Node> _badge;
    std::shared_ptr<Node> _stars;
};
