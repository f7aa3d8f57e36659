// The older profile's second page: the figures of the newer one, and a switch between the seasons.
#pragma once

#include "app/layer/profile/ProfileSeasonPage.h"

class SeasonSwitch;

class ProfileCareerPage : public ProfileSeasonPage {
public:
    explicit ProfileCareerPage(int64_t userId);

protected:
    void show(const record::SeasonScoreInfo& score) override;

private:
    std::shared_ptr<SeasonSwitch> _season;
};
