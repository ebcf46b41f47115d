#include "game/hub/moments/MomentFigure.h"

#include "engine/animation/Animator.h"
#include "engine/base/Ease.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"

bool MomentFigure::find() {
    if (!figure)
        if (Ref<SceneObject> player = World::findByTag("Player")) figure = player->getBelow<Animator>();
    return bool(figure);
}

vec3 MomentFigure::soles() const { return figure->object().position(); }

vec3 MomentFigure::moved() {
    const vec3 here = soles();
    return here - std::exchange(place, here);
}

bool MomentFigure::isAway() const {
    constexpr float far = 3; // metres
    const Ref<SceneObject> player = World::findByTag("Player");
    return player && glm::distance(soles(), player->position()) > far;
}

void MomentFigure::cheer(const std::string& gesture, bool isOn) {
    if (figure) figure->setBool(gesture, isOn);
}

void MomentFigure::turn(bool isWanted, float heading, float dt) {
    turned = moveTowards(turned, isWanted ? 1 : 0, dt / 0.25f);
    if (turned <= 0) return;
    SceneObject& object = figure->object();
    own = object.localRotation();
    object.setRotation(slerp(object.rotation(), fromEuler(0, heading, 0), ease(Ease::InOutSine, turned)));
    given = object.localRotation();
}

// Who has turned him himself meanwhile is right.
void MomentFigure::turnBack() {
    if (figure && given != noRotation && figure->object().localRotation() == given)
        figure->object().setLocalRotation(own);
    given = noRotation;
}

void MomentFigure::lift(const AssetRef& what, Ref<SceneObject> wanted) {
    hands = std::move(wanted);
    thing = Assets::instantiate(what, hands);
    thingSize = 0;
}

// It hops, and what it lifts hops along.
float MomentFigure::top() const {
    constexpr float hair = 0.85f, usual = 1.85f; // metres: over the head's joint, and over the soles
    const Ref<ModelRenderer> model = figure->object().getBelow<ModelRenderer>();
    const ModelPose* pose = model ? model->pose() : nullptr;
    const int head = pose ? pose->joint("head") : -1;
    return head < 0 ? usual : pose->frame(head)[3].y + hair;
}

void MomentFigure::showThing(float part, float heading, float raised) {
    Ref<SceneObject> lifted = thing.copy();
    if (!lifted || !figure) return;
    constexpr float size = 0.85f; // metres
    constexpr float flat = 0.3f;  // as thick as wide: no pet and no skin
    if (thingSize == 0) {
        hands->setPose(vec3(0), noRotation);
        hands->setLocalScale(vec3(1));
        lifted->setLocalPosition(vec3(0));
        const Bounds whole = Renderer::boundsBelow(*lifted);
        const vec3 reach = whole.size();
        thingSize = size / std::max({reach.x, reach.y, reach.z, 0.01f});
        lifted->setLocalPosition(-whole.center());
        isTool = reach.z < reach.x * flat && reach.x < reach.y;
        for (const Ref<ModelRenderer>& model : lifted->getAllBelow<ModelRenderer>())
            model->setHeroPart(HeroPart::Thing);
    }
    hands->setLocalScale(vec3(std::max(thingSize * part, 1e-4f)));
    // A tool lies aslant, as on its card; upright it would grow out of his cap.
    hands->setPose(soles() + axisUp * (top() + size / 2 + raised), fromEuler(0, heading, isTool ? 45 : 0));
}

void MomentFigure::letGo() { Assets::release(std::exchange(thing, {})); }
