# add_floor(NAME FOLDER dir USES targets...): a static library of all sources below FOLDER.
# Its tests, where there are any, lie in tests/NAME and become the program NAME_tests.
# A folder without sources passes on what it uses, so that floors can be built one after the other.
set_property(GLOBAL PROPERTY FLOORS "")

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
  set_property(GLOBAL APPEND PROPERTY FLOORS ${name})
endfunction()

function(add_subdirectory_if_present folder)
  if(EXISTS ${CMAKE_SOURCE_DIR}/${folder}/CMakeLists.txt)
    add_subdirectory(${CMAKE_SOURCE_DIR}/${folder})
  endif()
endfunction()

# One test program for each folder below tests/. What a folder needs beyond its own floor
# it names in tests/NAME/uses.cmake, a list called USES.
function(add_floor_tests)
  # They need neither a screen nor a loudspeaker, and use none. The search for leaks stumbles, now and then, over what
  # threads of the graphics driver keep for themselves: it leaves that out.
  set(environment "SDL_VIDEODRIVER=offscreen" "SDL_AUDIODRIVER=dummy" "UBSAN_OPTIONS=print_stacktrace=1"
                  "LSAN_OPTIONS=suppressions=${CMAKE_SOURCE_DIR}/tests/leaks.txt:print_suppressions=0"
                  "ASAN_OPTIONS=intercept_tls_get_addr=0")
  add_library(places STATIC ${CMAKE_SOURCE_DIR}/tests/Places.cpp)
  target_include_directories(places PRIVATE ${CMAKE_SOURCE_DIR})
  target_compile_definitions(places PRIVATE SOURCE_ROOT="${CMAKE_SOURCE_DIR}/" PACKAGE="${CMAKE_BINARY_DIR}/sandbox/package/")
  # The headers that tests of the upper floors begin with, precompiled.
  get_property(upper GLOBAL PROPERTY USERS_OF_PROTOCOL_HEADER)
  file(WRITE ${CMAKE_BINARY_DIR}/test_header.cpp "")
  add_library(test_header OBJECT ${CMAKE_BINARY_DIR}/test_header.cpp)
  target_link_libraries(test_header PRIVATE protocol localdb GTest::gtest GTest::gmock)
  target_precompile_headers(test_header PRIVATE <gmock/gmock.h> <gtest/gtest.h> <protocol/VLProtocol.pb.h>)
  file(GLOB folders CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/*)
  foreach(folder ${folders})
    get_filename_component(name ${folder} NAME)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    if(NOT sources)
      continue()
    endif()
    set(USES "")
    include(${folder}/uses.cmake OPTIONAL)
    add_executable(${name}_tests ${sources})
    target_include_directories(${name}_tests PRIVATE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/tests)
    if(TARGET ${name})
      target_link_libraries(${name}_tests PRIVATE ${name})
    endif()
    target_link_libraries(${name}_tests PRIVATE ${USES} GTest::gtest GTest::gmock GTest::gtest_main Threads::Threads places)
    if(name IN_LIST upper)
      target_precompile_headers(${name}_tests REUSE_FROM test_header)
    endif()
    add_test(NAME ${name} COMMAND ${name}_tests --gtest_brief=1)
    set_tests_properties(${name} PROPERTIES ENVIRONMENT "${environment}")
  endforeach()
endfunction()
