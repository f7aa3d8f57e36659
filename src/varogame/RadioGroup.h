// A row or column of tabs made from texts, and the ready-made ones of the game's screens.
#pragma once

#include "varogame/Look.h"
#include "varogame/UIRadioBoxButton.h"

struct RadioTab {
    LocalText text;
    std::string icon; // a picture before the text, or none
};

class RadioGroup : public UIRadioBoxButtonGroup {
public:
    struct Face {
        std::string picture; // stretched to the button's size; may be empty
        ButtonLabel label;   // the look of the tab's text
    };

    struct Params {
        std::vector<RadioTab> buttons;
        Size buttonSize{180, 64};
        Direction direction = Direction::Horizontal;
        float space = 4;
        Face normal{"#pb_tab_normal.png", {.color = Palette::Silver, .outline = {Palette::Ink, 2}}};
        Face selected{"#pb_tab_selected.png", {.outline = {Palette::Ink, 2}}};
        int selectIndex = 1;
        Handler eventHandler;
    };

    static std::shared_ptr<RadioGroup> create(const Params& params);

    explicit RadioGroup(const Params& params);
};

// Each of them starts with its first tab chosen.
namespace RadioGroupFactory {
using Handler = UIRadioBoxButtonGroup::Handler;

// Rows.
std::shared_ptr<RadioGroup> createSelectSexGroup(Handler onChosen);      // 1 male, 2 female
std::shared_ptr<RadioGroup> createSelectTurntable(Handler onChosen);     // 1 sports wheel, 2 dungeon wheel
std::shared_ptr<RadioGroup> createGameModelGroup(Handler onChosen = {}); // 1 competitive, 2 challenge
std::shared_ptr<RadioGroup> createChatPage(Handler onChosen = {});
std::shared_ptr<RadioGroup> createProfileGameTypeRadioGroup(std::vector<RadioTab> tabs, Handler onChosen);
std::shared_ptr<RadioGroup> createPropNodeRadioGroup(std::vector<RadioTab> tabs, Handler onChosen);

// Columns.
std::shared_ptr<RadioGroup> createBattleGoodsGroup(std::vector<RadioTab> tabs, Handler onChosen);
std::shared_ptr<RadioGroup> createRankListRadioGroup(std::vector<RadioTab> tabs, Handler onChosen);
std::shared_ptr<RadioGroup> createRankColumnRadioGroup(std::vector<RadioTab> tabs, Handler onChosen);
// 1 equipment, 2 strengthening, 3 salvage. The red dot is the child "red" of the second tab's normal node.
std::shared_ptr<RadioGroup> createEquipGroup(Handler onChosen, bool strengtheningIsNew = false);
} // namespace RadioGroupFactory
