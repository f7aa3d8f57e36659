#include "app/layer/profile/ProfileCardPage.h"

#include "app/dialog/NameDialog.h"
#include "app/dialog/SignatureDialog.h"
#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/profile/PersonLevelHelpLayer.h"
#include "app/layer/profile/ProfileFormats.h"
#include "app/layer/profile/RankMatchData.h"
#include "app/manager/DialogManager.h"
#include "app/ui/GeneralButton.h"
#include "app/ui/PersonLevelIcon.h"
#include "app/utility/TextTools.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/Progress.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/RankIcon.h"

namespace {
constexpr Size CardBoard{ProfilePageWidth, 250};
constexpr Size RankBoard{(ProfilePageWidth - 12) / 2, ProfilePageHeight - CardBoard.height - 12};
constexpr float NameWidth = 200;
constexpr float SignatureLeft = 560, SignatureWidth = 370;
constexpr int SignatureUnits = 20; // a line
constexpr int OwnProfile = 0;

std::shared_ptr<Node> getRankInfoNode(const char* title, const ProfileInfo::Rank& rank) {
    const auto board = NineSlice::create("#profile_board.png", RankBoard);
    board->addChild(label(title, Style::Heading, RankBoard.width - 40), pinTo(*board, Anchor::Top, {0, 18}));
    const DanData* tier = getDanDataByDanIndex(rank.grade);
    const auto badge = RankIcon::create(rank.grade);
    badge->setScale(1.4f);
    const auto texts = column({label(ReadyText(tier ? tier->name : ""), Style::Body, 220),
                               label(rank.score, Style::Title.in(Palette::Gold), 220)},
                              14);
    board->addChild(row({badge, texts}, 20), pinTo(*board, Anchor::Center, {0, -24}));
    return board;
}
} // namespace

ProfileCardPage::ProfileCardPage(const ProfileInfo& info) {
    RankMatchData::init();
    setSize({ProfilePageWidth, ProfilePageHeight});
    const auto board = addChild(NineSlice::create("#profile_board.png", CardBoard), pinTo(*this, Anchor::Top));
    addPerson(*board, info.user);
    addLevel(*board, info.user);
    addChild(getRankInfoNode("single_paragraph", info.solo), pinTo(*this, Anchor::BottomLeft));
    addChild(getRankInfoNode("double_paragraph", info.duo), pinTo(*this, Anchor::BottomRight));
    if (info.user.identity != OwnProfile) return;
    addOwnButtons(*board);
    listen<CHANGE_NAME>(this, [this] { _name->setMyString(UserInfo::getUserName()); });
    listen<CHANGE_SIGNATURE_SUCCESS>(this,
                                     [this](const CHANGE_SIGNATURE_SUCCESS& event) { showSignature(event.signature); });
}

void ProfileCardPage::addPerson(Node& board, const record::UserInfo& user) {
    board.addChild(G_PhotoCache::CreateHead(user.photo, 102), Vec2{84, 164});
    _name = board.addChild(label(ReadyText(user.nickName), Style::Body, NameWidth),
                           {.at = Vec2{160, 196}, .anchor = Anchor::Left});
    _signature = board.addChild(label({}, Style::Body, SignatureWidth),
                                {.at = Vec2{SignatureLeft, 160}, .anchor = Anchor::Left});
    showSignature(user.signature);
}

void ProfileCardPage::addLevel(Node& board, const record::UserInfo& user) {
    const Vec2 badge{190, 136};
    board.addChild(PersonLevelIcon::create(user.level), {.at = badge, .scale = 0.55f});
    const std::string level = fmt::format("{} {}", i18n::text("lv"), user.level);
    board.addChild(label(ReadyText(level), Style::Body, 200), {.at = badge + Vec2{44, 0}, .anchor = Anchor::Left});

    const auto track =
        board.addChild(Sprite::create("#profile_exp_bg.png"), {.at = Vec2{34, 58}, .anchor = Anchor::Left});
    const auto bar = track->addChild(ProgressBar::create("#profile_exp.png"), track->size().center());
    bar->setPercent(100.f * static_cast<float>(user.exp) / static_cast<float>(std::max(user.maxExp, 1)));
    track->addChild(label(ReadyText(fmt::format("{}/{}", user.exp, user.maxExp)), {20}, track->width() - 30),
                    track->size().center());
    board.addChild(ButtonFactory::pictureButton("#main_question.png", [] { PersonLevelHelpLayer::popup(); }),
                   {.at = Vec2{track->boundingBox().right() + 40, 58}, .name = "levelHelp"});
}

void ProfileCardPage::addOwnButtons(Node& board) {
    const auto rename = [] { DialogManager::openDialog<NameDialog>({.type = NameDialogType::changeName}); };
    board.addChild(ButtonFactory::pictureButton("#oneself_change_name.png", rename),
                   {.at = Vec2{160 + NameWidth + 34, 196}, .name = "changeName"});
    board.addChild(getGeneralButton({.text = "change_signature",
                                     .buttonSize = {150, 60},
                                     .clickSelector = [] { DialogManager::openDialog<SignatureDialog>(); }}),
                   {.at = Vec2{SignatureLeft + 75, 58}, .name = "changeSignature"});
}

void ProfileCardPage::showSignature(const std::string& signature) {
    const std::string text = signature == "SignatureDefault" ? i18n::text(signature) : signature;
    _signature->setMyString(formatNewline(text, SignatureUnits).text);
}
