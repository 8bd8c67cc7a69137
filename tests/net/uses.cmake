list(APPEND USES scripted_server)
