# The sweep's loops over four triangles at a time want these; they don't go with the precompiled header.
set_source_files_properties(engine/physics/Sweep.cpp PROPERTIES SKIP_PRECOMPILE_HEADERS ON
    COMPILE_OPTIONS "-O3;-fno-math-errno;-fno-trapping-math;-include;${PROJECT_SOURCE_DIR}/cmake/common.h")
