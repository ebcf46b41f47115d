#include "cmake/scene.h"
