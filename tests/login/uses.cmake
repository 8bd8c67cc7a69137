list(APPEND USES robot painter world accounts packaged_files)
