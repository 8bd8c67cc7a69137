list(APPEND USES demo_player city map)
set(COST 5)
