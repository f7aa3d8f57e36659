# Sources are found by folder: adding a file needs no change here.

file(CONFIGURE OUTPUT ${PROJECT_BINARY_DIR}/empty.cpp CONTENT "")

add_library(precompiled OBJECT ${PROJECT_BINARY_DIR}/empty.cpp)
target_link_libraries(precompiled PRIVATE libraries)
target_precompile_headers(precompiled PRIVATE
    <algorithm> <array> <chrono> <cmath> <cstdint> <deque> <filesystem> <functional> <map> <memory> <numbers>
    <optional> <set> <span> <sstream> <string> <string_view> <unordered_map> <unordered_set> <variant> <vector>
    <fmt/format.h>)

# The sources of a folder are compiled as one unit, which is several times faster: names that are local to a file must
# be unique in its folder. Only in the folders named APART each file stays its own unit: many there keep a `State`.
function(compile_by_folder target)
    cmake_parse_arguments(PARSE_ARGV 1 only "" "" APART)
    get_target_property(sources ${target} SOURCES)
    foreach(source ${sources})
        cmake_path(GET source PARENT_PATH folder)
        cmake_path(RELATIVE_PATH folder BASE_DIRECTORY ${PROJECT_SOURCE_DIR})
        if(NOT folder IN_LIST only_APART)
            string(REPLACE "/" "_" group "${folder}")
            set_source_files_properties(${source} PROPERTIES UNITY_GROUP "${group}")
        endif()
    endforeach()
    set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
endfunction()

# A static library of every source below `folder`, but for a main.cpp.
function(add_room name folder)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    add_library(${name} STATIC ${sources})
    target_precompile_headers(${name} REUSE_FROM precompiled)
    compile_by_folder(${name} APART src/engine src/engine/text src/varogame src/app/manager)
endfunction()

# add_program(name main.cpp libraries...)
function(add_program name main)
    add_executable(${name} ${main})
    target_link_libraries(${name} PRIVATE ${ARGN})
endfunction()
