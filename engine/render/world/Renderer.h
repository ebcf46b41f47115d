// Something that is seen in the world.
#pragma once
#include "engine/render/world/Material.h"
#include "engine/scene/Component.h"

class Renderer : public Component {
    COMPONENT(Renderer, Component)
public:
    ~Renderer() override;
    virtual Bounds bounds() const = 0; // in the world; empty when there is nothing to see

    Ref<Material> sharedMaterial() const { return _material; }
    void setSharedMaterial(Ref<Material> material);
    // This renderer's own copy, made at the first call; it ends with the renderer.
    Ref<Material> material();

    // Round everything seen on the object and below it, inactive ones too.
    static Bounds boundsBelow(const SceneObject& object);

private:
    Ref<Material> _material;
    std::unique_ptr<Material> ownMaterial;
};
