list(APPEND USES shell robot painter world packaged_files)
