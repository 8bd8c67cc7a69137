list(APPEND USES uikit robot painter packaged_files)
