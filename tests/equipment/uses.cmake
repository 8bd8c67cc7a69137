list(APPEND USES demo_player heroes)
