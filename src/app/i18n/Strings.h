// The first generation's texts by id, from "string/string_<language>.json".
// Nothing that runs uses them: texts come from `i18n`.
#pragma once

#include <string>
#include <string_view>

namespace Strings {

void initByLanguage(const std::string& language);
const std::string& getLanguage();
// "" when there is none.
std::string getString(std::string_view id);

} // namespace Strings
