#include "game/ui/BattleCampsite/BattleCaCell.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"

namespace {
constexpr float Small = 0.1f; // a star's scale as it appears

// All in seconds, except the scale.
struct Twinkle {
    float firstDelay, wait, scale, stay, pause;
};
constexpr std::array<Twinkle, 3> Twinkles{
    {{0, 0, 1, 0.2f, 0.1f}, {0.3f, 0.1f, 0.6f, 0.2f, 0.2f}, {0.7f, 0.2f, 0.6f, 0.2f, 0.3f}}};

std::string frameOf(std::string_view frames, int level) {
    return fmt::format("#{}{}.png", frames, std::clamp(level, 1, 5));
}

void twinkle(Node& star, const Twinkle& times, const Rect& range) {
    using namespace Actions;
    const auto jump = [range](Node& self) {
        self.setPosition({Random::real(range.x, range.right()), Random::real(range.y, range.top())});
        self.setScale(Small);
    };
    star.runAction(forever(sequence({delay(times.wait), parallel({scaleTo(0.6f, times.scale), fadeIn(0.6f)}),
                                     delay(times.stay), fadeOut(0.6f), delay(times.pause), callWith(jump)})));
}
} // namespace

BattleCaCell::BattleCaCell(const Look& look) : _frames(look.frames) {
    initSprite(frameOf(_frames, 1));
    registerControlEventHandler([this] {
        if (_item) choose();
    });
    const Size size = this->size();
    _name = face().addChild(label("", {look.nameSize, Colors::White, 2}, size.width - 26),
                            {.at = Vec2{size.width / 2, look.nameY}, .anchor = Anchor::Center, .z = 1});
    _badge = face().addChild(Sprite::create(i18n::getSpriteName("#battleCa_using.png")),
                             {.at = size.at(Anchor::TopRight) + Vec2{3, -1}, .anchor = Anchor::TopRight, .z = 2});
}

void BattleCaCell::SetUI(const BattleCaItem& item) {
    _links.clear();
    _item = item;
    setSpriteFrame(frameOf(_frames, item->level));
    _name->setMyString(ReadyText(item->name));
    showItem();
    follow(item->isUsing.watch([this](bool isUsing) { _badge->setVisible(isUsing); }));
}

void BattleCaCell::removeStars() {
    if (_stars) _stars->removeFromParent();
    _stars = nullptr;
}

void BattleCaCell::AddStarAni(const std::array<Vec2, 3>& starts, const Rect& range) {
    removeStars();
    _stars = face().addChild(Node::create(), 1);
    for (size_t i = 0; i < starts.size(); ++i) {
        const auto star = _stars->addChild(Sprite::create("#battleCa_star.png"), {.at = starts[i], .scale = Small});
        star->setOpacity(0);
        star->after(Twinkles[i].firstDelay, [star = star.get(), i, range] { twinkle(*star, Twinkles[i], range); });
    }
}
