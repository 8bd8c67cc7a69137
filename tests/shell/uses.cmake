list(APPEND USES JNI::JVM demo_player sandbox_web host_classes)
set_property(SOURCE ${folder}/JavaHostTest.cpp PROPERTY COMPILE_DEFINITIONS
  HOST_CLASSES="$<TARGET_PROPERTY:host,CLASSDIR>" SANITIZER_THRIFT="${SANITIZER_THRIFT}")
set_property(SOURCE ${folder}/DownloadTest.cpp PROPERTY COMPILE_DEFINITIONS
  RESOURCE_PACK="${CMAKE_BINARY_DIR}/sandbox/sounds/pack")
# Nobody else waits for them.
add_library(host_classes INTERFACE)
add_dependencies(host_classes host)
