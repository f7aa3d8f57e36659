# Everything comes from Debian's packages; tools/install-packages lists them.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
pkg_check_modules(PACKAGES REQUIRED IMPORTED_TARGET
    sdl2 SDL2_image SDL2_mixer freetype2 pugixml libcurl openssl libenet libsodium spdlog)

add_library(libraries INTERFACE)
target_link_libraries(libraries INTERFACE PkgConfig::PACKAGES Threads::Threads)
target_include_directories(libraries INTERFACE ${PROJECT_SOURCE_DIR}/src)
