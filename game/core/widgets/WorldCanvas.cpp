/*
 * Keeps one canvas in the world as the root for pushed elements. It is looked up after the first
 * scene, and a push that finds none has one made, so callers need not prepare anything.
 */
#include "game/core/widgets/WorldCanvas.h"

#include "engine/scene/Application.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Rect.h"
#include "game/core/extensions/ExtensionsSceneObject.h"

DESCRIBE(WorldCanvasRootSetter) {}

Ref<SceneObject> WorldCanvasManager::Root;

void WorldCanvasManager::Init() {
    // A root that is already set stays, whoever set it.
    if (Root) return;
    for (const Ref<Canvas>& canvas : World::findAll<Canvas>())
        if (canvas->inWorld()) return void(Root = &canvas->object());
}
static const Application::StartHook start(Application::Start::AfterFirstScene, WorldCanvasManager::Init);

void WorldCanvasUtility::CheckCanvas() {
    Ref<SceneObject>& root = WorldCanvasManager::Root;
    if (root) return;
    // A hundred units to the metre.
    root = World::instantiate(Template::fromText("CanvasWorld", "scale: 0.01, Rect: {}, Canvas.inWorld: true"));
    // Upright or lying like the screen: 1280 by 720 at scale 0.01 is 12.8 by 7.2 metres.
    vec2 screen = Interface::screenSize();
    root->get<Rect>()->setSizeDelta(screen.x >= screen.y ? vec2(1280, 720) : vec2(720, 1280));
}

void WorldCanvasUtility::Push(Ref<SceneObject> transform) {
    CheckCanvas();
    if (!WorldCanvasManager::Root || !transform) return;
    transform->setParent(WorldCanvasManager::Root, false);
    // The largest index asks for the last place among the siblings.
    transform->setSiblingIndex(~size_t(0));
}
