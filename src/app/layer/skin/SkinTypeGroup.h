// The tabs that choose which kind of looks a screen lists, and a single tab. Placed by its center.
#pragma once

#include "app/layer/skin/data/SkinDefinition.h"
#include "varogame/UIRadioBoxButton.h"

class SkinTypeButton : public UIRadioBoxButton {
public:
    explicit SkinTypeButton(SkinDefinition::SkinTypes type);

protected:
    void _pushedAction() override;
    void _releaseAction() override;

private:
    std::shared_ptr<UILanguageLabel> _title;
};

// At first the heroes' tab is chosen.
class SkinTypeGroup : public Node {
public:
    SkinTypeGroup();

    // The handler gets the number of the chosen tab, which is the value of its kind.
    void registerEventHandler(UIRadioBoxButtonGroup::Handler handler);
    void clickByIndex(int index) { _group->setHighlightedByIndex(index); }
    int chosen() const { return _group->getHighlightedIndex(); }

private:
    std::shared_ptr<UIRadioBoxButtonGroup> _group;
};
