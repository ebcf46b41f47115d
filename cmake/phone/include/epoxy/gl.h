// Browsers have the functions of OpenGL ES 3 themselves.
#pragma once
#include <GLES3/gl3.h>
