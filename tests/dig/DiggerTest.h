// The player on a field, with all controls.
#pragma once
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/input/DigClickHandler.h"
#include "tests/Logged.h"
#include "tests/dig/PlainWorld.h"
#include "tests/hub/HubTest.h"

// Each test gets a fresh yard, with the ground's surface near y = 0 and the digger just above it.
// The trigger boxes of shop and bottom lie apart from his starting place, so a test enters them
// only by moving him.
struct DiggerTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        enterPlainWorld();
        yard = World::instantiate(Template::fromText("yard", R"(
            /Ground: { layer: Terrain, TerrainRuntime.ground: { depth: 40, hills: 0 }, TerrainCollider: {} }
            /Shop: { layer: Ground, position: [10, 2, 0], BoxCollider: { size: [4, 6, 4], trigger: true }, CVK_Trigger_Detector.onEnter: /Sign.setActive(true) }
            /Sign: { active: false }
            /Bottom: { layer: Ground, position: [0, -38, 0], BoxCollider: { size: [48, 3, 48], trigger: true }, DigMode_GroundBottom_Trigger: {} }
            /Digger: { extends: dig/digger, position: [0, 0.5, 0] }
            /Screen: { Canvas: {}, /Controls: { extends: dig/controls } }
        )"));
        digger = yard->find("Digger");
        pickaxe = digger->get<DiggerMode::Character::Movement::DigController>();
        pickaxe->OnDigPerformed.add([this](vec3) { holes++; });
        // Gives him time to settle, so that listeners added by a test don't hear of his first
        // landing.
        run(0.2);
    }
    // Goes through the handler of the controls, so cooldowns and locks apply as they do to a
    // finger.
    void tap() { yard->getBelow<DigClickHandler>()->Tap(); }

    Ref<SceneObject> yard, digger;
    Ref<DiggerMode::Character::Movement::DigController> pickaxe;
    // Counts performed digs only; a swing through the air adds nothing.
    int holes = 0;
    Logged log;
};
