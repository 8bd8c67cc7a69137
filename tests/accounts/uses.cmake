list(APPEND USES engine)
