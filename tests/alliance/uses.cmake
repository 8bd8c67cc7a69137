list(APPEND USES demo_player queues social)
