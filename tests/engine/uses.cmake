pkg_check_modules(HTTPLIB REQUIRED IMPORTED_TARGET cpp-httplib)
list(APPEND USES PkgConfig::HTTPLIB)
set(COST 3)
