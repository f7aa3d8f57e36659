#include "app/layer/weapon/view/RankEmblem.h"

#include "app/ui/LightSweep.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr int RanksOfAnEmblem = 5;
constexpr std::string_view Silhouette = "#main_honor_icon_0.png";
constexpr float SizeOnSweep = 2; // of the emblem
} // namespace

RankEmblem::RankEmblem() {
    _group = addChild(Node::create());
    _icon = _group->addChild(Sprite::create("#main_cup.png"));
    _group->addChild(label("荣誉", {16, Colors::Black, 0}, 46), Vec2{0, 17}, 2);
    _number = _group->addChild(UIBMLabel::Create({.text = "", .font = NumberFont, .size = 26}), Vec2{0, -8}, 2);
}

void RankEmblem::SetRank(int rank) {
    _rank = rank;
    _icon->setPicture(fmt::format("#main_honor_icon_{}.png", std::max(rank, 0) / RanksOfAnEmblem + 1));
    _number->Set(rank);
}

void RankEmblem::RunShock(float time) {
    using namespace Actions;
    _group->stopAction(_shock);
    _shock = _group->runAction(forever(sequence({moveTo(0.1f, {0, 5}), moveTo(0.1f, {})})));
    after(time, [this, shock = _shock] { _group->stopAction(shock); });
}

void RankEmblem::RunUp(int rank) {
    using namespace Actions;
    _group->runAction(sequence({scaleTo(0.2f, 2), scaleTo(0.2f, 1.2f), call([this] { _Flash(); }), scaleTo(0.2f, 3),
                                call([this, rank] { SetRank(rank); }), scaleTo(0.2f, SizeOnSweep),
                                call([this] { sweepLight(*this, Silhouette, SizeOnSweep); }), delay(0.4f),
                                scaleTo(0.2f, 1), call([this] { RunShock(); })}));
}

void RankEmblem::RunDown(int rank) {
    using namespace Actions;
    _group->runAction(sequence({scaleTo(0.2f, 2), scaleTo(0.2f, 1.2f), call([this, rank] { SetRank(rank); }),
                                scaleTo(0.2f, 2), scaleTo(0.2f, 1), call([this] { RunShock(); })}));
}

void RankEmblem::_Flash() {
    const auto white = _group->addChild(Sprite::create(Silhouette), 3);
    white->setOpacity(0);
    white->runAction(Actions::sequence({Actions::fadeIn(0.2f), Actions::removeSelf()}));
}
