list(APPEND USES demo_player city)
set(COST 4)
