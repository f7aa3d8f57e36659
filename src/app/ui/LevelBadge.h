// The four picture numbers of a player's level badge, for levels from 1. The numeral counts levels, the texture steps
// of 5, the frame steps of 25 and the board steps of 125.
#pragma once

constexpr int getLVBoardType(int lv) { return (lv + 124) / 125; }
constexpr int getLVFrameType(int lv) { return (lv + 124) % 125 / 25 + 1; }
constexpr int getLVTextureType(int lv) { return lv < 1 ? 0 : (lv - 1) % 25 / 5 + 1; }
constexpr int getLVRomeLv(int lv) { return (lv + 4) % 5 + 1; }
