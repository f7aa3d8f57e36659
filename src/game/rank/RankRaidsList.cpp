#include "game/rank/RankRaidsList.h"

#include "app/i18n/i18n.h"
#include "varogame/Look.h"
#include "varogame/UIButton.h"

namespace {
constexpr int LevelIds = 6001000;
}

RankRaidsList::RankRaidsList(float width, Handler onChosen)
    : ScrollView({width, ButtonSize.height}, Direction::Horizontal), _onChosen(std::move(onChosen)) {}

void RankRaidsList::SetRaids(const std::vector<int>& raidsIds) {
    if (_raidsIds == raidsIds) return;
    _raidsIds = raidsIds;
    _RaidsListButton.clear();
    Nodes buttons;
    for (const int raidsId : raidsIds) {
        const auto button = UIButton::create([this, raidsId] {
            Mark(raidsId);
            _onChosen(raidsId);
        });
        button->init9SpriteLabel(
            "#rank_button2.png", ButtonSize,
            {.text = ReadyText(i18n::getLevelInfo(raidsId - LevelIds).name), .size = 20, .outline = {Palette::Ink, 2}});
        button->setName(fmt::format("raids{}", raidsId));
        _RaidsListButton[raidsId] = button;
        buttons.push_back(button);
    }
    setContent(row(buttons, 6));
}

void RankRaidsList::Mark(int raidsId) {
    for (const auto& [id, button] : _RaidsListButton) {
        button->setSpriteFrame(id == raidsId ? "#rank_button1.png" : "#rank_button2.png");
        button->setEnabled(id != raidsId);
    }
    const auto marked = _RaidsListButton.find(raidsId);
    if (marked != _RaidsListButton.end()) reveal(*marked->second);
}
