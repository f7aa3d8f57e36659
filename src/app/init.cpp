#include "app/init.h"

#include "app/i18n/i18n.h"
#include "app/manager/DataManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/VideoManager.h"
#include "app/utility/GameInfo.h"
#include "app/utility/JVAuthorization.h"
#include "engine/Audio.h"
#include "engine/Modules.h"
#include "engine/Pictures.h"
#include "game/GameData.h"
#include "game/esc/G_LauncherModule.h"

void Init::cleanPreload() {
    Modules::reset();
    Pictures::removeUnused();
    // Nobody holds the handle of a looping sound any more.
    Audio::stopAllEffects();
}

void Init::loadModules() {
    NetworkManager::init();
    JVAuthorization::init();
    GameManager::addVolumeChangeHandler();
    GameManager::addMicPermissionHandler();
    GameInfo::initMicState();
    i18n::getInstance();
    DataManager::init();
    GetVideoManager();
    G_Utility::LoadMatchTables();
    G_LauncherModule::Init();
}
