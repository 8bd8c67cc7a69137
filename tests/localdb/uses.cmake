set(COST 3)
