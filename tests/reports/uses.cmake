list(APPEND USES demo_player social soldiers replay)
set(COST 3)
