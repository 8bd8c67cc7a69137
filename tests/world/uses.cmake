list(APPEND USES demo_player)
set(COST 5)
