/*
 * Turns what a bot's behaviour tree wants into input for his character's controller, and puts the
 * bots into the space. Tasks call MoveTo frame by frame, which leaves a direction in the shared
 * Input(); onAfterFrame adds the steps aside for the player's view and for other bots, then hands
 * the result on. The manager makes the bodies once a space is constructed and sends each through
 * Restart.
 */
#include "game/rocket/bots/ZTL_AI.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/hub/walking/PlayersRoom.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/outfit/RocketSkins.h"
#include "game/rocket/pets/ZTL_PetContainer.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_AI) {
    OPERATIONS(RestartBehavior)
    d.ignored("character", "movement", "behaviorTree"); // the ones beside it
}
DESCRIBE(ZTL_AI_Component) {}
DESCRIBE(ZTL_AI_Movement) {
    FIELDS(_turnSpeed)
    OPERATIONS(MoveToGoal)
}
DESCRIBE(ZTL_AI_Renderer) { FIELDS(_skinPresets) }
DESCRIBE(ZTL_AI_Manager) {
    NEEDED(_prototype)
    FIELDS(_count)
    d.ignored("root"); // itself
}

// Behind the curtain he comes along to another space.
void ZTL_AI::onCreate() {
    StaticBus<Event_ZTL_Space_Switch_Completed>::Subscribe(this, [this](auto&) { RestartBehavior(); });
}

void ZTL_AI::onAfterFrame() {
    if (Character()->IsAutoControl()) // the runway has him
        _input.MoveVector = _input.LookVector = Character()->AutoControlMoveInput();
    // The steps aside go into a copy. In _input they would pile up from frame to frame whenever no
    // task writes a new direction.
    ZTL_CharacterKCInputAI input = _input;
    if (!Character()->IsAutoControl()) {
        const vec3 way = _input.MoveVector + outOfPlayersSight(object().position(), false) + OutOfOthersRoom();
        // Only what is longer than 1 gets shortened: a length of 2 becomes 1, while 0.5 stays and
        // he walks slowly.
        input.MoveVector = way / std::max(glm::length(way), 1.f);
        input.LookVector = normalized(way);
    }
    Character()->Controller()->SetInputs(input);
}

vec3 ZTL_AI::OutOfOthersRoom() const {
    constexpr float room = 1.3f; // metres
    vec3 aside(0);
    // Whoever stands earlier in the list counts as before him. Of two bots, the second passes
    // axisRight for the first, and the first passes -axisRight for the second, so a pair is given
    // opposite sides. Height is left out of the distance.
    for (bool isBefore = true; const Ref<ZTL_AI>& other : all) {
        if (&*other == this) {
            isBefore = false;
            continue;
        }
        const vec3 off = (object().position() - other->object().position()) * vec3(1, 0, 1);
        aside += outOfRoom(off, room, isBefore ? axisRight : -axisRight);
    }
    return aside;
}

void ZTL_AI::Receive(const Ref<PetKind>& pet) {
    constexpr int places = 2; // the third one stays with him
    StaticBus<Event_ZTL_Pet_Equipped_ByConfig>::Post({{Character()}, pet, gameRandom.range(0, places)});
}

bool ZTL_AI_Movement::MoveTo(vec3 destination, float stopDistance, bool useNavigation) {
    constexpr float s_distanceThreshold = 0.2f, patience = 4; // metres; seconds
    // Zero or a negative stopDistance means the default of 0.2, and either is scaled with the
    // world.
    const float near = (stopDistance > 0 ? stopDistance : s_distanceThreshold) * Factory_ZTL_Config::WorldScale();
    const vec3 place = object().position(), off = (destination - place) * vec3(1, 0, 1);
    // A square, not a circle: with near at 0.2, an offset of 0.15 on both axes counts as arrived,
    // though it is 0.21 long.
    const bool isThere = std::max(std::abs(off.x), std::abs(off.z)) < near;
    // Being stuck ends the walk just as arriving does, so callers can't tell the two apart from
    // the result. Headway starts anew either way, to give the next walk its full patience.
    if (isThere || _headway.IsStuck(place, patience)) {
        _headway.StartAnew();
        AI()->Input().MoveVector = vec3(0);
        return true;
    }
    vec3 way(0);
    if (useNavigation) {
        const Ref<PathAgent> agent = get<PathAgent>();
        agent->setDestination(destination);
        way = agent->desiredVelocity() * vec3(1, 0, 1);
    }
    // Without navigation, or while the agent has no velocity to offer, he heads straight for the
    // destination. He turns there step by step from where his motor faces.
    way = rotateTowards(AI()->Character()->Motor()->forward(), normalized(way == vec3(0) ? off : way),
                        _turnSpeed * gameClock.deltaTime, 0);
    AI()->Input().MoveVector = AI()->Input().LookVector = way * vec3(1, 0, 1);
    return false;
}

void ZTL_AI_Renderer::onFirstFrame() {
    AI()->Character()->Renderer()->LoadSkin(_skinPresets.empty() ? Factory_ZTL_Character::GetRandom()
                                                                 : gameRandom.pick(_skinPresets));
}

void ZTL_AI_Manager::onCreate() {
    StaticBus<Event_ZTL_Space_Construct_Completed>::Subscribe(this, [this](auto&) {
        for (int i = 1; i <= _count; i++) {
            Ref<SceneObject> body = World::instantiate(_prototype, &object());
            body->setName("AI-" + std::to_string(i));
            Restart(*body->get<ZTL_AI>());
        }
    });
}
void ZTL_AI_Manager::Restart(ZTL_AI& ai) {
    ai.Character()->Restart();
    ai.Character()->Respawn();
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    const float heading = float(gameRandom.range(0, 360));
    if (space) ai.Character()->SetPositionAndRotation(space->AreaRocket()->GetRandom(), fromEuler(0, heading, 0));
    // Last, so that the tree begins with him already at his new place. Without a start space he
    // isn't moved, but his behaviour starts over all the same.
    ai.RestartBehavior();
}
