/*
 * Poses a small figure and checks where points of its joints end up. figure() builds the mesh,
 * reads the clips and joins both in a ModelPose; play() or update() then sets the pose, and
 * moved() reads a place from it. The figure has two mirrored legs and a loose ear, and legL stands
 * at x = -0.1 in the mesh. Expected places are therefore in the mesh's directions, not the text's.
 */
#include <gtest/gtest.h>

#include "engine/render/model/ModelPose.h"
#include "engine/render/model/making/ModelBuilder.h"

namespace {
struct ModelPoseTest : testing::Test {
    std::shared_ptr<const ModelMesh> mesh;
    std::shared_ptr<const ModelClips> clips;

    ModelPose figure(const std::string& movements = "") {
        ModelPlan plan = readModelPlan("it", [](const std::string& name, std::string& text) {
            text = "joint root\njoint leg at .1 1 0 mirror\nball size .2 .2 .2 at 0 -1 0\n"
                   "joint w_ear in root at 0 2 0\nball size .1 .1 .1 at 0 .3 0";
            return name == "it";
        });
        mesh = std::make_shared<ModelMesh>(buildModel(plan, 0.3f).mesh);
        std::vector<std::string> errors;
        clips = std::make_shared<ModelClips>(ModelClips::read("it", movements, errors));
        EXPECT_TRUE(errors.empty()) << errors.front();
        return ModelPose(mesh, clips);
    }
    // Where a point of a joint has gone.
    static vec3 moved(const ModelPose& pose, std::string_view joint, vec3 point) {
        return vec3(pose.frame(pose.joint(joint)) * vec4(point, 1));
    }
    static void play(ModelPose& pose, std::string_view clip, float time, float weight = 1) {
        // The second entry has no clip (-1) and takes the rest of the weight, so the figure blends
        // towards standing still. With a time step of 0 and a fixed world, nothing swings.
        ModelPose::Playing playing[] = {{pose.find(clip), time, weight}, {-1, 0, 1 - weight}};
        pose.update(playing, 0, mat4(1));
    }
};
#define EXPECT_AT(x, y, z, place) EXPECT_LT(glm::distance(vec3(x, y, z), place), 0.01f)

TEST_F(ModelPoseTest, ClipsMoveJointsAndTheOtherSideFollowsHalfACycleLater) {
    // Key times are parts of the cycle, not seconds. The last number of like shifts the copy by
    // half a cycle, so legR is at 90 degrees while legL is at -90.
    ModelPose pose = figure("clip walk 2\nlegL rot 0 -90 0 0  .5 90 0 0  1 -90 0 0\nlike legR legL .5");
    vec3 foot(0, -1, 0);
    play(pose, "walk", 0); // -x lifts a leg forward
    EXPECT_AT(-0.1f, 1, 1, moved(pose, "legL", foot));
    EXPECT_AT(0.1f, 1, -1, moved(pose, "legR", foot));
    // 5 s / 2 s = 2.5 rounds, so the clip stands at 0.5 and the legs have changed places.
    play(pose, "walk", 5); // two and a half rounds
    EXPECT_AT(-0.1f, 1, -1, moved(pose, "legL", foot));
    EXPECT_AT(0.1f, 1, 1, moved(pose, "legR", foot));
    play(pose, "walk", 0, 0.5f); // half way to standing still
    // Half the weight leaves -45 degrees: the foot is sqrt(0.5) below the hip and as far in front
    // of it.
    EXPECT_AT(-0.1f, 1 - std::sqrt(0.5f), std::sqrt(0.5f), moved(pose, "legL", foot));
    play(pose, "nothing", 3);
    EXPECT_AT(-0.1f, 0, 0, moved(pose, "legL", foot));
    // matrices() carries points from the resting mesh, so at rest it leaves them alone; frame()
    // would put this point at the hip.
    EXPECT_AT(0, 0, 0, vec3(pose.matrices()[size_t(pose.joint("legL"))] * vec4(0, 0, 0, 1)));
}

TEST_F(ModelPoseTest, MirroredMovementsGoOutOnBothSides) {
    ModelPose pose = figure("clip split 1 once\nlegL rot 0 0 0 0  1 0 0 90\nlike legR legL");
    play(pose, "split", 7); // stays at its end
    EXPECT_AT(-1.1f, 1, 0, moved(pose, "legL", {0, -1, 0}));
    EXPECT_AT(1.1f, 1, 0, moved(pose, "legR", {0, -1, 0}));
}

TEST_F(ModelPoseTest, NothingUnwindsAWholeTurnThatIsOver) {
    ModelPose pose = figure("clip flip 1 once\nroot rot 0 0 0 0  .8 -360 0 0  1 -360 0 0");
    // The end, -360 degrees, is the same stance as rest. Blending bare angles at weight 0.5 would
    // give -180 and stand the figure on its head.
    for (float weight : {1.0f, 0.7f, 0.5f, 0.2f}) {
        play(pose, "flip", 1, weight);
        EXPECT_AT(0, 1, 0, moved(pose, "root", {0, 1, 0}));
    }
    // 0.4 is half way to the key at 0.8, so the turn is at -180. The keys must be followed as
    // angles, because as orientations 0 and -360 are equal and nothing would move.
    play(pose, "flip", 0.4f);
    EXPECT_AT(0, -1, 0, moved(pose, "root", {0, 1, 0}));
}

TEST_F(ModelPoseTest, LoosePartsLagBehindAndComeToRest) {
    ModelPose pose = figure();
    mat4 world(1);
    const float dt = 1.0f / 60;
    auto lean = [&] { return moved(pose, "w_ear", {0, 0.3f, 0}).z; };
    float back = 0, widest = 0, speed = 0;
    for (int i = 0; i < 120; i++) {
        // Gains 0.6 a frame for ten frames, up to 6 units a second, and stays at 0 from frame 60
        // on. That leaves the ear one second to settle.
        speed = i < 10 ? speed + 0.6f : i == 60 ? 0 : speed; // sets off, runs, stops dead
        world[3].z += speed * dt;
        pose.update({}, dt, world);
        if (i < 20) back = std::min(back, lean());
        widest = std::max(widest, std::abs(lean()));
    }
    EXPECT_LT(back, -0.02f);
    // The ball sits 0.3 above its joint, so this bounds the swing to 25.5 degrees, or about 0.13.
    EXPECT_LE(widest, 0.3f * std::sin(glm::radians(25.5f)));
    EXPECT_NEAR(lean(), 0, 0.004f);
    world[3].z += 500; // carried off by a portal: nothing swings
    pose.update({}, dt, world);
    EXPECT_NEAR(lean(), 0, 0.004f);
}

TEST(ModelClipsTest, MistakesAreNamedAndTheRestStillPlays) {
    const std::pair<const char*, const char*> cases[] = {
        {"legL rot 0 0 0 0", "it:1: this line stands before the first clip"},
        {"clip walk", "it:1: a clip needs a name and its seconds, as in: clip walk 0.8"},
        {"clip walk -1", "it:1: a clip needs a name and its seconds, as in: clip walk 0.8"},
        {"clip a 1\nleg rto 0 1 2 3", "it:2: unknown word \"rto\", did you mean \"rot\"?"},
        {"clip a 1\nleg rot 0 1 2",
         "it:2: keys are groups of four numbers, time x y z, with times growing from 0 to 1"},
        {"clip a 1\nleg rot .5 1 2 3 .5 0 0 0", "it:2: keys are groups of four numbers"},
        {"clip a 1\nlike legR legL", "it:2: \"legL\" has no keys yet"},
    };
    for (auto [text, error] : cases) {
        std::vector<std::string> errors;
        ModelClips clips = ModelClips::read("it", std::string(text) + "\nclip rest 1\narm rot 0 1 1 1", errors);
        // Exactly one error shows that the good clip added behind each mistake raised none. It
        // must stop here, since errors[0] is read next.
        ASSERT_EQ(errors.size(), 1u) << text;
        EXPECT_EQ(errors[0].substr(0, std::strlen(error)), error);
        EXPECT_EQ(clips.clips[size_t(clips.find("rest"))].tracks.size(), 1u);
    }
}
} // namespace
