#include "app/layer/profile/SeasonSwitch.h"

#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size SeasonEntry{SeasonSwitch::CaptionSize.width - 16, 48};
constexpr int SeasonsInView = 6;
} // namespace

SeasonSwitch::SeasonSwitch(int seasons, std::function<void(int season)> onChosen) : _onChosen(std::move(onChosen)) {
    setSize(CaptionSize);
    setAnchor(Anchor::Center);
    addCaption();
    addList(seasons);
    setSeason(seasons);
}

void SeasonSwitch::addCaption() {
    const auto button = addChild(UIButton::create([this] { showList(!_list->isVisible()); }),
                                 {.at = size().center(), .name = "season"});
    button->init9Sprite("#pb_tab_normal.png", CaptionSize);
    _caption = button->addChild(label({}, Style::Body, 130), CaptionSize.center() - Vec2{14, 0});
    _arrow =
        button->addChild(Sprite::create("#profile_spread.png"), Vec2{CaptionSize.width - 28, CaptionSize.height / 2});
}

void SeasonSwitch::addList(int seasons) {
    Nodes entries;
    for (int season = 1; season <= seasons; ++season) {
        const auto entry = ButtonFactory::faceButton(Node::create(SeasonEntry), [this, season] { choose(season); });
        entry->addChild(label({"season_index", {season}}, Style::Body, 120), SeasonEntry.center());
        _marks.push_back(entry->addChild(Sprite::create("#profile_selected.png"), Vec2{20, SeasonEntry.height / 2}));
        entries.push_back(entry);
    }
    const Size view{SeasonEntry.width, SeasonEntry.height * static_cast<float>(std::min(seasons, SeasonsInView))};
    const Size panel{CaptionSize.width, view.height + 20};
    _list = addChild(NineSlice::create("#profile_board.png", panel), {.at = Vec2{}, .anchor = Anchor::TopLeft});
    _list->addChild(ButtonFactory::touchButton(panel), panel.center());
    _list->addChild(ScrollView::create(view), Vec2{(panel.width - view.width) / 2, 10})->setContent(column(entries));
    showList(false);
}

void SeasonSwitch::showList(bool isOpen) {
    _list->setVisible(isOpen);
    _arrow->setScaleY(isOpen ? -1 : 1);
}

// The caption follows once the season's record is there.
void SeasonSwitch::choose(int season) {
    showList(false);
    _onChosen(season);
}

void SeasonSwitch::setSeason(int season) {
    _caption->setStringByKey({"season_index", {season}});
    for (int i = 1; i <= std::ssize(_marks); ++i) _marks[i - 1]->setVisible(i == season);
}
