#include "MyApp.h"
#include "app/i18n/i18n.h"
#include "app/utility/GameInfo.h"
#include "engine/Pictures.h"

void i18n::reload(const std::string& languageType) {
    const std::string folder = getLangageFolder();
    GameInfo::setLanguageType(languageType);
    MyApp::start();
    Pictures::removeSheet(fmt::format("ui_{}.plist", folder));
    Pictures::removeSheet(fmt::format("ui_fight_{}.plist", folder));
}
