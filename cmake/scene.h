// The precompiled header of everything that stands on scenes.
#pragma once
#include "cmake/common.h"

#include "engine/scene/Asset.h"
#include "engine/scene/SceneEvent.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
