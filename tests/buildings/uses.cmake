list(APPEND USES city demo_player)
set(COST 6)
