#include "game/rank/RankCellOne.h"

#include "app/utility/UserInfo.h"
#include "game/rank/data/RankLayerData.h"
#include "game/ui/Popup.h"
#include "game/ui/main/ProfileView.h"

RankCellOne::RankCellOne()
    : RankCell(Height, "#rank_selfInfo.png"),
      _player(addChild(std::make_shared<RankPlayerLine>(), Vec2{0, Height / 2})),
      _title(addChild(Sprite::create(), {.at = Vec2{0, Height / 2}, .scale = 0.75f, .name = "title"})) {}

void RankCellOne::SetData(const RankCellDataOne& record) {
    _userId = record.uid.get();
    _ShowEntry(record, _userId == UserInfo::getUserId());
    showRankTitle(*_title, RankLayerDataManager::getInstance().TitleOf(record.RankLevel.get()), _award->isVisible());
    _player->SetUser(record.photos.get(), record.name.get());
}

void RankCellOne::_OnTap(Vec2) {
    if (_userId != UserInfo::getUserId()) Popup::Enqueue(ProfileView::Create(_userId));
}
