// What the loading scene reads from the web before it connects: the configuration document, the server's state and
// the list of servers.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Json;

struct ServerState {
    bool isOpen = false;
    std::string closeContent;
    int64_t openTime = 0; // Unix milliseconds
};

struct ServerAddress {
    std::string host;
    int port = 0;
};

namespace StartDocuments {
// Hands the document's `data` to the client configuration, the network manager and the settings.
void applyConfiguration(const Json& data);
// Nothing unless the text is a JSON object.
std::optional<ServerState> readServerState(std::string_view text);
// The entries of a balancing list that name a host and a port.
std::vector<ServerAddress> readServerList(std::string_view text);
} // namespace StartDocuments
