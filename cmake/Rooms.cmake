# Sources are found by folder: adding a file needs no change here.

file(CONFIGURE OUTPUT ${PROJECT_BINARY_DIR}/empty.cpp CONTENT "")

add_library(precompiled OBJECT ${PROJECT_BINARY_DIR}/empty.cpp)
target_link_libraries(precompiled PRIVATE libraries)
target_precompile_headers(precompiled PRIVATE
    <algorithm> <array> <chrono> <cmath> <cstdint> <deque> <filesystem> <functional> <map> <memory> <numbers>
    <optional> <set> <span> <sstream> <string> <string_view> <unordered_map> <unordered_set> <variant> <vector>
    <fmt/format.h>)

# Adds the sources to `target`. All sources of a folder are compiled as one unit, which is several times faster. So
# names that are local to a file must be unique in its folder. In the folders listed here each file is a unit of its
# own, because many of them have a local `State`.
set(COMPILED_APART src/engine src/engine/text src/varogame src/app/manager)
function(add_units target)
    foreach(source ${ARGN})
        cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${PROJECT_SOURCE_DIR} OUTPUT_VARIABLE path)
        cmake_path(GET path PARENT_PATH folder)
        if(folder IN_LIST COMPILED_APART)
            target_sources(${target} PRIVATE ${source})
        else()
            string(REPLACE "/" "_" unit ${folder})
            # A unit of too many files would need more memory than a small computer has.
            list(APPEND files_${unit} ${source})
            list(LENGTH files_${unit} count)
            math(EXPR part "${count} / 25")
            if(part GREATER 0)
                string(APPEND unit "_${part}")
            endif()
            string(REGEX REPLACE "^src/" "" include ${path})
            list(APPEND units ${unit})
            string(APPEND unit_${unit} "#include \"${include}\"\n")
        endif()
    endforeach()
    list(REMOVE_DUPLICATES units)
    foreach(unit ${units})
        # The file contains no absolute path, so that all checkouts share the compiler's cache.
        set(file ${PROJECT_BINARY_DIR}/units/${unit}.cpp)
        file(CONFIGURE OUTPUT ${file} CONTENT "${unit_${unit}}")
        target_sources(${target} PRIVATE ${file})
    endforeach()
endfunction()

# add_room(name places...): a static library of single files and whole folders, without a folder's main.cpp and without
# the files of earlier rooms.
function(add_room name)
    add_library(${name} STATIC)
    target_precompile_headers(${name} REUSE_FROM precompiled)
    foreach(place ${ARGN})
        set(path ${CMAKE_CURRENT_SOURCE_DIR}/${place})
        if(IS_DIRECTORY ${path})
            file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${path}/*.cpp)
            get_property(housed GLOBAL PROPERTY HOUSED)
            list(REMOVE_ITEM sources ${path}/main.cpp ${housed})
            add_units(${name} ${sources})
        else()
            set(sources ${path})
            target_sources(${name} PRIVATE ${path})
        endif()
        set_property(GLOBAL APPEND PROPERTY HOUSED ${sources})
    endforeach()
endfunction()

# add_program(name main.cpp libraries...)
function(add_program name main)
    add_executable(${name} ${main})
    target_link_libraries(${name} PRIVATE ${ARGN})
endfunction()
