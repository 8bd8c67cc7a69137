list(APPEND USES demo_player replay)
set(COST 5)
