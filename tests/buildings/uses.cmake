list(APPEND USES city demo_player)
