list(APPEND USES demo_player map)
set(COST 2)
