// The identifiers that the host knows for this device, "" where it has none, and the store-review flag.
#pragma once

#include <functional>
#include <string>

std::string GetPushDeviceToken();
// Android only; elsewhere the callback never runs.
void getGoogleAdId(std::function<void(const std::string& id)> callback);
std::string getAdid();
std::string getIdfa();

// The server that the build talks to, if the start-up named one. It outlives a reset of the modules.
std::string& server_name();
inline bool UtilIsReview() { return server_name() == "apple"; }
