// What the season's and the egg's prizes are, for the screens that lead on to where they are used.
#pragma once

namespace SeasonDefine {

enum class PrizesTypes { None, Flag, Umbrella, Fragment, Trial };

} // namespace SeasonDefine
