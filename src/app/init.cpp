#include "app/init.h"

#include "app/belongings/Belongings.h"
#include "app/i18n/i18n.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/ConfigTables.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/manager/data/TitleDataManager.h"
#include "app/sdk/JVAuthorization.h"
#include "app/sdk/VideoManager.h"
#include "app/utility/GameInfo.h"
#include "app/utility/Sound.h"
#include "engine/Audio.h"
#include "engine/Modules.h"
#include "engine/Pictures.h"
#include "engine/ui/Control.h"
#include "game/esc/G_LauncherModule.h"
#include "game/tables/GameData.h"
#include "game/tables/LuckDrawTables.h"
#include "game/tables/RankAwardData.h"
#include "game/ui/Announcements.h"
#include "game/ui/BattleCampsite/BattleCaSkillsInfo.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/equipment/data/EquipSource.h"

namespace {
// Before their first use, so that a wrong row is reported at start-up.
void loadTables() {
    G_Utility::LoadMatchTables();
    G_LauncherModule::Init();
    EquipSource::getInstance();
    BattleCaDataManager::getInstance();
    BattleCaSkillsInfo::readTable();
    SkinDataManager::readTable();
    LuckDrawTables::Read();
    TitleDataManager::getInstance();
    RankAwardData::getInstance();
    DataManager::loadConfigFiles();
    DataManager::loadItemTable();
    LoadWeapon();
}
} // namespace

void Init::cleanPreload() {
    Modules::reset();
    Pictures::removeUnused();
    // Nothing holds the handles of looping sounds any more, so they are stopped here.
    Audio::stopAllEffects();
}

void Init::loadModules() {
    Belongings::listen();
    NetworkManager::init();
    Announcements::listen();
    JVAuthorization::init();
    GameManager::addVolumeChangeHandler();
    GameManager::addMicPermissionHandler();
    GameInfo::initMicState();
    i18n::getInstance();
    Control::installClick(playClick);
    DataManager::init();
    GetVideoManager();
    loadTables();
}
