set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_POSITION_INDEPENDENT_CODE ON)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

if(NOT CMAKE_BUILD_TYPE)
  set(CMAKE_BUILD_TYPE Release CACHE STRING "" FORCE)
endif()

option(SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)

# Battle results must be the same on every machine: no fused or reordered floating point.
add_compile_options(-ffp-contract=off -fno-fast-math -Wall -Wextra -Wno-missing-field-initializers)
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
  add_compile_options(-Wno-restrict)  # GCC 12 sees overlaps in short strings that are none
else()
  # A class whose init takes what it shows hides the one that takes nothing.
  add_compile_options(-Wno-overloaded-virtual)
  # Programs and libraries share precompiled headers.
  set(CMAKE_CXX_COMPILE_OPTIONS_PIE -fPIC)
endif()

# Keeps programs with the sanitizers on from spending most of their time on the stacks of all that is allocated, and
# on what was freed.
set(SANITIZER_THRIFT malloc_context_size=4:quarantine_size_mb=4:allocator_release_to_os_interval_ms=-1)
if(SANITIZE)
  # Some checks take the compiler long and find little: accesses beyond an object or through a null pointer end in the
  # address sanitizer anyway, hardly any object is taken for one of a derived class without asking it, and none lies askew.
  add_compile_options(-fsanitize=address,undefined -fno-sanitize=object-size,vptr,null,alignment
                      -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
  if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    add_compile_options(-fsanitize-address-use-after-return=never)
  endif()
endif()

# Compiler and linker work a quarter faster when they take their memory in large pieces.
set(launcher ${CMAKE_COMMAND} -E env
    GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=67108864:glibc.malloc.mmap_threshold=1073741824)
set(CMAKE_CXX_LINKER_LAUNCHER ${launcher})
find_program(CCACHE ccache)
if(CCACHE)
  if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    set(sloppy ,pch_defines)
  endif()
  # What a source includes is known when it is compiled; ccache needn't look for it before.
  list(APPEND launcher CCACHE_DEPEND=1 CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
       CCACHE_SLOPPINESS=time_macros,include_file_mtime,include_file_ctime${sloppy} ${CCACHE})
endif()
set(CMAKE_CXX_COMPILER_LAUNCHER ${launcher})

# Libraries only name their objects: nobody takes them elsewhere.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcs --thin <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")

find_program(LLD ld.lld)
if(LLD)
  # Mostly several programs are linked at the same time.
  add_link_options(-fuse-ld=lld -Wl,--threads=1)
endif()
