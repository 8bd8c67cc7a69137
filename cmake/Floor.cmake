# add_floor(NAME FOLDER dir USES targets...): a static library of all sources below FOLDER.
# Its tests, where there are any, lie in tests/NAME and become the program NAME_tests.
# A folder without sources passes on what it uses, so that floors can be built one after the other.
set_property(GLOBAL PROPERTY FLOORS "")

option(BATCHES "Compile sources in batches; without, one by one, as suits daily work on a few of them" ON)

# compile_in_batches(TARGET SOURCES...): about 16 sources of a folder are compiled as one, which saves reading their headers
# so often. A source's batch follows from its folder and name alone, so that a new one rebuilds only its own batch.
function(compile_in_batches target)
  if(NOT BATCHES)
    return()
  endif()
  set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
  if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
    # The sources of a batch count as headers, whose unnamed namespaces would be suspect.
    target_compile_options(${target} PRIVATE -Wno-subobject-linkage)
  endif()
  foreach(source ${ARGN})
    get_filename_component(folder ${source} DIRECTORY)
    string(MD5 key ${folder})
    list(APPEND folders ${key})
    list(APPEND in_${key} ${source})
  endforeach()
  list(REMOVE_DUPLICATES folders)
  foreach(key ${folders})
    # Twice as many batches where a folder has doubled.
    list(LENGTH in_${key} count)
    set(batches 1)
    while(count GREATER 16)
      math(EXPR batches "${batches} * 2")
      math(EXPR count "${count} / 2")
    endwhile()
    foreach(source ${in_${key}})
      get_filename_component(folder ${source} DIRECTORY)
      get_filename_component(folder ${folder} NAME)
      get_filename_component(name ${source} NAME_WE)
      string(MD5 hash ${name})
      string(SUBSTRING ${hash} 0 4 hash)
      math(EXPR batch "0x${hash} % ${batches}")
      set_property(SOURCE ${source} PROPERTY UNITY_GROUP ${folder}_${batch})
    endforeach()
  endforeach()
endfunction()

# add_headers(NAME USES targets... HEADERS headers...): what many sources begin with, read once for all targets that are
# given it with use_headers. Only Clang gains by that, and sources that are compiled one by one show what they lack.
function(add_headers name)
  cmake_parse_arguments(SHARED "" "" "USES;HEADERS" ${ARGN})
  if(NOT BATCHES OR NOT CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    return()
  endif()
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/${name}.cpp CONTENT "")
  add_library(${name} OBJECT ${CMAKE_BINARY_DIR}/${name}.cpp)
  # What the engine uses defines macros.
  target_link_libraries(${name} PRIVATE ${SHARED_USES} PkgConfig::MEDIA PkgConfig::SERVICES)
  # Else ccache would take none for the same as another one.
  target_compile_options(${name} PRIVATE "SHELL:-Xclang -fno-pch-timestamp")
  target_precompile_headers(${name} PRIVATE ${SHARED_HEADERS})
endfunction()

function(use_headers target name)
  if(TARGET ${name})
    target_precompile_headers(${target} REUSE_FROM ${name})
  endif()
endfunction()

function(add_floor name)
  cmake_parse_arguments(FLOOR "" "FOLDER" "USES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${FLOOR_FOLDER}/*.cpp)
  if(NOT sources)
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE ${FLOOR_USES})
    return()
  endif()
  add_library(${name} STATIC ${sources})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/src)
  foreach(used ${FLOOR_USES})
    if(TARGET ${used})
      target_link_libraries(${name} PUBLIC ${used})
    endif()
  endforeach()
  target_link_libraries(${name} PUBLIC Threads::Threads)
  compile_in_batches(${name} ${sources})
  set_property(GLOBAL APPEND PROPERTY FLOORS ${name})
endfunction()

function(add_subdirectory_if_present folder)
  if(EXISTS ${CMAKE_SOURCE_DIR}/${folder}/CMakeLists.txt)
    add_subdirectory(${CMAKE_SOURCE_DIR}/${folder})
  endif()
endfunction()

