#include "game/prefab/buff/BattleBuffIcon.h"

#include "engine/Actions.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/battle/BattleGameDefined.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr int BuffIconFadeTag = 1;
}

BattleBuffIcon::BattleBuffIcon(const std::shared_ptr<BrawlerBuff>& buff) : _buffId(buff->BuffId()) {
    setCascadeOpacity(true);
    addChild(Sprite::create(fmt::format("#ui_buff_{}.png", _buffId)));
    const auto label = addChild(UIBMLabel::Create({.size = 14}), Vec2{8, -10});
    keep(buff->stack.bind([label = label.get(), id = _buffId](int count) {
        logInfo("[BattleBuffIcon] {} counts {}", BattleGameDefined::ConverBuffString(id), count);
        label->Set(count);
    }));
    if (buff->Stack() > 0) label->Set(buff->Stack());
}

void BattleBuffIcon::RunFadeTo(float duration, int opacity) {
    StopFadeTo();
    runAction(Actions::fadeTo(duration, opacity), BuffIconFadeTag);
}

void BattleBuffIcon::StopFadeTo() { stopActionByTag(BuffIconFadeTag); }
