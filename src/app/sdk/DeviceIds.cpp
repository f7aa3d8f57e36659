#include "app/sdk/DeviceIds.h"

#include "engine/Modules.h"
#include "host/Analytics.h"
#include "host/Device.h"
#include "host/Host.h"

namespace {

struct Server {
    std::string name;
};

} // namespace

std::string GetPushDeviceToken() { return Host::device().getPushDeviceToken().value_or(""); }
void getGoogleAdId(std::function<void(const std::string&)> callback) {
    Host::analytics().getGoogleAdId(std::move(callback));
}
std::string getAdid() { return Host::analytics().getAdid().value_or(""); }
std::string getIdfa() { return Host::analytics().getIDFA().value_or(""); }

std::string& server_name() { return Modules::lasting<Server>().name; }
