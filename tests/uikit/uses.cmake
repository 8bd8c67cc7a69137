list(APPEND USES robot)
