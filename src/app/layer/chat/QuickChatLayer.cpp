#include "app/layer/chat/QuickChatLayer.h"

#include "app/sdk/EventDataStatistics.h"
#include "engine/NineSlice.h"
#include "varogame/BackKey.h"
#include "varogame/BindTableView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {

constexpr Size QuickWindow{563, 171}, QuickList{528, 163}, QuickRow{528, 48};
constexpr float TipX = 421;
constexpr Color QuickTipColor{208, 225, 243}, PhraseColor{22, 65, 94};

// Sent as the cell shows them, in the player's own language.
const std::vector<std::string> Phrases{
    "有一起开车的吗？我666喊的贼棒！",
    "各位~我们决赛圈见，千万不要死的太快哦~！",
    "各位玩开心就好~因为…..这局鸡我吃定了！",
    "加个好友一起玩~我超厉害呦",
    "嘤嘤嘤~~~",
    "不服来尬舞~我要做这里最亮的仔",
    "你们怎么看起来都好弱啊~",
    "看你有点面熟…..好像被我欺负过的一个菜鸡~",
};

class QuickChatCell : public Node {
public:
    explicit QuickChatCell(std::function<void(const std::string& phrase)> onTap) {
        setSize(QuickRow);
        const auto face = Node::create(size());
        _text = face->addChild(label("", {20, PhraseColor, 0}, width() - 20), size().center());
        const auto button =
            addChild(ButtonFactory::faceButton(face, [this, onTap = std::move(onTap)] { onTap(_text->shownText()); }),
                     size().center());
        button->setEnableScroll(true);
    }

    void SetText(const std::string& phrase) { _text->setStringByKey(LocalText(phrase)); }

private:
    std::shared_ptr<UILanguageLabel> _text;
};

} // namespace

QuickChatLayer::QuickChatLayer() {
    addChild(ButtonFactory::touchFullScreenButton([this] { removeFromParent(); }));
    onBackKey(*this, [this] { removeFromParent(); });
    const auto tip = addChild(Sprite::create("#pb_chat_quick_arrow.png"), {.anchor = Anchor::Bottom});
    tip->setColor(QuickTipColor);
    const auto window = addChild(Node::create(QuickWindow), Vec2{-TipX, tip->height() - 2});
    window->addChild(ButtonFactory::touchButton(QuickWindow), QuickWindow.center());
    window->addChild(NineSlice::create("#pb_chat_quick_bg.png", QuickWindow), QuickWindow.center());
    const auto list = window->addChild(BindTableView<std::string, QuickChatCell>::create(
                                           {.viewSize = QuickList, .cellSize = QuickRow, .space = 2, .top = 15}),
                                       (QuickWindow.center() - QuickList.center()));
    list->init(
        BindArray(Phrases),
        [this] { return std::make_shared<QuickChatCell>([this](const std::string& phrase) { _OnSelect(phrase); }); },
        [](QuickChatCell& cell, const std::string& phrase, CellPlace) { cell.SetText(phrase); });
}

void QuickChatLayer::_OnSelect(const std::string& phrase) {
    EventDataStatistics::event("selectQuickMsg", Json::object({{"msg", phrase}}));
    if (_selectCallFunc) _selectCallFunc(phrase);
    removeFromParent();
}

} // namespace classic
