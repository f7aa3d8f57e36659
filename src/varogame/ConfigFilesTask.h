// Reads the configuration documents of the VIP, season, trial, trophy-road and sales screens, "data/<kind>.json".
#pragma once

#include <functional>
#include <map>

#include "engine/Json.h"

class ConfigFilesTask {
public:
    enum class ConfigFiles { Vip, SeasonTask, WeaponTrial, Honor, Sales };
    // A missing or broken file is logged and left out.
    using DataList = std::map<ConfigFiles, Json>;

    void registerFinishEvent(std::function<void(const DataList&)> handler) { _onFinish = std::move(handler); }
    // The handler has run when this returns.
    void debugReadAllFiles() const;

private:
    std::function<void(const DataList&)> _onFinish;
};
