// Who wears a skin, for those who show its face. It sits on a character's object or below.
#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/Sprite.h"

class ISkinWearer {
public:
    virtual ~ISkinWearer() = default;
    virtual Sprite Avatar() const = 0; // empty until the first skin is on
    static Sprite FaceOf(const SceneObject& who) {
        const Ref<ISkinWearer> skin = who.getBelow<ISkinWearer>(true);
        return skin ? skin->Avatar() : Sprite();
    }

    Event<> OnAvatarChanged;
};
