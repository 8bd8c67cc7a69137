list(APPEND USES session robot painter packaged_files)
