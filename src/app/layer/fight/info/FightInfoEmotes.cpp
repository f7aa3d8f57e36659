#include "app/layer/fight/info/FightInfoEmotes.h"

#include <charconv>

#include "Settings.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/fight/controls/ControlColumn.h"
#include "app/layer/fight/info/FightInfoPartners.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerEffects.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/ui/JoystickCDTimer.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/battle/BattleWidgets.h"
#include "game/ui/dance/DanceCell.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {

constexpr float EmoteHeight = 625, EmotePause = 3;
constexpr Size DanceRoom{230, 120};
constexpr float DancesHeight = 120, AllHeight = 289, PanelWidth = 244;
constexpr float PanelMiddle = 525, PanelFromColumn = 57; // to its right edge
constexpr float DancesMiddle = 460;                      // a panel of dances alone fits below the buffs
constexpr size_t DancesInRow = 3, PhrasesInRow = 2;
constexpr int Phrases = 6;
constexpr float PhraseTime = 2;
constexpr int ToEveryone = 1, ToTeam = 2;

std::shared_ptr<Node> rowsOf(const Nodes& cells, size_t inRow, Vec2 gap) {
    Nodes rows;
    for (size_t first = 0; first < cells.size(); first += inRow) {
        const size_t last = std::min(first + inRow, cells.size());
        rows.push_back(row(
            Nodes(cells.begin() + static_cast<ptrdiff_t>(first), cells.begin() + static_cast<ptrdiff_t>(last)), gap.x));
    }
    return column(rows, gap.y, Align::Left);
}

std::string phraseKey(int number) { return fmt::format("chatMsg{}", number); }

// The number that another player has sent; 0 for any other text.
int numberOf(const std::string& content) {
    int number = 0;
    const char* end = content.data() + content.size();
    const auto result = std::from_chars(content.data(), end, number);
    return result.ec == std::errc() && result.ptr == end && number > 0 ? number : 0;
}

} // namespace

FightInfoEmotes::FightInfoEmotes(const FightInfoPartners& heads) : _heads(heads) {
    buildPanel();
    const auto toggle = [this] {
        if (!_emoji_btn->isEnabled()) return;
        showPanel(!_emoji_bg->isVisible());
        EventDataStatistics::event("clickEmojiBtn");
    };
    _emoji_btn = addChild(BattleWidgets::slotButton("#btn_emoji.png", toggle),
                          {.at = controlColumn(EmoteHeight), .name = "emotes"});
    DesktopKeys::AddShortcut(*_emoji_btn, Key::Enter, {10, 12}, toggle);
    _timer = addChild(JoystickCDTimer::CreateBySprite(
                          {.bg = "#slot_shadow_small.png", .time = "#slot_shadow_small.png", .cd = EmotePause}),
                      controlColumn(EmoteHeight));
    _timer->RegisterFinishCallBack([this] { _emoji_btn->setEnabled(true); });
    listen<GC_CHAT_MESSAGE>(this, &FightInfoEmotes::receiveChatMessage);
    listen<GRENADE_LIST>(this, [this](const GRENADE_LIST& list) {
        if (list.isOpen) showPanel(false);
    });
    listen<PARTNER_IS_DEAD>(this, [this](const PARTNER_IS_DEAD& event) {
        if (event.userId == UserInfo::getUserId()) showPanel(false);
    });
}

void FightInfoEmotes::enterPhase(Phase phase) {
    setVisible(phase != Phase::Jump);
    if (phase != Phase::Prepare) showPanel(false);
}

void FightInfoEmotes::enterObserve() { setVisible(false); }

// --- The panel.

void FightInfoEmotes::buildPanel() {
    const bool hasPhrases = !GameManager::isSingleMode() && !IS_OVERSEAS();
    const Size size{PanelWidth, hasPhrases ? AllHeight : DancesHeight};
    _emoji_bg = addChild(Node::create(size),
                         {.at = controlColumn(hasPhrases ? PanelMiddle : DancesMiddle) - Vec2{PanelFromColumn, 0},
                          .anchor = Anchor::Right});
    onBackKey(*_emoji_bg, [this] { showPanel(false); });
    showPanel(false);
    _emoji_bg->addChild(ButtonFactory::touchButton(size), size.center());
    _emoji_bg->addChild(NineSlice::create("#pb_black_rounded.png", size), size.center())->setOpacity(170);
    _emoji_bg->addChild(dances(), Vec2{(size.width - DanceRoom.width) / 2, 0});
    if (hasPhrases) {
        const float middle = (DancesHeight + AllHeight) / 2;
        _emoji_bg->addChild(phrases(), {.at = Vec2{size.width / 2, middle}, .anchor = Anchor::Center});
    }
}

