list(APPEND USES city robot painter world packaged_files)
