#include "app/layer/main/MatchStart.h"

#include "app/events/LobbyEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/main/FragmentPool.h"
#include "app/layer/main/MainButtons.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/scenes/LoadGameScene.h"
#include "app/utility/GameMarks.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Sprite.h"
#include "engine/ui/ControlButton.h"
#include "game/GameDefined.h"
#include "varogame/Look.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr Size PanelSize{392, 316};
constexpr Size FaceSize{368, 157};
constexpr Size ModeSize{107, 65};
constexpr float SecondRow = 219, ThirdRow = 286;
constexpr int Solo = 1, Duo = 2;
constexpr int Competitive = 1, Challenge = 2;
constexpr int ChosenOpacity = 255, OtherOpacity = 100;

// The server's numbers for the first generation's matches.
namespace ClassicModes {
constexpr int SOLO = 3, DUO = 4, DUNGEON_SOLO = 5, DUNGEON_DUO = 6;
}

int modeOfPair(int gameModel) { return gameModel == Competitive ? ClassicModes::DUO : ClassicModes::DUNGEON_DUO; }

// The tutorial leads only into a competitive solo match, so it isn't used for any other.
bool needsTutorial() {
    return UserInfo::getCups() == 0 && !GameInfo::isTutorialDone() && DataManager::gameModeData().selectMode != Duo &&
           DataManager::getGameModelType() == Competitive;
}

void startMatching() {
    if (needsTutorial()) return Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::GameGuideScene));
    const GameModeData& data = DataManager::gameModeData();
    const int gameModel = DataManager::getGameModelType();
    if (data.selectMode == Duo) {
        NetworkManager::sendAsyncMessage(
            CG_MATCH_MAKING{.matchMode = modeOfPair(gameModel), .aiMode = 0, .matchPartner = data.autoMatch});
    } else {
        const int mode = gameModel == Competitive ? ClassicModes::SOLO : ClassicModes::DUNGEON_SOLO;
        NetworkManager::sendAsyncMessage(CG_MATCH_MAKING{.matchMode = mode, .aiMode = 0, .matchPartner = 0});
    }
}

void tellWhyNot() {
    constexpr const char* Reasons[] = {"member_not_ready", "member_offline", "member_in_game"}; // for the codes from 2
    const int code = DataManager::gameModeData().isAllMemberReadyBegan;
    if (code >= 2 && code <= 4) Toast::show(Reasons[code - 2]);
}

struct Face {
    const char* picture;
    const char* text;
    void (*tap)();
};
constexpr Face Faces[MatchStart::FaceCount] = {
    {"#main_start.png", "开始游戏", startMatching},
    {"#main_gray.png", "队友未同意", tellWhyNot},
    {"#main_start.png", "准备", [] { NetworkManager::sendAsyncMessage(CG_MATCH_READY_STATE{.state = 1}); }},
    {"#main_gray.png", "取消准备", [] { NetworkManager::sendAsyncMessage(CG_MATCH_READY_STATE{.state = 0}); }},
    {"#main_gray.png", "取消匹配", [] { NetworkManager::sendAsyncMessage(CG_CANCEL_MATCH_MAKING{}); }},
    {"#main_gray.png", "匹配中", nullptr},
};
} // namespace

MatchStart::MatchStart() {
    setSize(PanelSize);
    setAnchor(Anchor::BottomRight);
    _pool = addChild(std::make_shared<FragmentPool>(), Vec2{86, SecondRow});
    initChooseGameMode();
    initBigGameButton();
    updateBigButtonState();
    listen<REFRESH_MAIN_BIG_BUTTON>(this, &MatchStart::updateBigButtonState);
    listen<REFRESH_MAIN_SELECT_MODE>(this, &MatchStart::updateGameModeBtnState);
    listen<GC_CHANGE_MATCH_MODLE>(this, &MatchStart::receiveSynMatchModle);
    // The "Go" of a task. In the village, the hero walks there instead.
    listen<MainMapGoto>(this, [this](const MainMapGoto& event) {
        const int type = event.type == G_GameDefined::TriggerTypes::Dungeon ? Challenge : Competitive;
        if (type == DataManager::getGameModelType()) return;
        _gameModelGroup->setHighlightedByIndex(type);
        onClickGameModel(type);
    });
}

