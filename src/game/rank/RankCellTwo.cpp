#include "game/rank/RankCellTwo.h"

#include "app/utility/UserInfo.h"
#include "game/rank/selectUserLayer.h"
#include "game/ui/Popup.h"

RankCellTwo::RankCellTwo() : RankCell(Height, "#rank_img5.png") {
    constexpr float LineGap = 48;
    float y = (Height + LineGap) / 2;
    for (auto& player : _players) {
        player = addChild(std::make_shared<RankPlayerLine>(), Vec2{0, y});
        y -= LineGap;
    }
}

void RankCellTwo::SetData(const RankCellDataTwo& record) {
    _users = record.getUserData();
    bool isOwn = false;
    for (size_t i = 0; i < _players.size(); ++i) {
        const bool isThere = i < _users.size();
        _players[i]->setVisible(isThere);
        if (!isThere) continue;
        _players[i]->SetUser(_users[i].photos, _users[i].nickName);
        isOwn |= _users[i].userId == UserInfo::getUserId();
    }
    _ShowEntry(record, isOwn);
}

void RankCellTwo::_OnTap(Vec2 point) {
    const auto picker = selectUser::Create(_users);
    picker->setPosition(point);
    Popup::Enqueue(picker);
}
