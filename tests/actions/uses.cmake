list(APPEND USES demo_player city map soldiers)
set(COST 5)
