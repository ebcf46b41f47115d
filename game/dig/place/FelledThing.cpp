#include "game/dig/place/FelledThing.h"

#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/dig/buried/UndergroundItem.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/questions/Calm.h"
#include "game/hub/scenes/ScreenTransition.h"

using DiggerMode::Character::Management::ReturnToSurfaceController;
using DiggerMode::Character::Movement::IDigController;

DESCRIBE(FelledThing) { FIELDS(_strokes, _foot, _cry) }

void FelledThing::onFirstFrame() {
    GiantThing::onFirstFrame();
    const Ref<SceneObject> player = World::findByTag("Player");
    const auto digger = player ? player->get<IDigController>() : nullptr;
    if (!digger) return;
    digger->OnDigPerformed.add(this, &Self::Loosen);
    // Nobody is under it any more: as the curtain opens, it lands where it grew.
    if (auto wayHome = player->get<ReturnToSurfaceController>())
        wayHome->OnReturnedToSurface.add(this, [this] {
            if (_strokes > 0) return;
            GoHome();
            Moment::end("felled");
        });
    for (const char* impact : {"loosened", "bump", "thud"}) Impact::expect(impact);
    _body->setKinematic(true);
}

constexpr float lawn = -2, hair = 1.05f; // metres; over the digger's place

// Not far below, and not on his way home.
static bool isInHisHole() {
    constexpr float deep = -30; // metres
    const Ref<SceneObject> digger = World::findByTag("Player");
    return digger && digger->position().y + hair < lawn && digger->position().y > deep &&
           std::ranges::all_of(World::findAll<ScreenTransition>(), &ScreenTransition::IsClear);
}

void FelledThing::Loosen(vec3 hole) {
    if (_strokes <= 0 || _popsOut || glm::length((hole - Middle()) * vec3(1, 0, 1)) > _foot) return;
    Impact::play("loosened", object().position(), {.figure = &object()});
    _strokes > 1 ? void(_strokes--) : void(_hole = hole);
}

// However much earth he takes from under it, it doesn't fall behind his back: only before his eyes.
void FelledThing::WaitForHim() {
    const Ref<SceneObject> digger = World::findByTag("Player");
    const bool isBelow = digger && digger->position().y + hair < lawn;
    if (std::exchange(_isBelow, isBelow) && !isBelow && !_popsOut && !_leap.active()) LetGo();
}

// Whatever he has found, and whatever else he does or happens to him, is over before the eye leaves him.
void FelledThing::onFrame() {
    WaitForHim();
    if (_isShown && !Moment::isWatched()) FallOn(World::findByTag("Player")); // who calls the eye back has it sooner
    if (!_hole || Calm::isWatching() || !Input::touches().empty() || Input::steering() != vec2(0)) return;
    if (const auto digger = World::findByTag<IDigController>("Player"); digger && digger->IsDigging()) return;
    if (std::ranges::any_of(World::findAll<UndergroundItemBase>(), &UndergroundItemBase::IsComing)) return;
    const vec3 hole = *std::exchange(_hole, {});
    if (isInHisHole()) Fall(hole); // else the next stroke does it
}

void FelledThing::Fall(vec3 hole) {
    constexpr float seen = 1.4f; // seconds until the eye is up there
    _strokes = 0;
    _isShown = true;
    const vec3 middle = Middle();
    Moment::play("felled", {.words = _cry, .place = middle + (hole - middle) * vec3(0.5f, 0, 0.5f)});
    _leap = delayedCall(seen, [this, hole] { FallInto(hole); }).endWith(this);
}

// It leaps over the rim, and down there somebody has it on his head: the eye sinks to him along with it.
void FelledThing::FallInto(vec3 hole) {
    constexpr float rise = 7, leapt = 0.62f; // metres a second; part of the way
    constexpr float far = 2;                 // times as much earth flies, for the eye that looks from there
    const vec3 way = (hole - Middle()) * vec3(1, 0, 1);
    const float flight = 2 * rise / -Physics::gravity.y;
    LetGo();
    _body->setVelocity(way * (leapt / flight) + axisUp * rise);
    _body->setAngularVelocity(glm::cross(axisUp, normalized(way)) * 2.f); // head first
    Thud(object().position(), far);
    _leap = delayedCall(flight, [this] {
                Thud(Middle() - axisUp * _radius, far);
                FallOn(World::findByTag("Player"));
            }).endWith(this);
}

void FelledThing::FallOn(Ref<SceneObject> digger) {
    constexpr float seen = 0.5f, turns = 0.5f, falls = 1.4f, lies = 0.5f; // seconds; the first from above
    _isShown = false;
    _leap.kill();
    if (digger->position().y + hair > lawn) return GoHome(); // he has got out
    const Ref<SceneObject> figure = &digger->getBelow<Animator>()->object();
    Hold();
    // Over the rim first, then down, wherever he has got to meanwhile, unless he is out.
    auto comeDown = [this, digger, from = object().position()](float way) {
        const vec3 below = digger ? digger->position() + axisUp * hair : vec3(0);
        const float aside = std::min(4 * way, 1.f);
        if (below.y < lawn) return object().setPosition(glm::mix(from, below, vec3(aside, way, aside)));
        _leap.kill();
        PopOut();
    };
    _leap = sequence()
                .append(numberTo(this, 0, 1, falls, comeDown).ease(Ease::InQuad))
                .join(rotateTo(&object(), toEuler(_homeRotation), turns).delay(seen))
                .call([this, figure] {
                    Impact::play("bump", object().position(), {.figure = figure});
                    Thud(object().position(), 0.7f);
                })
                .interval(lies)
                .call([this] { PopOut(); })
                .endWith(this);
}
