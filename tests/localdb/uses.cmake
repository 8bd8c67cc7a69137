list(APPEND USES packaged_database)
