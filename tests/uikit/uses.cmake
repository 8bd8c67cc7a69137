list(APPEND USES robot painter packaged_files sandbox_server)
