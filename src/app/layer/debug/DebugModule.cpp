#include "app/layer/debug/DebugModule.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Modules.h"

namespace {
constexpr const char* Folders[] = {"cn", "en"};
} // namespace

DebugModule& DebugModule::getInstance() { return Modules::get<DebugModule>(); }

void DebugModule::reset() { *this = {}; }

std::vector<RadioTab> DebugModule::getLangageRadiosArray() { return {{"中文"}, {"英文"}}; }

int DebugModule::getLanguageIndex() {
    if (_langageType) return _langageType;
    const auto* found = std::ranges::find(Folders, i18n::getLangageFolder());
    return _langageType = found == std::end(Folders) ? 0 : static_cast<int>(found - Folders) + 1;
}

void DebugModule::onChangeLanguage(int index) {
    if (index != getLanguageIndex()) i18n::reload(Folders[index - 1]);
}

void DebugModule::sendDebugMsg() const {
    SendCG_GAME_TEST_VALUE(
        {.death = _death.value, .addExp = _addExp.value, .addGold = _addGold.value, .gradeScore = _addScore.value});
}
