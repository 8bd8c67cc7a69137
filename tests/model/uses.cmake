list(APPEND USES sandbox_server)
