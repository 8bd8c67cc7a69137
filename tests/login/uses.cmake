list(APPEND USES demo_player accounts)
set(COST 7)
