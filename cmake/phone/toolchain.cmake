# Builds for browsers with what tools.sh has made; ./phone sets these two.
set(TOOLS $ENV{TOOLS})
set(TARGET_FLAGS $ENV{TARGET_FLAGS})

set(PLATFORM browser CACHE STRING "" FORCE)
set(CMAKE_SYSTEM_NAME Generic)
set(CMAKE_CXX_COMPILER clang++-19)
set(CMAKE_CXX_COMPILER_WORKS ON)
set(CMAKE_CXX_FLAGS_INIT "${TARGET_FLAGS} -isystem ${TOOLS}/include -isystem ${TOOLS}/include/SDL2 -isystem ${TOOLS}/include/bullet")
set(CMAKE_CXX_LINK_EXECUTABLE "em++ <LINK_FLAGS> <OBJECTS> -o <TARGET>.js <LINK_LIBRARIES>")

foreach(library SDL2 freetype png z bullet c++ c++abi unwind bridge)
    list(APPEND LIBRARIES ${TOOLS}/lib/lib${library}.a)
endforeach()
set(CMAKE_EXE_LINKER_FLAGS_INIT "-O2 -L${TOOLS}/lib -fwasm-exceptions -nostdlib++ -lopenal -lhtml5 -sMIN_WEBGL_VERSION=2 -sMAX_WEBGL_VERSION=2 \
-sALLOW_MEMORY_GROWTH=1 -sINITIAL_MEMORY=128MB -sINVOKE_RUN=0 -sENVIRONMENT=web -sFORCE_FILESYSTEM=1 \
-sEXPORTED_FUNCTIONS=_main,_malloc,_free -sEXPORTED_RUNTIME_METHODS=FS,callMain,ccall,ENV")
