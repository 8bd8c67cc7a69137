list(APPEND USES JNI::JVM demo_player sandbox_web)
set_property(SOURCE ${folder}/JavaHostTest.cpp PROPERTY COMPILE_DEFINITIONS
  HOST_CLASSES="$<TARGET_PROPERTY:host,CLASSDIR>" SANITIZER_THRIFT="${SANITIZER_THRIFT}")
set_property(SOURCE ${folder}/DownloadTest.cpp PROPERTY COMPILE_DEFINITIONS
  RESOURCE_PACK="${CMAKE_BINARY_DIR}/sandbox/sounds/pack")
add_dependencies(shell host)
