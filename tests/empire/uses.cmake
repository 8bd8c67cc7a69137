list(APPEND USES buildings demo_player map)
set(COST 2)
