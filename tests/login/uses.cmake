list(APPEND USES demo_player accounts replay)
set(COST 7)
