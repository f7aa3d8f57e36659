// The application object: sets up the search paths, the version and the state file, and enters the loading scene.
#pragma once

#include <string_view>

#include "framework/AppBase.h"

class MyApp : public AppBase {
public:
    // In the writable folder; an updated file there hides the packaged file of the same name.
    static constexpr std::string_view UpdateFolder = "new_version";
    // Tells the version of the packaged files.
    static constexpr std::string_view PackagedManifest = "app/manifest/project.manifest";

    // Starts the client, or starts it over with a new application object.
    static void start();
    // Sets up the local state store.
    static void _InitLocalPB();

    void run() override;

protected:
    void onEnterBackground() override;
    void onFirstBackKey() override;
    void onExit() override;
};