# One test program for each folder below tests/. What a folder needs beyond its own floor
# it names in tests/NAME/uses.cmake, a list called USES. Programs that take long say so there by a COST, and start first;
# the longest are run in several PARTS, beside one another.
function(add_floor_tests)
  add_library(places STATIC ${CMAKE_SOURCE_DIR}/tests/Places.cpp)
  target_include_directories(places PRIVATE ${CMAKE_SOURCE_DIR})
  target_compile_definitions(places PRIVATE SOURCE_ROOT="${CMAKE_SOURCE_DIR}/" PACKAGE="${CMAKE_BINARY_DIR}/sandbox/package/"
                             PAINTED="${CMAKE_BINARY_DIR}/painted/" PAINTER="$<TARGET_FILE:painter>")
  # Their own code runs so shortly that it isn't worth improving.
  get_directory_property(options COMPILE_OPTIONS)
  add_compile_options($<$<AND:$<CONFIG:Debug>,$<CXX_COMPILER_ID:Clang>>:-O0>)
  add_headers(test_headers USES session GTest::gtest GTest::gmock
              HEADERS ${most_used} <gmock/gmock.h> <gtest/gtest.h> <tests/DemoPlayer.h> <tests/Everywhere.h>
                      <engine/controls/EditBox.h> <engine/text/Label.h> <localdb/RowTable.h> <localdb/Texts.h>
                      <model/city/City.h> <model/guide/Mission.h> <model/role/Role.h> <model/troops/TroopHelper.h>
                      <net/Notices.h> <uikit/boxes/BMMessageBox.h>)
  add_library(test_main STATIC ${CMAKE_SOURCE_DIR}/tests/LastWords.cpp ${CMAKE_SOURCE_DIR}/tests/Main.cpp)
  target_include_directories(test_main PRIVATE ${CMAKE_SOURCE_DIR})
  target_link_libraries(test_main PUBLIC base GTest::gtest)
  target_compile_definitions(test_main PRIVATE SANITIZER_THRIFT="${SANITIZER_THRIFT}")
  # A server that says what a test tells it to.
  add_library(scripted_server STATIC ${CMAKE_SOURCE_DIR}/tests/ScriptedServer.cpp)
  target_link_libraries(scripted_server PUBLIC envelopes)
  use_headers(scripted_server protocol_headers)
  # The demo player and his world, whom most tests of screens begin with.
  add_library(demo_player STATIC ${CMAKE_SOURCE_DIR}/tests/DemoPlayer.cpp ${CMAKE_SOURCE_DIR}/tests/Everywhere.cpp
                                 ${CMAKE_SOURCE_DIR}/tests/Memories.cpp ${CMAKE_SOURCE_DIR}/tests/PackageTest.cpp)
  target_include_directories(demo_player PUBLIC ${CMAKE_SOURCE_DIR})
  target_link_libraries(demo_player PUBLIC session robot painter world packaged_files places GTest::gtest GTest::gmock)
  use_headers(demo_player test_headers)
  file(GLOB folders CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/*)
  foreach(folder ${folders})
    get_filename_component(name ${folder} NAME)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    if(NOT sources)
      continue()
    endif()
    set(USES "")
    set(COST 0)
    set(PARTS 1)
    include(${folder}/uses.cmake OPTIONAL)
    add_executable(${name}_tests ${sources})
    target_include_directories(${name}_tests PRIVATE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/tests)
    if(TARGET ${name})
      target_link_libraries(${name}_tests PRIVATE ${name})
    endif()
    target_link_libraries(${name}_tests PRIVATE ${USES} GTest::gtest GTest::gmock test_main Threads::Threads places)
    compile_in_batches(${name}_tests ${sources})
    if("demo_player" IN_LIST USES OR "scripted_server" IN_LIST USES)
      use_headers(${name}_tests test_headers)
    endif()
    foreach(part RANGE 1 ${PARTS})
      set(test ${name})
      if(PARTS GREATER 1)
        set(test ${name}_${part})
      endif()
      math(EXPR index "${part} - 1")
      add_test(NAME ${test} COMMAND ${name}_tests --gtest_brief=1)
      # A program that stays on its core spares the others a note of each page that it gives back.
      set_tests_properties(${test} PROPERTIES COST ${COST} PROCESSOR_AFFINITY ON
        ENVIRONMENT "GTEST_TOTAL_SHARDS=${PARTS};GTEST_SHARD_INDEX=${index}")
    endforeach()
    list(APPEND programs ${name}_tests)
  endforeach()
  set_directory_properties(PROPERTIES COMPILE_OPTIONS "${options}")
  # All that ctest runs.
  add_custom_target(tests ALL DEPENDS ${programs} client package_ar)
endfunction()
