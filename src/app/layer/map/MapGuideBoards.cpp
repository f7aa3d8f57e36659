#include "app/layer/map/MapGuideBoards.h"

#include "app/i18n/i18n.h"
#include "app/layer/guide/PropGuideDescribe.h"
#include "app/manager/GameManager.h"
#include "app/mapinfo/MapRecords.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "app/utility/UserInfo.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "varogame/RichLabel.h"

namespace classic {
namespace {

constexpr int ItemBoard = 1;
constexpr float BoardHeight = 67; // of the picture's middle
constexpr int HintBoardLift = 100;
constexpr float TypingSpeed = 6; // characters a second
constexpr float ReadingTime = 2;

// Players with few cups get the beginners' hints.
struct HintList {
    std::string_view key;
    int count;
};
constexpr HintList BeginnerHints{"beginner_hint", 6}, MatchHints{"match_hint", 37};
constexpr int BeginnerCups = 10;

// The number of characters: counts every byte that doesn't continue one.
float lengthOf(std::string_view text) {
    return static_cast<float>(std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; }));
}

} // namespace

MapGuideBoards::~MapGuideBoards() = default;

void MapGuideBoards::Clear() {
    _guideProps.clear();
    _guideDescribe.reset();
}

void MapGuideBoards::updateGuideProps(float dt, const Player& followed) {
    if (GameManager::getSceneState() == 2) return;
    updateTips(dt);
    constexpr float AroundBoards = 100;
    auto left = std::exchange(_guideProps, {});
    for (const GuideProp& prop : GameManager::getGuideProps(_map.View().grown(AroundBoards))) {
        const auto present = left.extract(prop.id);
        Board& board = _guideProps[prop.id] = present ? present.mapped() : createBoard(prop);
        if (board.label && !_tips.empty()) addHint(board);
    }
    for (const auto& [id, board] : left) board.node->removeFromParent();
    updateDescribe(followed);
}

void MapGuideBoards::updateTips(float dt) {
    _tipsDt += dt;
    if (_tipsDt <= _updateDelay && _tipsIndex != 0) return;
    _tipsDt = 0;
    const HintList& list = UserInfo::getCups() > BeginnerCups ? MatchHints : BeginnerHints;
    const int index = Random::between(1, list.count);
    if (std::exchange(_tipsIndex, index) == index) return;
    _tips = i18n::text(fmt::format("{}_{}", list.key, index));
    _updateDelay = lengthOf(_tips) / TypingSpeed + ReadingTime;
}

MapGuideBoards::Board MapGuideBoards::createBoard(const GuideProp& prop) const {
    const bool isItem = prop.type == ItemBoard;
    const Vec2 foot = prop.box.center() - Vec2{0, BoardHeight};
    const int z = GameManager::getZorder(foot.y) + (isItem ? 0 : HintBoardLift);
    Board board{.node = _map.DynamicLayer().addChild(Node::create(), foot, z)};
    board.node->addChild(Sprite::create(isItem ? "#fight_guide_board.png" : "#fight_guide_board_2.png"),
                         Vec2{0, BoardHeight});
    if (isItem) {
        board.node->addChild(Sprite::create(fmt::format("props/item_icon_{}.png", prop.prop)),
                             {.at = Vec2{-20, 91}, .scale = 0.5F});
    } else {
        board.label = board.node->addChild(
            RichLabel::create({.fontSize = 20, .fontColor = {53, 33, 9}, .maxWidth = 220}), Vec2{0, 70});
    }
    return board;
}

// Each hint is shown on one board only.
void MapGuideBoards::addHint(Board& board) {
    board.label->setString(RichLabel::escape(std::exchange(_tips, {})));
    board.label->playAnimation(TypingSpeed);
}

void MapGuideBoards::updateDescribe(const Player& followed) {
    const auto boards = GameManager::judgePlayerInGuideProps(followed.Movement().CurrPos());
    const bool isOpen = _guideDescribe && !boards.empty() && boards.front().prop == _guideDescribe->getId();
    if (isOpen) return;
    if (_guideDescribe) std::exchange(_guideDescribe, nullptr)->removeFromParent();
    if (boards.empty() || boards.front().type != ItemBoard) return;
    _guideDescribe = PropGuideDescribe::create(boards.front().prop);
    const Vec2 above{152, _guideDescribe->getSize().height / 2 + 80};
    _map.HighLayer().addChild(_guideDescribe, boards.front().box.center() + above);
}

} // namespace classic
