list(APPEND USES demo_player queues social)
set(COST 7)
