/*
 * Builds small objects from template text, runs frames of 0.01 s and checks what the effects have
 * made of them: coloured words, damage texts, health bars, things facing the camera, tween
 * sequences and collected items. Expected values follow from the durations and numbers in the
 * templates, so changing one of these means working out the checks after it again. Where the order
 * of events matters, listeners append words to the story and the test compares the whole string.
 */
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Palette.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Slider.h"
#include "game/core/effects/CCollect.h"
#include "game/core/effects/HealthBar.h"
#include "game/core/effects/LookAtCamera.h"
#include "game/core/effects/TextDamage.h"
#include "game/core/widgets/AnimationSequence.h"
#include "game/core/widgets/TextUtilities.h"
#include "tests/core/CoreTest.h"

namespace {
class EffectsTest : public CoreTest {
protected:
    void SetUp() override {
        CoreTest::SetUp();
        Content::setRoot(applicationFolder() + "/content");
        Asset::only<Palette>();
    }
    Ref<SceneObject> make(std::string_view text) { return World::instantiate(Template::fromText("thing", text)); }
    void run(double seconds) {
        // The 1e-6 absorbs rounding in the sum of t. Without it ten steps could add up to just
        // under 0.1, and run(0.1) would take an eleventh frame.
        for (double t = 0; t < seconds - 1e-6; t += 0.01) Frame::run(0.01);
    }
    // Shared by the listeners of a test; it has to be emptied before the next part compares it.
    std::string story;
};

TEST_F(EffectsTest, WordsWearColours) {
    using namespace TextUtilities;
    const Color red{1, 0, 0}, blue{0, 0, 1};
    const std::string r = "<color=#FF0000>", b = "<color=#0000FF>", end = "</color>";
    // A range is start, length and colour, and the ranges may come in any order: {3, 2} covers
    // "de" and {0, 1} covers "a".
    EXPECT_EQ(ColorizeText("abcdef", {{3, 2, red}, {0, 1, blue}}), b + "a" + end + "bc" + r + "de" + end + "f");
    // The empty keyword matches nothing instead of matching everywhere. The last argument, when
    // true, limits the colouring to the first match.
    EXPECT_EQ(ColorizeByKeyword("abab", {{"ab", red}, {"", blue}}, false), r + "ab" + end + r + "ab" + end);
    EXPECT_EQ(ColorizeByKeyword("abab", {{"ab", red}}, true), r + "ab" + end + "ab");
    EXPECT_EQ(ColorizeText(-5), "<color=#FFFFFF>-5</color>");
    // 3725 s is 62 min 5 s. Without an hours field the minutes run past 59; with one they become 1
    // h 2 min 5 s.
    EXPECT_EQ(ToClockFormatMMSS(3725), "62:05");
    EXPECT_EQ(ToClockFormatHHMMSS(3725), "01:02:05");
}

TEST_F(EffectsTest, ADamageTextLivesItsLifeWhereverItIsShown) {
    Ref<SceneObject> object = make("CanvasGroup: {}\nText: {}\n/Burst.Image: {}\n"
                                   "TextDamage: { imgCritical: /Burst, sprCritical: star, animations: [\n"
                                   "  { TextAnimationMove: { radius: 2 } }\n"
                                   "  { TextAnimationFade: { durationRage: [0.7, 1], fadeStart: 1, fadeEnd: 0 } } ] }");
    auto text = object->get<TextDamage>();
    text->Show(1500, {10, 0, 0}, true);
    EXPECT_EQ(object->get<Text>()->text(), "1.5K");
    EXPECT_TRUE(object->find("Burst")->get<Image>()->enabled());
    run(2);
    // The text lives 3 s, and the fade covers the part from 0.7 to 1 of that, so it begins at 2.1
    // s and nothing has faded at 2 s.
    EXPECT_EQ(object->get<CanvasGroup>()->alpha(), 1);
    EXPECT_LE(glm::distance(object->position(), {10, 0, 0}), 2.001f); // starts from its own place
    run(0.55);
    // At 2.55 s, which is 0.85 of the life, the fade is halfway: (0.85 - 0.7) / 0.3 = 0.5.
    EXPECT_NEAR(object->get<CanvasGroup>()->alpha(), 0.5f, 0.02f);
    // Showing it again in the middle of the fade starts a whole new life: alpha is back at 1, the
    // picture of the critical hit is hidden, and the new place counts as the start of the move.
    text->Show(3, {-10, 0, 0}, false);
    EXPECT_EQ(object->get<CanvasGroup>()->alpha(), 1);
    EXPECT_FALSE(object->find("Burst")->get<Image>()->enabled());
    run(2.9);
    // At 2.9 s of the second life the move has nearly reached its radius of 2, measured from the
    // place given to the second Show.
    EXPECT_NEAR(glm::distance(object->position(), {-10, 0, 0}), 2, 0.01f);
    EXPECT_TRUE(object);
    run(0.15);
    // 3.05 s have passed since the second Show, so the object has destroyed itself and the
    // reference reads as empty.
    EXPECT_FALSE(object);
}

// Shared by both kinds of health bar, which find these children by their paths.
const char* bars =
    "/Yellow: { Rect: { anchor: Left }, Slider: {} }\n/Red: { Rect: { anchor: Left }, Slider: {} }\n/HP.Text: {}\n";

TEST_F(EffectsTest, AHealthBarFollowsTheHealthAndEndsWithIt) {
    Ref<SceneObject> object =
        make(std::string(bars) + "HealthBar: { root: ., barYellow: /Yellow, barRed: /Red, textHP: /HP }");
    auto bar = object->get<HealthBar>();
    // The bar in the world shows health by the width of its strips; full health is 15 wide.
    auto width = [&](const char* name) { return object->find(name)->get<Rect>()->sizeDelta().x; };
    bar->EventDie.add(this, [&] { story += "dead "; });
    bar->Init(100, 100);
    bar->TakeDamage(30, false);
    EXPECT_EQ(object->find("HP")->get<Text>()->text(), "70");
    run(0.12);
    // Red is at 70% of 15 = 10.5 after 0.12 s, while yellow lags behind and needs until 0.72 s at
    // the latest to get there.
    EXPECT_FLOAT_EQ(width("Red"), 10.5f);
    EXPECT_GT(width("Yellow"), 14);
    run(0.6);
    EXPECT_FLOAT_EQ(width("Yellow"), 10.5f);
    EXPECT_FLOAT_EQ(object->localScale().x, 1);
    // 80 is more than the 70 left, so health stops at 0. The further blow on a dead bar must not
    // raise EventDie a second time.
    bar->TakeDamage(80, false);
    bar->TakeDamage(5, false);
    EXPECT_EQ(story, "dead ");
    EXPECT_EQ(bar->Health().value(), 0);
    EXPECT_FALSE(object->active());
    // With 0 as the second argument the red strip stands at its full width again, even after a
    // death.
    bar->Init(100, 0);
    EXPECT_FLOAT_EQ(width("Red"), 15);
}

TEST_F(EffectsTest, ABarOnTheScreenShowsPercents) {
    Ref<SceneObject> object = make(
        std::string(bars) + "HealthBarUI: { barYellow: /Yellow, barRed: /Red, textHP: /HP, useTextPercent: true }");
    auto bar = object->get<HealthBarUI>();
    bar->Init(200, 200);
    bar->TakeDamage(150, false);
    // 200 - 150 leaves 50, and 50 / 200 is 25%. The number changes at once, before a frame has
    // run.
    EXPECT_EQ(object->find("HP")->get<Text>()->text(), "25%");
    run(0.12);
    EXPECT_FLOAT_EQ(object->find("Red")->get<Slider>()->value(), 0.25f);
    EXPECT_GT(object->find("Yellow")->get<Slider>()->value(), 0.9f);
    // With true as the second argument yellow does not lag: no frame runs before the check, and it
    // already stands at 25 / 200 = 0.125.
    bar->TakeDamage(25, true);
    EXPECT_FLOAT_EQ(object->find("Yellow")->get<Slider>()->value(), 0.125f);
}

TEST_F(EffectsTest, ThingsTurnTheirBackToTheCamera) {
    LookAtCameraManager::Init();
    Ref<SceneObject> free = make("LookAtCamera: {}"), upright = make("LookAtCamera: { direction: Y }");
    Ref<SceneObject> sign = make("scale: 2\nLookAtCamera.wholeFrom: 20");
    Ref<SceneObject> cut = make("position: [40, 10, 0]\nLookAtCamera.wholeFrom: 20"); // by the side of the picture
    run(0.02);                                                                        // nobody looks yet
    EXPECT_EQ(free->rotation(), noRotation);
    make("tag: MainCamera\nposition: [0, 10, -10]\nCamera: {}");
    run(0.02);
    // The camera is at (0, 10, -10) and the object at the origin, so facing away from the camera
    // means looking along (0, -1, 1).
    EXPECT_NEAR(glm::distance(free->forward(), glm::normalize(vec3(0, -1, 1))), 0, 1e-4f);
    // With direction Y it turns about the upright axis alone, so the height of the camera does not
    // tilt it.
    EXPECT_NEAR(glm::distance(upright->forward(), axisForward), 0, 1e-4f);
    // The camera is sqrt(10² + 10²) = 14.14 m away, nearer than 20, so the scale of 2 shrinks to 2
    // * 14.14 / 20 = 1.41.
    EXPECT_NEAR(sign->localScale().x, 2 * std::sqrt(200.f) / 20, 1e-4f); // it seems no larger than from 20 m
    EXPECT_EQ(cut->localScale(), vec3(0));
}

TEST_F(EffectsTest, SequencesBuildOneStepOnTheOther) {
    // Two moves of 0.2 s follow one another while the fade, inserted at 0, runs beside them. Being
    // speed based, its duration of 2 means 2 units of alpha a second and not 2 s.
    Ref<SceneObject> object = make(R"(CanvasGroup: { alpha: 0 }
        /Flag.active: false
        AnimationSequence: { actionOnEnable: [Restart], steps: [
            { AnimationSequenceStepTransformMove: { value: [1, 0, 0], duration: 0.2 } }
            { AnimationSequenceStepTransformMove: { value: [1, 0, 0], duration: 0.2 } }
            { AnimationSequenceStepCanvasGroup: { addType: Insert, insertTime: 0, isSpeedBased: true, duration: 2 } }
            { AnimationSequenceStepCallback: { callback: /Flag.setActive(true) } }
        ] })");
    run(0.1);
    EXPECT_NEAR(object->localPosition().x, 0.5f, 0.01f);
    run(0.15);
    // At 0.25 s the first move is complete and the second has done 0.05 of its 0.2 s: 1 + 0.25. It
    // adds to where the first one ended.
    EXPECT_NEAR(object->localPosition().x, 1.25f, 0.01f);
    EXPECT_NEAR(object->get<CanvasGroup>()->alpha(), 0.5f, 0.01f); // all of it takes half a second
    run(0.3);
    EXPECT_EQ(object->localPosition().x, 2);
    EXPECT_TRUE(object->find("Flag")->active());

    // What is complete can still begin again, also when it ends for good after that.
    Ref<SceneObject> again = make(R"(AnimationSequence: { actionOnEnable: [Restart, Complete], steps: [
        { AnimationSequenceStepTransformMove: { value: [1, 0, 0], duration: 0.2, relative: false } }] })");
    run(0.1);
    EXPECT_NEAR(again->localPosition().x, 0.5f, 0.01f);
    run(0.2);
    EXPECT_EQ(again->localPosition().x, 1);

    Ref<SceneObject> slow = make(R"(AnimationSequence: { actionOnEnable: [Restart], updateType: Manual, steps: [
        { AnimationSequenceStepTransformMove: { value: [1, 0, 0], duration: 0.2, relative: false } }] })");
    // Frames do not move a sequence with manual updates. The direct advance of 0.05 s does, by
    // 0.05 / 0.2 = 0.25.
    run(0.1);
    Tween::advance(0.05f, 0.05f);
    EXPECT_NEAR(slow->localPosition().x, 0.25f, 0.01f);

    Ref<SceneObject> idle =
        make("AnimationSequence: { steps: [{ AnimationSequenceStepTransformMove: { value: 1 } }] }");
    // Nothing has started this sequence on enable, and Play alone does not start it either.
    idle->get<AnimationSequence>()->Play();
    run(0.1);
    EXPECT_EQ(idle->localPosition(), vec3(0));
}

