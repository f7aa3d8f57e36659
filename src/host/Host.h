// The interfaces to the phone's native code and the platform SDKs; include a service's own header to call it. The
// desktop's services are used unless a port or a test has installed others.
//
// Rules for every service: false or an empty optional means that the call could not be made, and its callback will
// then never run. Callbacks run on the game thread, possibly much later and after their scene has gone.
#pragma once

#include <memory>

namespace Host {

class Accounts;
class Adverts;
class Analytics;
class DeepLinks;
class Device;
class Microphone;
class PhoneLogin;
class Sharing;
class Video;
class Voice;

Accounts& accounts();
Adverts& adverts();
Analytics& analytics();
DeepLinks& deepLinks();
Device& device();
Microphone& microphone();
PhoneLogin& phoneLogin();
Sharing& sharing();
Video& video();
Voice& voice();

struct Services {
    std::shared_ptr<Accounts> accounts;
    std::shared_ptr<Adverts> adverts;
    std::shared_ptr<Analytics> analytics;
    std::shared_ptr<DeepLinks> deepLinks;
    std::shared_ptr<Device> device;
    std::shared_ptr<Microphone> microphone;
    std::shared_ptr<PhoneLogin> phoneLogin;
    std::shared_ptr<Sharing> sharing;
    std::shared_ptr<Video> video;
    std::shared_ptr<Voice> voice;
};

// Replaces all services, for the rest of the process. For a service that is left empty, the desktop's is used.
void install(Services services);

} // namespace Host
