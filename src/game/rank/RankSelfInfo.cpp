#include "game/rank/RankSelfInfo.h"

#include "app/utility/UserInfo.h"
#include "game/rank/data/RankLayerData.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr float SingleHeight = 70, PairHeight = 110;
constexpr float PairGap = 50;
} // namespace

RankSelfInfo::RankSelfInfo() {
    setAnchor(Anchor::Center);
    _mask = addChild(ButtonFactory::touchButton({RankColumns::Width, SingleHeight}));
    _panel = addChild(NineSlice::create("#rank_own.png"));
    _place = addChild(std::make_shared<RankBadge>());
    for (Line& line : _lines) {
        line = {addChild(std::make_shared<RankPlayerLine>()), addChild(createRankValue())};
        line.player->SetUser(UserInfo::getPhoto(), UserInfo::getUserName());
    }
    _award = addChild(RankAward::Create());
    _mailTip = addChild(label("rewardsendmail", Style::Note.in(Palette::Cream), 760), {.anchor = Anchor::Right});
    _title = addChild(Sprite::create(), {.scale = 0.75f, .name = "title"});
    _award->setVisible(false);
    _mailTip->setVisible(false);
    _Layout(false);
}

void RankSelfInfo::SetSelfInfo() {
    const RankLayerDataManager& data = RankLayerDataManager::getInstance();
    const record::RankInfo* own = data.getPlayerRank();
    if (!own) return;
    // The entry of an unranked player may come without names.
    _Layout(own->users.empty() ? !data.IsSingleRank() : own->users.size() > 1);
    for (size_t i = 0; i < _lines.size(); ++i) {
        if (i < own->users.size()) _lines[i].player->SetUser(own->users[i].photos, own->users[i].nickName);
        _lines[i].value->Set(own->count);
    }
    _place->SetRank(own->rank);
    const RankAwardData::Prizes awards = data.AwardOf(own->rank);
    _award->setVisible(!awards.empty());
    _mailTip->setVisible(!awards.empty());
    const RankConfigInfo* board = RankConfigInfo::find(data.RankType());
    _mailTip->setStringByKey(board && board->deedOfTheDay ? board->deedOfTheDay : "rewardsendmail");
    _award->UpdataRankAward(awards);
    showRankTitle(*_title, data.TitleOf(own->rank), !awards.empty());
}

void RankSelfInfo::_Layout(bool isPair) {
    _isPair = isPair;
    setSize({RankColumns::Width, isPair ? PairHeight : SingleHeight});
    const float middle = height() / 2;
    _mask->setSize(size());
    _mask->setPosition(size().center());
    _panel->setSize(size());
    _panel->setPosition(size().center());
    _place->setPosition({RankColumns::Place, middle});
    _award->setPosition({RankColumns::Award, middle});
    _mailTip->setPosition({RankColumns::Width - 8, -18});
    _title->setY(middle);
    for (size_t i = 0; i < _lines.size(); ++i) {
        const float y = middle + (isPair ? PairGap * (0.5f - static_cast<float>(i)) : 0);
        _lines[i].player->setVisible(isPair || i == 0);
        _lines[i].value->setVisible(isPair || i == 0);
        _lines[i].player->setPosition({0, y});
        _lines[i].value->setPosition({RankColumns::Value, y});
    }
}
