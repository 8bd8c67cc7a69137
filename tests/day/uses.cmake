list(APPEND USES session demo_player)
