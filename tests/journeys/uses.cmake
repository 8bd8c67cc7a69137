list(APPEND USES shell demo_player)
set(COST 9)
set(PARTS 8)
