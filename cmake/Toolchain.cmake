set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/bin)
set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1 -D_GLIBCXX_ASSERTIONS")
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG -Wno-stringop-overflow")

# Two warnings are off because of what we do on purpose: parameter records leave out fields, and a folder's unit
# includes sources like headers. The other three, and the one above, are false alarms of GCC 12's optimizer; clang
# doesn't know them. Warnings stop only debug builds, never a player's.
add_compile_options(-Wall -Wextra "$<$<CONFIG:Debug>:-Werror>" -Wno-missing-field-initializers -Wno-subobject-linkage
                    -Wno-maybe-uninitialized -Wno-restrict -Wno-array-bounds
                    "$<$<CXX_COMPILER_ID:Clang,AppleClang>:-Wno-unknown-warning-option>")

if(CORVAN_SANITIZE)
    set(undefined undefined,float-cast-overflow) # `undefined` doesn't include the second one
    add_compile_options(-fsanitize=address,${undefined} -fno-sanitize-recover=${undefined})
    # The checks contain millions of addresses. A program at a fixed address needn't relocate them at every start.
    add_link_options(-fsanitize=address,${undefined} -no-pie)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # With these settings checkouts in different folders share their objects and precompiled headers. So source paths
    # are relative to the checkout: otherwise a failed test could point into another checkout.
    add_compile_options(-ffile-prefix-map=${PROJECT_SOURCE_DIR}/=)
    set(CMAKE_CXX_COMPILER_LAUNCHER
        env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_INODECACHE=1
        CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()
