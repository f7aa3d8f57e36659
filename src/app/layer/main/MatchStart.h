// The lobby's way into a match: alone or as a pair, competitive or challenge, and the big button, whose face follows
// the team and the search. It changes no record of its own team; it asks the server, and redraws when the scene tells
// of the answer. Placed by its lower right corner.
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
