list(APPEND USES demo_player guide login replay)
set(COST 4)
