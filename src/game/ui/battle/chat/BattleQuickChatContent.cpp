#include "game/ui/battle/chat/BattleQuickChatContent.h"

#include "engine/Actions.h"
#include "engine/Director.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleTeamModule.h"
#include "game/ui/battle/BattleWidgets.h"

using namespace Actions;

namespace {
constexpr size_t ChatLines = 3;
constexpr float LineSpacing = 21, LineLife = 10, LineFade = 0.2f;
constexpr float ChatFontSize = 22;
constexpr Color SpeakerColor{255, 235, 16};
} // namespace

BattleQuickChatContent::BattleQuickChatContent() {
    const auto& list = BattleGameModule::Current()->ChatModule().TeamChat();
    keep(list.bind([this](const ArrayChange<BattleChatModule::Phrase>& change) {
        if (change.getType() == ContainerChangeType::Push) _Show(change.getNewValue());
    }));
}

void BattleQuickChatContent::_Show(const BattleChatModule::Phrase& phrase) {
    BattleGameModule& game = *BattleGameModule::Current();
    game.PlayAudio(fmt::format("music/battle/chat/qc{}.wav", phrase.content));

    const auto line = addChild(Node::create(), Vec2{20, Director::center().y});
    const auto speaker = line->addChild(
        BattleWidgets::words(game.Team().IsPartner(phrase.senderId) ? "ally" : "you", ChatFontSize, SpeakerColor),
        {.anchor = Anchor::Left});
    line->addChild(BattleWidgets::words(LocalText(BattleChatDefined::QuickArray[phrase.content - 1]), ChatFontSize),
                   {.at = Vec2{speaker->width() + 8, 0}, .anchor = Anchor::Left});
    line->cascadeOpacityThroughout();
    line->runAction(sequence({delay(LineLife), fadeOut(LineFade), call([this] { _lines.pop_front(); }), removeSelf()}));
    _lines.push_back(line);
    _MoveUp();
}

void BattleQuickChatContent::_MoveUp() {
    for (size_t i = 0; i < _lines.size(); ++i) {
        Node& line = *_lines[i];
        if (i + ChatLines >= _lines.size()) {
            line.runAction(moveBy(0.4f, {0, LineSpacing}));
            continue;
        }
        line.stopAllActions();
        line.runAction(moveBy(0.2f, {0, LineSpacing}));
        line.runAction(sequence({fadeOut(0.2f + 0.1f * static_cast<float>(i)), removeSelf()}));
    }
    while (_lines.size() > ChatLines) _lines.pop_front();
}
