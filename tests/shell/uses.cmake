list(APPEND USES JNI::JVM robot painter)
set_property(SOURCE ${folder}/JavaHostTest.cpp PROPERTY COMPILE_DEFINITIONS
  HOST_CLASSES="$<TARGET_PROPERTY:host,CLASSDIR>")
set_property(SOURCE ${folder}/LaunchTest.cpp PROPERTY COMPILE_DEFINITIONS PACKAGE="${CMAKE_BINARY_DIR}/sandbox/package")
add_dependencies(shell host package)
