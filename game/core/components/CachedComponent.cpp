#include "game/core/components/CachedComponent.h"

DESCRIBE(CachedComponent) {}
DESCRIBE(UICachedComponent) {}
DESCRIBE(CachedComponentAll) {}
DESCRIBE(CachedComponentLookup) {}

Ref<Rect> UICachedComponent::rectTransformCached() const {
    if (!_rectTransform) _rectTransform = get<Rect>();
    return _rectTransform;
}
