list(APPEND USES protocol)
