list(APPEND USES demo_player shop)
set(COST 6)
