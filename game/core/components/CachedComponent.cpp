/*
 * Describes the cached component classes, and asks the object for its Rect on each call.
 */
#include "game/core/components/CachedComponent.h"

#include "engine/ui/Rect.h"

DESCRIBE(CachedComponent) {}
DESCRIBE(UICachedComponent) {}
DESCRIBE(CachedComponentAll) {}
DESCRIBE(CachedComponentLookup) {}

Ref<Rect> UICachedComponent::rectTransformCached() const { return get<Rect>(); }
