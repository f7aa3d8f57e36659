#include "game/esc/G_LauncherModule.h"

#include <map>

#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/tables/GameData.h"

namespace {

struct LauncherModule {
    void Init() {
        isRead = true;
        source.clear();
        data.clear();
        const Json list = G_Utility::ReadData("launcherData").value_or(Json{});
        for (const Json& row : list.items()) {
            if (std::optional<LauncherData> entry = ReadLauncherData(row)) data.push_back(std::move(*entry));
        }
        Index();
    }

    void Index() {
        for (const LauncherData& entry : data) source[entry.id] = entry;
    }

    bool isRead = false;
    std::vector<LauncherData> data;
    std::map<int, LauncherData> source;
};

LauncherModule& launchers() {
    auto& module = Modules::get<LauncherModule>();
    if (!module.isRead) module.Init();
    return module;
}

} // namespace

void G_LauncherModule::Init() { Modules::get<LauncherModule>().Init(); }

void G_LauncherModule::SetData(std::vector<LauncherData> data) {
    launchers().data = std::move(data);
    Reload();
}

std::vector<LauncherData>& G_LauncherModule::Data() { return launchers().data; }

void G_LauncherModule::Reload() { launchers().Index(); }

const LauncherData* G_LauncherModule::Get(int id) {
    const auto& source = launchers().source;
    if (const auto found = source.find(id); found != source.end()) return &found->second;
    logError("[LauncherModule] Get({}) fail !", id);
    return nullptr;
}

const LauncherData& G_LauncherModule::Require(int id) {
    static const LauncherData Idle{.data = std::make_shared<BulletData>()};
    const LauncherData* entry = Get(id);
    return entry ? *entry : Idle;
}
