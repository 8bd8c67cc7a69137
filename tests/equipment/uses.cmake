list(APPEND USES demo_player heroes)
set(COST 3)