std::shared_ptr<Node> FightInfoEmotes::dances() {
    constexpr Size Cell{66, 88};
    const auto view = ScrollView::create(DanceRoom);
    Nodes cells;
    for (const int id : UserInfo::getDances()) {
        const auto cell = DanceCell::Create();
        cell->SetData({id, UserInfo::getEquipSkin()});
        cell->RegisterClickCallFunc([this](int dance) { emojiCallback(Dance, dance); });
        cells.push_back(Node::create(Cell));
        cells.back()->addChild(cell,
                               {.at = Cell.center(), .anchor = Anchor::Center, .scale = Cell.height / cell->Side});
    }
    if (cells.empty()) {
        view->addChild(label("NoEmotes", Style::Note, DanceRoom.width - 20), DanceRoom.center());
    } else {
        view->setContent(rowsOf(cells, DancesInRow, {16, 5}));
    }
    return view;
}

std::shared_ptr<Node> FightInfoEmotes::phrases() {
    constexpr Size PhraseButton{112, 53};
    Nodes buttons;
    for (int number = 1; number <= Phrases; ++number) {
        const auto button = UIButton::create([this, number] { emojiCallback(Phrase, number); });
        button->init9Sprite("#emoji_btn_bg.png", PhraseButton);
        button->addChild(paragraph(LocalText(phraseKey(number)), {18, Colors::White, 1},
                                   {PhraseButton.width - 12, PhraseButton.height - 6}, Align::Center),
                         PhraseButton.center());
        buttons.push_back(button);
    }
    return rowsOf(buttons, PhrasesInRow, {6, 2});
}

// The open panel lies over the other displays, even over the news, whose lines slide in over the button.
void FightInfoEmotes::showPanel(bool shown) {
    _emoji_bg->setVisible(shown);
    setZ(shown ? 2 : 1);
    EventManager::dispatchEvent(EMOTE_PANEL{shown});
}

void FightInfoEmotes::emojiCallback(Kind kind, int id) {
    showPanel(false);
    SendCG_CHAT_MESSAGE({.channel = static_cast<int8_t>(GameManager::isSingleMode() ? ToEveryone : ToTeam),
                         .msgType = static_cast<int16_t>(kind),
                         .content = std::to_string(id)});
    _emoji_btn->setEnabled(false);
    _timer->Run();
}

// --- What is heard.

void FightInfoEmotes::receiveChatMessage(const GC_CHAT_MESSAGE& message) {
    Player* sender = GameManager::getPlayer(message.senderId);
    const int number = numberOf(message.content);
    if (!sender || number == 0) return;
    if (message.msgType == Phrase && number <= Phrases && showPhrase(*sender, number)) {
        playEffect(fmt::format("music_{}/effect_chat_1_{}.wav", i18n::getLangageFolder(), number));
    }
    const bool isHeard = GameManager::isSingleMode() || sender->IsSelf() || GameManager::isPartner(message.senderId);
    if (message.msgType == Dance && isHeard) sender->Effects().playDance(std::to_string(number));
}

bool FightInfoEmotes::showPhrase(Player& sender, int number) const {
    using namespace Actions;
    const bool isPartner = GameManager::isPartner(sender.UserId());
    const auto words = label(LocalText(phraseKey(number)), {22, Colors::White});
    const Action vanish = sequence({delay(PhraseTime), removeSelf()});
    if (GameManager::isSingleMode() || sender.IsSelf() || (isPartner && sender.isInSelfPlayerScreen())) {
        constexpr int BubbleZ = 999;
        constexpr Rect BubbleCentre{52, 20, 2, 2};
        const auto bubble = sender.addChild(
            NineSlice::create("#emoji_chat_self.png", {std::max(words->width() + 40, 195.F), 72}, BubbleCentre),
            {.at = Vec2{50, 180}, .z = BubbleZ});
        bubble->addChild(words, bubble->size().center() + Vec2{0, 6});
        bubble->runAction(vanish);
        return true;
    }
    Node* head = isPartner ? _heads.HeadOf(sender.UserId()) : nullptr;
    if (!head) return false;
    head->addChild(words, {.at = Vec2{105, 0}, .anchor = Anchor::Left})->runAction(vanish);
    return true;
}

} // namespace classic
