// Starts a match from the lobby: alone or as a pair, competitive or challenge. The face of the big button follows the
// team and the search. Only the server changes the team: this node sends a request, and redraws when the scene reports
// the answer. Positioned by its lower right corner.
#pragma once

#include <array>

#include "engine/Node.h"

class ControlButton;
class FragmentPool;
class RadioGroup;
struct GC_CHANGE_MATCH_MODLE;

class MatchStart : public Node {
public:
    enum StartBtnType { startGame, cannotStartGame, readyGame, noReadyGame, cancelGame, matching, FaceCount };

    MatchStart();

private:
    void initChooseGameMode();
    void initBigGameButton();
    static StartBtnType faceOfTeam();
    void updateBigButtonState();
    void updateGameModeBtnState();
    void _OnSelectMode(int selectMode);
    void onClickGameModel(int type);
    void receiveSynMatchModle(const GC_CHANGE_MATCH_MODLE& message);

    std::shared_ptr<FragmentPool> _pool;
    std::array<std::shared_ptr<ControlButton>, FaceCount> _faces;
    std::array<std::shared_ptr<ControlButton>, 2> _modes; // solo, duo
    std::shared_ptr<RadioGroup> _gameModelGroup;
};
