#include "app/i18n/Strings.h"

#include "engine/Json.h"
#include "engine/Modules.h"

namespace Strings {
namespace {

struct State {
    std::string language;
    Json texts;
};
State& state() { return Modules::get<State>(); }

} // namespace

void initByLanguage(const std::string& language) {
    state() = {language, Json::readFile("string/string_" + language + ".json").value_or(Json())};
}

const std::string& getLanguage() { return state().language; }

std::string getString(std::string_view id) { return state().texts[id].asString(); }

} // namespace Strings