void MatchStart::initChooseGameMode() {
    constexpr const char* Names[] = {"solo", "duo"};
    const float middle = PanelSize.width / 2;
    for (const int mode : {Solo, Duo}) {
        const auto button =
            ControlButton::create({.normal = "#main_btn_bg1.png"}, ModeSize, [this, mode] { _OnSelectMode(mode); });
        button->setCascadeOpacity(true);
        button->face().setCascadeOpacity(true);
        button->addChild(label(Names[mode - 1], Style::Body, 88), button->size().center() + Vec2{0, 3});
        button->setName(Names[mode - 1]);
        _modes[mode - 1] = addChild(button, Vec2{mode == Solo ? 214.f : 326.f, SecondRow});
    }
    _gameModelGroup = addChild(RadioGroupFactory::createGameModelGroup([this](int type) { onClickGameModel(type); }),
                               Vec2{middle, ThirdRow});
    _gameModelGroup->setHighlightedByIndex(DataManager::getGameModelType());
}

void MatchStart::initBigGameButton() {
    const Vec2 middle{PanelSize.width / 2, 91};
    addChild(Sprite::create("#main_start_bg.png"), middle);
    for (size_t type = 0; type < std::size(Faces); ++type) {
        const Face& face = Faces[type];
        const auto button = ControlButton::create({.normal = face.picture}, FaceSize, face.tap);
        button->addChild(label(face.text, {36, Colors::White, 4, Colors::Black}, 250),
                         button->size().center() + Vec2{0, 8});
        button->setEnabled(face.tap != nullptr);
        _faces[type] = addChild(button, middle);
    }
}

MatchStart::StartBtnType MatchStart::faceOfTeam() {
    const GameModeData& data = DataManager::gameModeData();
    if (data.memberCount <= 1) return data.isMatching ? cancelGame : startGame;
    if (data.isCaptain) {
        if (data.isMatching) return cancelGame;
        return data.isAllMemberReadyBegan == 1 ? startGame : cannotStartGame;
    }
    if (data.isMatching) return matching;
    return data.isSelfReady == 1 ? noReadyGame : readyGame;
}

void MatchStart::updateBigButtonState() {
    const StartBtnType shown = faceOfTeam();
    for (size_t type = 0; type < _faces.size(); ++type) _faces[type]->setVisible(type == shown);
    // A team always plays as a pair.
    if (DataManager::gameModeData().memberCount > 1) DataManager::gameModeData().selectMode = Duo;
    updateGameModeBtnState();
}

void MatchStart::updateGameModeBtnState() {
    const GameModeData& data = DataManager::gameModeData();
    for (const int mode : {Solo, Duo}) {
        const bool isChosen = !data.isMatching && data.selectMode == mode;
        _modes[mode - 1]->setOpacity(isChosen ? ChosenOpacity : OtherOpacity);
    }
}

void MatchStart::_OnSelectMode(int selectMode) {
    GameModeData& data = DataManager::gameModeData();
    if (data.selectMode == selectMode) return;
    if (data.isMatching) return Toast::show("game_is_matching");
    if (data.memberCount == 1) {
        data.selectMode = selectMode;
        updateGameModeBtnState();
    } else if (!data.isCaptain) {
        Toast::show("only_captain_use");
    } else if (selectMode == Solo) {
        Toast::show("team_num_error");
    }
}

void MatchStart::onClickGameModel(int type) {
    const GameModeData& data = DataManager::gameModeData();
    if (!data.isCaptain || data.isMatching) {
        _gameModelGroup->setHighlightedByIndex(DataManager::getGameModelType());
        return Toast::show(data.isCaptain ? "game_is_matching" : "only_captain_use");
    }
    _pool->ShowGameModel(type);
    DataManager::setGameModelType(type);
    if (data.memberCount > 1) NetworkManager::sendAsyncMessage(CG_CHANGE_MATCH_MODLE{.matchMode = modeOfPair(type)});
}

void MatchStart::receiveSynMatchModle(const GC_CHANGE_MATCH_MODLE& message) {
    const int type = message.matchMode == ClassicModes::DUNGEON_DUO ? Challenge : Competitive;
    if (type == DataManager::getGameModelType()) return;
    DataManager::setGameModelType(type);
    _gameModelGroup->setHighlightedByIndex(type);
}
