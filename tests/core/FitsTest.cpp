// Where the world and the interface meet.
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"
#include "game/core/app/AppTools.h"
#include "game/core/extensions/GameUtils.h"
#include "game/core/world/CameraFits.h"
#include "tests/ui/UiTest.h"

namespace {
struct FitsTest : UiTest {
    // `lens` is the text of the Camera's own settings, in braces. The camera stands off the axis
    // at x 3, y 2, so a conversion that forgot its position would show in the checks.
    Ref<Camera> look(const std::string& lens) {
        return World::instantiate(Template::fromText("eye", "tag: MainCamera\nposition: [3, 2, -10]\nCamera: " + lens))
            ->get<Camera>();
    }
    const Bounds box{{-1, 0, 0}, {2, 1, 0}};
};

TEST_F(FitsTest, AnElementCoversABoxOfTheWorld) {
    Ref<Camera> eye = look("{}");
    show("/Frame.Rect: { size: 10 }");
    Ref<Rect> frame = screen->find("Frame")->get<Rect>();
    GameUtils::RectransformFitBounds(frame, box, nullptr);
    // Corner 0 is compared with the box's minimum and corner 2 with its maximum, so the two of
    // them pin both the place and the size of the frame.
    auto corners = frame->worldCorners();
    EXPECT_LT(glm::distance(vec2(corners[0]), vec2(eye->toScreen(box.min))), 0.1f);
    EXPECT_LT(glm::distance(vec2(corners[2]), vec2(eye->toScreen(box.max))), 0.1f);
    EXPECT_LT(glm::distance(UtilsApp::WorldToCanvasPosition(screen->get<Canvas>(), box.max),
                            vec3(frame->toLocal(vec2(corners[2])) + frame->anchoredPosition(), 0)),
              0.1f);
}

TEST_F(FitsTest, PointsShowOnAWallBeforeThem) {
    Ref<Camera> eye = look("{}");
    Ref<SceneObject> wall =
        World::instantiate(Template::fromText("wall", "position: [0, 0, -2]\nCanvas: { inWorld: true }"));
    // The camera is at z -10, the wall at z -2 and the point at z 4, so the wall cuts the line of
    // sight. The result must lie in the wall's plane and still cover the point on the screen.
    const vec3 behind{1, 1, 4}, shown = UtilsApp::WorldToUISpace(wall->get<Canvas>(), behind);
    EXPECT_NEAR(shown.z, -2, 1e-4f);
    EXPECT_LT(glm::distance(vec2(eye->toScreen(shown)), vec2(eye->toScreen(behind))), 0.1f);
}

TEST_F(FitsTest, ACameraShowsABoxBehindAnElement) {
    Ref<Camera> eye = look("{ orthographicSize: 5 }");
    show("/Hole.Rect: { at: [300, 100], size: [600, 200] }");
    Ref<Rect> hole = screen->find("Hole")->get<Rect>();
    auto fit = SceneObject::create("Fit")->add<CameraOrthographicFitRectTransform>();
    // The box is 3 by 1 and the hole 600 by 200, which is the same shape, so one scale can bring
    // both opposite corners together.
    fit->Fit(eye, screen->get<Rect>(), hole, box, vec2(0.5f));
    auto corners = hole->worldCorners();
    EXPECT_LT(glm::distance(vec2(corners[0]), vec2(eye->toScreen(box.min))), 0.1f);
    EXPECT_LT(glm::distance(vec2(corners[2]), vec2(eye->toScreen(box.max))), 0.1f);
}
} // namespace
