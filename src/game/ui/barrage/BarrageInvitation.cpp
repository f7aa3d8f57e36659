#include "game/ui/barrage/BarrageInvitation.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/utility/TextTools.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "game/GameDefined.h"
#include "game/ui/barrage/BarrageFactory.h"
#include "game/ui/barrage/BarragePieces.h"
#include "game/ui/barrage/BarrageTexts.h"
#include "game/ui/main/MainViewModule.h"
#include "game/utility/Requests.h"
#include "varogame/ButtonFactory.h"
#include "varogame/RichLabel.h"

namespace {

constexpr float Raised = 5;

std::string textOfInvitation(BarragePieces& pieces, int gameType) {
    using namespace G_GameDefined;
    if (gameType == GameTypes::M_Sports) return i18n::text("barrage_CreateInvitationBarrage_1", {pieces.Name(1)});
    if (gameType != GameTypes::M_Dungeon) return {};
    const std::string dungeon = replaceAll(replaceAll(BarrageTexts::DungeonName(pieces.Number(4)), "<", ""), ">", "");
    return i18n::text("barrage_CreateInvitationBarrage_2", {pieces.Name(1), dungeon});
}

bool hasPartner() { return MainViewModule::get().Team().Number() > 1; }

void teamUpWith(int64_t userId, int gameType) {
    if (MainViewModule::get().checkUnlockState(MainViewModule::TeammatchTimes)) return;
    if (hasPartner()) return Toast::show("onthenteam");
    NetworkManager::sendEachMessage(CG_INVITE_PLAYER_MATCH{.userId = userId, .gameType = gameType});
    G_Utility::SendStatisticsEvent("invite_team", Json::object({{"invite_type", 1}, {"game_tsype", gameType}}));
    Toast::show("sentinvitation");
}

} // namespace

std::shared_ptr<Node> BarrageInvitation::Create(BarragePieces& pieces) {
    if (hasPartner()) return nullptr;
    const int64_t inviter = pieces.Number(2);
    const int gameType = static_cast<int>(pieces.Number(6));
    const auto words = RichLabel::create({.text = textOfInvitation(pieces, gameType), .fontSize = 30});
    if (pieces.IsBroken()) return nullptr;

    const bool isOwn = inviter == UserInfo::getUserId();
    const Size size{words->width() + (isOwn ? 66.f : 100.f), BarrageFactory::Height};
    const Vec2 middle{size.width / 2 - 40, Raised};
    const auto comment = Node::create();
    comment->setSize(size);
    const auto button = comment->addChild(
        ButtonFactory::faceButton(BarrageFactory::Ground(size.width), [=] { teamUpWith(inviter, gameType); }),
        {.at = middle, .name = "teamUp"});
    button->enableEffect(false);
    button->setEnabled(!isOwn);
    if (isOwn) comment->addChild(NineSlice::create("#barrage_label_box.png", size), middle);
    comment->addChild(Sprite::create(pieces.Word(3) == "1" ? "#oneself_boy_icon.png" : "#oneself_girl_icon.png"),
                      Vec2{-14, Raised});
    comment->addChild(words, {.at = Vec2{0, Raised}, .anchor = Anchor::Left});
    if (!isOwn) comment->addChild(Sprite::create("#clickicon.png"), Vec2{words->width() + 25, Raised});
    return comment;
}
