# The ground's loops over bytes and floats gain half their speed from these; they don't go with the shared header.
set_source_files_properties(engine/terrain/TerrainField.cpp engine/terrain/SurfaceNet.cpp
    engine/terrain/TerrainMesh.cpp engine/terrain/TerrainSurface.cpp PROPERTIES
    COMPILE_OPTIONS "-O3;-fno-math-errno;-fno-trapping-math" SKIP_PRECOMPILE_HEADERS ON)
