// What the source files of NetworkManager share among themselves.
#pragma once

namespace NetworkState {
// Also runs the sends that were waiting for the logic link.
void markLinkUp();
void markLinkDown();
} // namespace NetworkState
