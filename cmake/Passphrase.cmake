# What the packaged database is enciphered with: a setting of the build, 18 letters and digits. A build that is told none
# makes one up for itself and keeps it.
set(DATABASE_PASSPHRASE "" CACHE STRING "Passphrase of the packaged database")
if(NOT DATABASE_PASSPHRASE)
  string(RANDOM LENGTH 18 made_up)
  set(DATABASE_PASSPHRASE ${made_up} CACHE STRING "Passphrase of the packaged database" FORCE)
endif()
