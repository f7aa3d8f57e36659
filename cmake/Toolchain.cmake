set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/bin)
set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1 -D_GLIBCXX_ASSERTIONS")
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG -Wno-stringop-overflow")

# Parameter records leave fields out on purpose, and a folder's unit includes sources as if they were headers; the
# others, also the one above, are false alarms of GCC 12's optimiser, which clang doesn't know. A player's build never
# stops at a warning.
add_compile_options(-Wall -Wextra "$<$<CONFIG:Debug>:-Werror>" -Wno-missing-field-initializers -Wno-subobject-linkage
                    -Wno-maybe-uninitialized -Wno-restrict -Wno-array-bounds
                    "$<$<CXX_COMPILER_ID:Clang,AppleClang>:-Wno-unknown-warning-option>")

if(CORVAN_SANITIZE)
    set(undefined undefined,float-cast-overflow) # the first leaves the second out
    add_compile_options(-fsanitize=address,${undefined} -fno-sanitize-recover=${undefined})
    # The checks hold millions of addresses: a program at a fixed place needn't relocate them at every start.
    add_link_options(-fsanitize=address,${undefined} -no-pie)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # With these settings checkouts in different folders share their objects, precompiled header and all.
    set(CMAKE_CXX_COMPILER_LAUNCHER
        env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_INODECACHE=1
        CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()
