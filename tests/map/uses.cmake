list(APPEND USES demo_player city chat)
set(COST 8)
