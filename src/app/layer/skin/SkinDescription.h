// The roster page's panel about the selected hero: the figure on its stage, level, ratings, skill, fragments, and the
// one thing that can be done next. It redraws itself when the selection or the hero changes.
#pragma once

#include "app/layer/BaseLayer.h"
#include "app/layer/skin/data/SkinItemData.h"

class HeroShowcase;
class IconButton;
class SkinAttributeLayer;
class SkinChip;
class SkinSkillDescribe;
class UIBMLabel;
class UIButton;

class SkinDescription : public BaseLayer {
public:
    using Hero = std::shared_ptr<SkinItemData>;

    // The middle of the space between the list and the panel.
    static Vec2 stagePlace();

    // `menu` takes the buttons beside the figure.
    explicit SkinDescription(Node& menu);

    // Called when a level-up is offered, and after every redraw.
    void RegisterLevelCallFunc(std::function<void()> callback) { _onLevel = std::move(callback); }
    void RegisterSelectCallFunc(std::function<void()> callback) { _onSelect = std::move(callback); }
    void updateDataSource(const Hero& hero);

private:
    enum class LevelState { Ready, FragmentsShort, GoldShort };

    void addUseButtons(Node& menu);
    void addInfoLayer();
    void addActionButtons();
    void updateUIByData();
    void showOwned(const SkinItemData& hero);
    void showUnlock(const SkinItemData& hero);
    LevelState checkUpLevelState(const SkinItemData& hero) const;
    void SetUpLevelButtonState(LevelState state, int goldCost);
    void levelUpSelector();
    void useSelector();
    void _OnClickGotoTabel();
    void _OnClickGotoPay();
    void hideActions();

    std::shared_ptr<HeroShowcase> _showcase;
    std::shared_ptr<UIButton> _usingButton;
    std::shared_ptr<UIButton> _useButton;
    std::shared_ptr<UIBMLabel> _name;
    std::shared_ptr<UIBMLabel> _level;
    std::shared_ptr<SkinAttributeLayer> _ratings;
    std::shared_ptr<SkinSkillDescribe> _skill;
    std::shared_ptr<SkinChip> _fragments;
    std::shared_ptr<UIButton> _levelButton;
    std::shared_ptr<UIButton> _topButton;
    std::shared_ptr<IconButton> _payButton;
    std::shared_ptr<IconButton> _wheelButton;
    LevelState _levelState = LevelState::Ready;
    int _shownHero = 0;
    std::function<void()> _onLevel;
    std::function<void()> _onSelect;
    Connections _heroLinks;
};
