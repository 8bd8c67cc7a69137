# Tells the builds of the game apart where their use is counted: a setting of the build, 24 lower-case hexadecimal
# characters. A build that is told none makes one up for itself and keeps it.
set(ANALYTICS_APP_KEY "" CACHE STRING "App key for the analytics")
if(NOT ANALYTICS_APP_KEY)
  string(RANDOM LENGTH 24 ALPHABET 0123456789abcdef made_up)
  set(ANALYTICS_APP_KEY ${made_up} CACHE STRING "App key for the analytics" FORCE)
endif()
