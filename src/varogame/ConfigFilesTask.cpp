#include "varogame/ConfigFilesTask.h"

void ConfigFilesTask::debugReadAllFiles() const {
    using enum ConfigFiles;
    constexpr std::pair<ConfigFiles, const char*> Documents[] = {
        {Vip, "Vip"}, {SeasonTask, "SeasonTask"}, {WeaponTrial, "WeaponTrial"}, {Honor, "Honor"}, {Sales, "Sales"}};
    DataList list;
    for (const auto& [kind, name] : Documents) {
        if (auto document = Json::readFile(std::string("data/") + name + ".json")) list[kind] = std::move(*document);
    }
    if (_onFinish) _onFinish(list);
}
