/*
 * Reads model texts from a map instead of a disk and checks the plan that comes out: its errors,
 * joints, shapes, colours and form. read() supplies the files by name, so a model can use another
 * one from the same map, and joined() makes one comparable string of the errors. Positions here
 * are still those of the text, with left at +x.
 */
#include <gtest/gtest.h>

#include "engine/render/model/making/ModelPlan.h"

namespace {
using Files = std::map<std::string, std::string>;

// A name that is not in the map returns false and leaves text untouched, which is how a missing
// model is reported.
ModelPlan read(const Files& files, const std::string& name = "it") {
    return readModelPlan(name, [&](const std::string& file, std::string& text) {
        auto found = files.find(file);
        if (found != files.end()) text = found->second;
        return found != files.end();
    });
}
std::string joined(const std::vector<std::string>& lines) {
    std::string all;
    for (const std::string& line : lines) all += (all.empty() ? "" : "; ") + line;
    return all;
}

TEST(ModelPlanTest, MistakesAreNamedAndTheRestStillStands) {
    struct Case {
        const char *text, *error;
        size_t shapes;
    };
    // shapes counts what survives the mistake: a ball with a bad word is still a ball, while a
    // tube without usable points is dropped. An empty error means that none is expected, so 90000
    // repeats are cut to 200 silently.
    const Case cases[] = {
        {"ball szie 1 1 1", "it:1: unknown word \"szie\", did you mean \"size\"?", 1},
        {"\nbal size 1 1 1\nball", "it:2: unknown word \"bal\", did you mean \"ball\"?", 1},
        {"color fur #ff0000\nball color fru", "it:2: unknown word \"fru\", did you mean \"fur\"?", 1},
        {"ball mat shinny", "it:1: unknown word \"shinny\", did you mean \"shiny\"?", 1},
        {"color fur red", "it:1: \"red\" is no colour", 0},
        {"ball size 1 x", "it:1: \"size\" needs three numbers; it:1: unknown word \"x\"", 1},
        {"ball size 1e30 1 1", "it:1: 1e30 is out of range", 1},
        {"tube pts 0 0 0 1 0 1 0", "it:1: \"pts\" needs two or more points of 4 numbers", 0},
        {"joint a\njoint b in c", "it:2: unknown word \"c\"", 0},
        {"use nothing", "it:1: there is no model \"nothing\"", 0},
        {"use it\nball", "models use each other in a circle", 9},
        {"drop tail\nball", "it:1: nothing here is called \"tail\"", 1},
        {"ball repeat 90000", "", 200},
        {"joint", "it:1: a joint needs a name", 0},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.text);
        ModelPlan plan = read({{"it", c.text}});
        EXPECT_NE(joined(plan.errors).find(c.error), std::string::npos) << joined(plan.errors);
        // An empty string is found in any text, so the check above would pass whatever the errors
        // were.
        if (!*c.error) EXPECT_EQ(joined(plan.errors), "");
        EXPECT_EQ(plan.shapes.size(), c.shapes);
        // Even a text that yields no joint of its own leaves one in the plan.
        EXPECT_FALSE(plan.joints.empty());
    }
    EXPECT_EQ(joined(read({}).errors), "it: there is no such model");
}

TEST(ModelPlanTest, OneSideIsWrittenAndBothAreThere) {
    ModelPlan plan = read({{"it", "joint body\njoint arm in body at .3 1 0 rot 0 0 20 mirror\nball at .1 0 0\n"
                                  "joint hand in arm at 0 -.5 0\nball\nball at .2 0 0 mirror"}});
    ASSERT_EQ(joined(plan.errors), "");
    int left = plan.joint("armL"), right = plan.joint("armR");
    // Index 0 is the body, so both arms must come after it. This also keeps the casts below from
    // turning a negative index into a huge one.
    ASSERT_TRUE(left > 0 && right > 0);
    EXPECT_EQ(plan.joints[size_t(left)].position, vec3(0.3f, 1, 0));
    EXPECT_EQ(plan.joints[size_t(right)].position, vec3(-0.3f, 1, 0));
    EXPECT_EQ(plan.joints[size_t(plan.joint("handR"))].parent, right);
    // The arm's ball exists twice. The hand follows the arm to both sides, so its plain ball gives
    // 2 and its mirrored one 2 * 2 = 4.
    EXPECT_EQ(plan.shapes.size(), 2u + 2 + 4);
    EXPECT_EQ(plan.shapes[1].place.at.x, -0.1f);
}

TEST(ModelPlanTest, AModelCanStartFromAnother) {
    Files files{{"cat", "color fur #FF0000\njoint body\nball color fur\ntag ears\nball color fur\njoint tail\nball"},
                {"it", "use cat\ndrop ears\ncolor fur #00FF00\njoint body\nbox"},
                {"sign", "joint board at 0 2 0\nuse cat at 1 0 0 scale .5"},
                {"red", "use cat"},
                {"blue", "use cat\ncolor fur #0000FF"}};
    ModelPlan plan = read(files);
    EXPECT_EQ(joined(plan.errors), "");
    // The cat brings three balls, dropping the ears leaves two, and the box makes three. Naming
    // body again continues the cat's joint, so only body and tail are counted below.
    EXPECT_EQ(plan.shapes.size(), 3u);
    EXPECT_EQ(plan.joints.size(), 2u);
    EXPECT_EQ(plan.color("fur")->top, Color::hex(0x00FF00));

    ModelPlan sign = read(files, "sign"); // a picture of a cat on a board: one joint only
    EXPECT_EQ(sign.joints.size(), 1u);
    EXPECT_EQ(sign.shapes.size(), 3u);
    EXPECT_EQ(sign.shapes[0].place.scale, 0.5f);

    // form ignores colours: red and blue differ in nothing else, whereas the plan above has other
    // shapes.
    EXPECT_EQ(read(files, "red").form, read(files, "blue").form);
    EXPECT_NE(read(files, "red").form, plan.form);
}
} // namespace
