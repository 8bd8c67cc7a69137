set(COST 2)
