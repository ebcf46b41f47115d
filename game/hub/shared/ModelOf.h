// Which model somebody has, for pictures and doubles of him.
#pragma once
#include "engine/scene/AssetRef.h"

std::string ModelOf(const AssetRef& somebody); // of his body, from his template; empty when there is none
