list(APPEND USES demo_player sandbox_server)
set(COST 2)
