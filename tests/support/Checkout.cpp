#include "tests/support/Checkout.h"

#include <filesystem>

#include "engine/Files.h"

// The build links to the files that people wrote, so such a link leads to the checkout.
std::string checkoutFolder() {
    const std::string file = "res/i18n/en/local.json";
    const std::string path = std::filesystem::canonical(Files::packageFolder() + file);
    return path.substr(0, path.size() - file.size());
}
