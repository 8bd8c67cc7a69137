list(APPEND USES JNI::JVM)
set_property(SOURCE ${folder}/JavaHostTest.cpp PROPERTY COMPILE_DEFINITIONS
  HOST_CLASSES="$<TARGET_PROPERTY:host,CLASSDIR>")
add_dependencies(shell host)
