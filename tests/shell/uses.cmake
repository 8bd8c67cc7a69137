list(APPEND USES JNI::JVM robot painter sandbox_web)
set_property(SOURCE ${folder}/JavaHostTest.cpp PROPERTY COMPILE_DEFINITIONS
  HOST_CLASSES="$<TARGET_PROPERTY:host,CLASSDIR>")
set_property(SOURCE ${folder}/LaunchTest.cpp ${folder}/DownloadTest.cpp ${folder}/SoundSwitchTest.cpp PROPERTY COMPILE_DEFINITIONS
  PACKAGE="${CMAKE_BINARY_DIR}/sandbox/package" RESOURCE_PACK="${CMAKE_BINARY_DIR}/sandbox/sounds/pack")
add_dependencies(shell host package)
