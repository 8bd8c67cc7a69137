list(APPEND USES shell demo_player)
