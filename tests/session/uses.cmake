list(APPEND USES robot painter sandbox_server packaged_files)
