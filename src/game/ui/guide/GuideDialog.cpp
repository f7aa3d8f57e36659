#include "game/ui/guide/GuideDialog.h"

#include <algorithm>

#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/StencilClip.h"
#include "varogame/RichLabel.h"
#include "varogame/TouchLayer.h"

namespace {
constexpr float CardTextWidth = 270;
constexpr Size CardMargins{100, 44};
constexpr float LeastCardHeight = 104;
constexpr float HeadOverhang = 10;
constexpr float HoleMargin = 10;
constexpr int MaskDarkness = 130;
constexpr float ScreenMargin = 12;
} // namespace

// Dark, and blocks touches, except for a hole over each button.
class GuideDialog::Mask : public TouchLayer {
public:
    Mask() {
        _clip = addChild(StencilClip::create({.inverted = true}));
        _clip->addChild(ColorRect::create(Colors::Black))->setOpacity(MaskDarkness);
        scheduleUpdate([this](float) { PlaceHoles(); });
    }

    void Add(Node& button) {
        const auto hole = _clip->stencil().addChild(NineSlice::create("#pb_white_rounded.png"));
        _holes.push_back({&button, hole});
        PlaceHoles();
    }

protected:
    bool covers(Vec2 world) const override {
        return isVisible() && std::none_of(_holes.begin(), _holes.end(), [&](const Hole& hole) {
                   return hole.button && hole.button->worldBox().contains(world);
               });
    }

private:
    struct Hole {
        Weak<Node> button;
        std::shared_ptr<NineSlice> cut;
    };

    void PlaceHoles() {
        bool isOpen = _holes.empty();
        for (const Hole& hole : _holes) {
            const bool isThere = hole.button && hole.button->isOnStage();
            isOpen |= isThere;
            hole.cut->setVisible(isThere);
            if (!isThere) continue;
            const Rect box = hole.button->worldBox().grown(HoleMargin);
            hole.cut->setSize(box.size());
            hole.cut->setPosition(toLocal(box.center()));
        }
        setVisible(isOpen);
    }

    std::shared_ptr<StencilClip> _clip;
    std::vector<Hole> _holes;
};

std::shared_ptr<GuideDialog> GuideDialog::Create(const LocalText& text) { return std::make_shared<GuideDialog>(text); }

GuideDialog::GuideDialog(const LocalText& text) {
    const auto words = RichLabel::create({.text = text.resolve(), .fontSize = 24, .maxWidth = CardTextWidth});
    const Size size{words->width() + CardMargins.width,
                    std::max(words->height() + CardMargins.height, LeastCardHeight)};
    _card = addChild(Node::create(size), {.at = Director::center(), .anchor = Anchor::Center, .z = 1});
    _card->addChild(NineSlice::create("#ui_guide_card.png", size), size.center());
    _card->addChild(Sprite::create("#guide_icon1.png"), Vec2{HeadOverhang, size.height / 2});
    _card->addChild(words, Vec2{size.width / 2 + CardMargins.width / 4, size.height / 2});
    _card->setScale(0.3f);
    _card->runAction(Actions::ease(Ease::BackOut, Actions::scaleTo(0.25f, 1)));
}

void GuideDialog::AddMask() {
    if (!_mask) _mask = addChild(std::make_shared<Mask>());
}

void GuideDialog::AddButton(Node& node) {
    AddMask();
    _mask->Add(node);
}

void GuideDialog::SetPos(float x, float y) {
    const Size screen = Director::size();
    const Size room{_card->width() / 2 + ScreenMargin, _card->height() / 2 + ScreenMargin};
    const Vec2 place = Director::center() + Vec2{x, y};
    _card->setPosition({std::clamp(place.x, room.width + HeadOverhang * 4, screen.width - room.width),
                        std::clamp(place.y, room.height, screen.height - room.height)});
}

void GuideDialog::Destory(float seconds) {
    after(seconds, [this] { removeFromParent(); });
}
