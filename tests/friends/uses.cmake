list(APPEND USES demo_player city guide social)
set(COST 2)
