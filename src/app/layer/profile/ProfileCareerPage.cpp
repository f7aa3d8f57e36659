#include "app/layer/profile/ProfileCareerPage.h"

#include "app/layer/profile/ProfileFormats.h"
#include "app/layer/profile/SeasonSwitch.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Sprite.h"
#include "varogame/UILanguageLabel.h"

ProfileCareerPage::ProfileCareerPage(int64_t userId) {
    constexpr float LineBelowValue = 28;
    ProfileSeasonPage::show({});
    _badge->setPicture("#result_level_5.png"); // until the record is there
    for (const auto& value : _values) {
        Node& block = *value->parent();
        block.addChild(Sprite::create("#profile_line.png"),
                       Vec2{block.width() / 2, value->position().y - LineBelowValue});
    }
    // The season isn't sent, because the server keeps a record for one season only and answers with that.
    const auto ask = [userId](int) { SendCG_SEASON_DETAIL({userId}); };
    _season = addChild(std::make_shared<SeasonSwitch>(std::max(UserInfo::getCurrSeason(), 1), ask),
                       Vec2{ProfilePageWidth - SeasonSwitch::CaptionSize.width / 2, ProfilePageHeight - 28}, 1);
}

void ProfileCareerPage::show(const record::SeasonScoreInfo& score) {
    ProfileSeasonPage::show(score);
    if (score.seasonId > 0) _season->setSeason(score.seasonId);
}
