// The medal of a trophy-road rank, with its level on a plate below. Positioned by the medal's center.
//     if (const auto medal = HonorRankMedal::CreateByCups(user.cups)) addChild(medal, at);
#pragma once

#include "engine/Node.h"

class Sprite;

class HonorRankMedal : public Node {
public:
    // Null when the cups reach no rank.
    static std::shared_ptr<HonorRankMedal> CreateByCups(int cups);
    static std::shared_ptr<HonorRankMedal> Create(int kind, int level) {
        return std::make_shared<HonorRankMedal>(kind, level);
    }
    // The low byte of `code` is the level, and the rest is the kind.
    static std::shared_ptr<HonorRankMedal> Create(int code) { return Create(code >> 8, code & 0xFF); }

    HonorRankMedal(int kind, int level);

    // Changes the medal at once.
    void SetRank(int kind, int level);
    void SetRank(int code) { SetRank(code >> 8, code & 0xFF); }
    // These change the medal with a swell, and for a promotion also with a sweep of light.
    void RankUp(int kind, int level) { _Swell(kind, level, true); }
    void RankDown(int kind, int level) { _Swell(kind, level, false); }

private:
    void showRank();
    void _Swell(int kind, int level, bool isPromotion);

    int _type;
    int _lv;
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<Sprite> _number;
    float _scale = 1; // before the swelling
};
