list(APPEND USES demo_player guide login)
set(COST 4)
