set(COST 8)
