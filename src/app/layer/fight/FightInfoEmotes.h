// The emote button with its panel of dances and phrases, and what players send from theirs.
#pragma once

#include "app/layer/fight/FightInfoPart.h"

namespace classic {

class FightInfoPartners;

class FightInfoEmotes : public FightInfoPart {
public:
    // Phrases of partners out of view stand beside their heads.
    explicit FightInfoEmotes(const FightInfoPartners& heads);
};

} // namespace classic
