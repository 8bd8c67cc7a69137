list(APPEND USES session robot painter world packaged_files)
