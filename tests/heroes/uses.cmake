list(APPEND USES demo_player guide soldiers)
set(COST 7)
