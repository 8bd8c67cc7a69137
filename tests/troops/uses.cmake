list(APPEND USES demo_player guide)
set(COST 2)
