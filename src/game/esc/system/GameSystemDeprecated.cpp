#include "game/esc/system/GameSystemDeprecated.h"

#include "game/esc/system/ContactSystemDeprecated.h"
#include "game/esc/system/HeartBeatSystem.h"
#include "game/esc/system/MainAutoPathSystem.h"
#include "game/esc/system/MainBrawlerSystem.h"
#include "game/esc/system/MoveSystemDeprecated.h"
#include "game/esc/system/MoveToSystem.h"
#include "game/esc/system/PrefabSystem.h"

GameSystemDeprecated::GameSystemDeprecated() {
    Add<HeartBeatSystem>();
    Add<ContactSystemDeprecated>();
    Add<MainBrawlerSystem>();
    Add<MoveToSystem>();
    Add<MoveSystemDeprecated>();
    Add<PrefabSystem>();
    Add<MainAutoPathSystem>();
}