TEST_F(EffectsTest, CollectedItemsFlyToTheirDestination) {
    // The texts are provided before the config is loaded, since the config is read from them and
    // names the item by its path.
    Content::provide("templates/item", "Rect: {}\nCCollectItem: {}");
    Content::provide("config/swarm", R"(CCollectConfig: {
        spawnPrototype: templates/item, spawnDuration: 0.2, spawnSamplePositions: [[0, 5, 0], [0, -5, 0]]
        spawnCountInput: [1, 10, 100], spawnCountOutput: [1, 5, 10]
        steps: [
            { CCollectStepActionMove: { journey: Spawn, startAtCenter: true, duration: 0.1 } }
            { CCollectStepActionMovePath: { journey: Return, duration: 0.3, pathType: Bezier, points: [[0, 1, 0], [1, 0, 0]] } }
        ] })");
    auto config = Asset::load<CCollectConfig>("config/swarm");
    EXPECT_EQ(config->steps()[0]->displayName(), "Move");
    EXPECT_EQ(config->steps()[1]->displayName(), "Move Path");
    // Between the inputs the count is interpolated and rounded: 55 lies halfway from 10 to 100,
    // which gives 7.5 and so 8 items. Beyond the last input it stays at 10, and nothing collected
    // spawns nothing.
    for (auto [amount, items] : {std::pair{1, 1}, {55, 8}, {1000, 10}, {0, 0}})
        EXPECT_EQ(config->GetSpawnCount(amount), items);

    // No destination for this config exists yet, so the callback comes at once, without a frame,
    // and the caller is not left waiting.
    CCollectHelper::Spawn(config, 10, {}, [&] { story += "nobody "; });
    EXPECT_EQ(std::exchange(story, {}), "nobody ");

    // The destination is matched to a spawn by naming the same config.
    Ref<SceneObject> bag = make("/Bag: { position: [100, 0, 0], CCollectDestination: { config: config/swarm } }");
    auto destination = bag->find("Bag")->get<CCollectDestination>();
    destination->eventReturnBegin.add(this, [&](int amount) { story += std::to_string(amount) + " "; });
    destination->eventReturn.add(this, [&](float part) { story += std::to_string(int(part * 100)) + "% "; });
    destination->eventReturnEnd.add(this, [&] { story += "end "; });
    CCollectHelper::Spawn(config, 6, {0, 50, 0}, [&] { story += "complete "; });
    // 6 lies 5/9 of the way from 1 to 10, so 1 + 4 * 5/9 = 3.2 gives 3 items. That is why the
    // return is told in thirds, cut to 33 and 66.
    EXPECT_EQ(config->GetSpawnCount(6), 3);
    run(0.16);
    auto items = World::findAll<CCollectItem>();
    // Items come out one after another over the spawn duration; at 0.16 s the third is still to
    // come.
    EXPECT_EQ(items.size(), 2u);
    run(0.23);
    // The first item needs 0.1 s to spread and 0.3 s to return, so at 0.39 s it is almost at x =
    // 100.
    EXPECT_GT(items[0]->object().position().x, 90);
    run(0.5);
    EXPECT_EQ(story, "6 33% 66% 100% end complete ");
    EXPECT_TRUE(World::findAll<CCollect>().empty());

    story.clear();
    CCollectHelper::Spawn(config, 0, {}, [&] { story += "complete "; });
    run(0.05);
    // With no items there is no progress to tell, but the begin, the end and the callback still
    // come in their order.
    EXPECT_EQ(story, "0 end complete ");

    story.clear();
    CCollectHelper::Spawn(config, 1, {}, [&] { story += "complete "; });
    bag->setActive(false); // its screen is hidden, and the items arrive all the same
    run(0.5);
    EXPECT_EQ(story, "1 100% end complete ");
}
} // namespace
