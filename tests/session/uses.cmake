list(APPEND USES robot painter)
