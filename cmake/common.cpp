#include "cmake/common.h"
