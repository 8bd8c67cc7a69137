list(APPEND USES demo_player chat buildings)
set(COST 7)
