list(APPEND USES demo_player city social)
