list(APPEND USES demo_player guide login replay troops)
set(COST 4)
