list(APPEND USES shell demo_player)
set(COST 5)
