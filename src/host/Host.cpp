#include "host/Host.h"

#include "host/Desktop.h"

namespace Host {
namespace {

// The host outlives every start of the game, so it is in no module registry.
Services& installed() {
    static Services services;
    return services;
}

template <class Service>
Service& pick(std::shared_ptr<Service> Services::*service) {
    static const Services desktop = desktopServices();
    return installed().*service ? *(installed().*service) : *(desktop.*service);
}

} // namespace

Accounts& accounts() { return pick(&Services::accounts); }
Adverts& adverts() { return pick(&Services::adverts); }
Analytics& analytics() { return pick(&Services::analytics); }
DeepLinks& deepLinks() { return pick(&Services::deepLinks); }
Device& device() { return pick(&Services::device); }
Microphone& microphone() { return pick(&Services::microphone); }
PhoneLogin& phoneLogin() { return pick(&Services::phoneLogin); }
Sharing& sharing() { return pick(&Services::sharing); }
Video& video() { return pick(&Services::video); }
Voice& voice() { return pick(&Services::voice); }

void install(Services services) { installed() = std::move(services); }

} // namespace Host
