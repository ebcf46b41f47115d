#Debian's librecast-dev brings no file for pkg-config.
target_link_libraries(engine_navigation PUBLIC Recast Detour)
