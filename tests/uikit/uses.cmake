list(APPEND USES robot painter packaged_files)
