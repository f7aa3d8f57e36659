// The kinds of prizes in a season or an egg, for screens that lead to the page where the prize is used.
#pragma once

namespace SeasonDefine {

enum class PrizesTypes { None, Flag, Umbrella, Fragment, Trial };

} // namespace SeasonDefine
