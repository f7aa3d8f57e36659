// The local server's self-signed certificate for 127.0.0.1 and localhost. It is made on the spot, so that no private
// key lies in the repository; the client trusts it through `Settings::serverCertificate`.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

struct Certificate {
    // PEM files.
    std::string certificateFile;
    std::string keyFile;

    // A new one in `folder`, in place of a former one. Nothing, with a line in the log, when it can't be written.
    static std::optional<Certificate> makeIn(const std::filesystem::path& folder);
};
