#include "app/layer/skin/SkinDataManager.h"

#include "engine/Modules.h"

SkinDataManager& SkinDataManager::getInstance() { return Modules::get<SkinDataManager>(); }
