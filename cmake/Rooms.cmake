# Sources are found by folder: adding a file needs no change here.

file(CONFIGURE OUTPUT ${PROJECT_BINARY_DIR}/empty.cpp CONTENT "")

add_library(precompiled OBJECT ${PROJECT_BINARY_DIR}/empty.cpp)
target_link_libraries(precompiled PRIVATE libraries)
target_precompile_headers(precompiled PRIVATE
    <algorithm> <array> <chrono> <cmath> <cstdint> <deque> <filesystem> <functional> <map> <memory> <numbers>
    <optional> <set> <span> <sstream> <string> <string_view> <unordered_map> <unordered_set> <variant> <vector>
    <fmt/format.h>)

# A static library of every source below `folder`, but for a main.cpp.
function(add_room name folder)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    add_library(${name} STATIC ${sources})
    target_precompile_headers(${name} REUSE_FROM precompiled)
endfunction()

# add_program(name main.cpp libraries...)
function(add_program name main)
    add_executable(${name} ${main})
    target_link_libraries(${name} PRIVATE ${ARGN})
endfunction()
