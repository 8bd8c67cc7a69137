list(APPEND USES session demo_player)
set(COST 8)
