# The ground's loops over bytes and floats gain half their speed from these; they don't go with the precompiled header.
set_source_files_properties(engine/terrain/GroundShape.cpp engine/terrain/SurfaceNet.cpp
    engine/terrain/TerrainDigging.cpp engine/terrain/TerrainField.cpp engine/terrain/TerrainMesh.cpp
    engine/terrain/TerrainSurface.cpp PROPERTIES SKIP_PRECOMPILE_HEADERS ON
    COMPILE_OPTIONS "-O3;-fno-math-errno;-fno-trapping-math;-include;${PROJECT_SOURCE_DIR}/cmake/common.h")
