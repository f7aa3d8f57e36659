#include "game/ui/battle/chat/BattleQuickChat.h"

#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/battle/BattleChatModule.h"
#include "game/battle/BattleGameModule.h"
#include "game/ui/battle/BattleGameControllerView.h"
#include "game/ui/battle/BattleWidgets.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

using namespace Actions;

namespace {

constexpr float ChatWidth = 335, PairHeight = 252, SoloHeight = 68;
constexpr Vec2 OpenPlace{0.781f, 522}; // for BattleGameControllerView::At
constexpr float PopTime = 0.2f, ClosedScale = 0.3f;

constexpr int QuickColCount = 2;
constexpr Size PhraseButton{150, 47};
constexpr Vec2 PhrasePitch{155, 54};
constexpr float EmotePitch = 71;

} // namespace

BattleQuickChat::BattleQuickChat()
    : _isSingle(BattleGameModule::Current()->Type() == G_GameDefined::GameTypes::S_Sports),
      _size(ChatWidth, _isSingle ? SoloHeight : PairHeight),
      _root(addChild(Node::create(), BattleGameControllerView::At(BattleGameControllerView::ChatPlace))) {
    setName("quickChat");
    _root->setScale(ClosedScale);
    _AddBackground();
    onBackKey(*this, [this] { Close(); });
}

void BattleQuickChat::_AddBackground() {
    const auto add = [this](Size size, Vec2 at, int opacity) {
        const auto block = _root->addChild(NineSlice::create("#battle_chat4.png", size), at);
        block->setColor(Colors::Black);
        block->setOpacity(opacity);
    };
    constexpr Size PhraseBlock{316, 173}, EmoteBlock{316, 51};
    const float half = _size.height / 2;
    add(_size, {}, 204);
    if (!_isSingle) add(PhraseBlock, {0, half - 10 - PhraseBlock.height / 2}, 40);
    add(EmoteBlock, {0, -half + 8 + EmoteBlock.height / 2}, 40);
}

void BattleQuickChat::PopUp() {
    _root->runAction(moveTo(PopTime, BattleGameControllerView::At(OpenPlace)));
    _root->runAction(sequence({scaleTo(PopTime, 1), call([this] { _AddControls(); })}));
}

void BattleQuickChat::_AddControls() {
    // The touch that closes the panel still reaches what lies below.
    const auto mask = ButtonFactory::touchFullScreenButton();
    mask->setSwallowTouches(false);
    mask->registerBeganEventHandler([this](const Touch&) { Close(); });
    _mask = addChild(mask, -1);
    _root->addChild(ButtonFactory::touchButton(_size));
    if (!_isSingle) _AddPhrases();
    _AddEmotes();
    _root->addChild(ButtonFactory::pictureButton("#battle_chat3.png", [this] { Close(); }),
                    {.at = _size.center(), .name = "closeChat"});
}

void BattleQuickChat::_AddPhrases() {
    const Vec2 first{-PhrasePitch.x / 2, _size.height / 2 - 10 - 173 / 2.f + PhrasePitch.y};
    for (int number = 1; const char* phrase : BattleChatDefined::QuickArray) {
        const int place = number - 1;
        const Vec2 at = first + Vec2{place % QuickColCount * PhrasePitch.x, -(place / QuickColCount) * PhrasePitch.y};
        const auto face = NineSlice::create("#battle_chat2.png", PhraseButton);
        const auto label = face->addChild(BattleWidgets::words(phrase, 20), PhraseButton.center());
        label->setAlignment(Align::Center);
        label->setMaxSize({PhraseButton.width - 12, PhraseButton.height - 4});
        const auto send = [this, number] {
            if (BattleGameModule::Current()->ChatModule().SendQuickMsg(number)) Close();
        };
        _root->addChild(ButtonFactory::faceButton(face, send), {.at = at, .name = phrase});
        ++number;
    }
}

void BattleQuickChat::_AddEmotes() {
    using BattleChatDefined::EmojiCount;
    for (int number = 1; number <= EmojiCount; ++number) {
        const Vec2 at{(number - (EmojiCount + 1) / 2.f) * EmotePitch, -_size.height / 2 + 34};
        const auto send = [this, number] {
            if (BattleGameModule::Current()->ChatModule().SendEmojiMsg(number)) Close();
        };
        _root->addChild(ButtonFactory::pictureButton(fmt::format("#emoji_{}.png", number), send),
                        {.at = at, .name = fmt::format("emote{}", number)});
    }
}

void BattleQuickChat::Close() {
    if (!_mask) return;
    std::exchange(_mask, nullptr)->removeFromParent();
    _root->runAction(moveTo(PopTime, BattleGameControllerView::At(BattleGameControllerView::ChatPlace)));
    _root->runAction(sequence({scaleTo(PopTime, ClosedScale), call([this] {
                                   if (const auto callback = _onClose) callback();
                                   removeFromParent();
                               })}));
}
