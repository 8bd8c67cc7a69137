list(APPEND USES demo_player guide login)
