// The precompiled header of everything that stands on scenes.
#pragma once
#include "cmake/common.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Plane.h"
#include "engine/base/StaticBus.h"
#include "engine/describe/Record.h"
#include "engine/scene/Asset.h"
#include "engine/scene/AssetRef.h"
#include "engine/scene/SceneEvent.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/Sprite.h"
