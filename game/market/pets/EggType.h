// Which of a world's eggs a pet comes from. Saves use the names as texts.
#pragma once
#include "engine/describe/Describe.h"

ENUM(EggType, Type1, Type2, Type3, Special)
