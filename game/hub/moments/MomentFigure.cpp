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

void MomentFigure::showThing(float part, float heading, float spin, float raised) {
    Ref<SceneObject> lifted = thing.copy();
    if (!lifted || !figure) return;
    constexpr float usual = 0.85f, tool = 1; // metres
    constexpr float flat = 0.3f;             // as thick as wide: no pet and no skin
    if (thingSize == 0) {
        hands->setPose(vec3(0), noRotation);
        hands->setLocalScale(vec3(1));
        lifted->setLocalPosition(vec3(0));
        const std::vector<Ref<ModelRenderer>> models = lifted->getAllBelow<ModelRenderer>();
        Bounds whole; // without its glow
        for (const Ref<ModelRenderer>& model : models) whole.add(model->bounds());
        const vec3 reach = whole.size();
        isTool = reach.z < reach.x * flat && reach.x < reach.y;
        thingSize = (isTool ? tool : usual) / std::max({reach.x, reach.y, reach.z, 0.01f});
        lifted->setLocalPosition(-whole.center());
        for (const Ref<ModelRenderer>& model : models) model->setHeroPart(HeroPart::Thing);
    }
    hands->setLocalScale(vec3(std::max(thingSize * part, 1e-4f)));
    // A tool lies aslant, as on its card; upright it would grow out of his cap. It turns cartwheels, or one would see
    // its thin side.
    const vec3 turn = isTool ? vec3(0, heading, 45 + spin) : vec3(0, heading + spin, 0);
    hands->setPose(soles() + axisUp * (top() + (isTool ? tool : usual) / 2 + raised), fromEuler(turn));
}

void MomentFigure::letGo() { Assets::release(std::exchange(thing, {})); }
