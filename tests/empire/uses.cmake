list(APPEND USES robot painter world packaged_files map)
