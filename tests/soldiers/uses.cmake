list(APPEND USES demo_player buildings)
set(COST 2)
