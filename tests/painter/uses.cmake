set(COST 8)
set(PARTS 2)
