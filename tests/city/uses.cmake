list(APPEND USES demo_player chat)
set(COST 4)
