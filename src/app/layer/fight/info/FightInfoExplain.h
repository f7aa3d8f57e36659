// One line that explains the prop being aimed.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

class UILanguageLabel;

namespace classic {

class FightInfoExplain : public FightInfoPart {
public:
    FightInfoExplain();

private:
    void _SetPropExplain(int id);

    std::shared_ptr<UILanguageLabel> _propExplain;
};

} // namespace classic
