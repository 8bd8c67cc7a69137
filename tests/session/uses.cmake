list(APPEND USES demo_player scripted_server)
set(COST 4)
