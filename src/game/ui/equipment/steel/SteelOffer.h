// The button that re-rolls a piece's extra properties for gems, and a box above it to keep their number for some more
// gems. The re-rolling view and its dialog both have one.
#pragma once

#include "engine/Node.h"

class CheckBox;
class EquipData;
class UIButton;
class UILanguageLabel;
struct LocalText;

class SteelOffer : public Node {
public:
    static constexpr Size ButtonSize{266, 80};

    // `words` stand behind the price.
    static std::shared_ptr<SteelOffer> Create(const LocalText& words, std::function<void()> onTap);

    SteelOffer(const LocalText& words, std::function<void()> onTap);

    // Null hides everything. The box shows only for a piece with three properties or more.
    void Update(const EquipData* equip);
    bool IsKeepOffered() const;
    bool IsKept() const;
    void Keep();
    // Without enough gems, tells the player and returns false; `onRecharge` is called when the player goes to buy some.
    bool Send(const EquipData& equip, std::function<void()> onRecharge = {});

private:
    int price() const;
    void showPrice();

    std::string _words;
    std::shared_ptr<Node> _keepLine;
    std::shared_ptr<CheckBox> _keepBox;
    std::shared_ptr<UIButton> _button;
    std::shared_ptr<UILanguageLabel> _label;
};
