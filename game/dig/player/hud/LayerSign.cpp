/*
 * Announces a layer when LayerSense reports that it was entered: Show fills in name and picture
 * and plays one sequence that pops up, waits and fades. told remembers the announced layer, so
 * that onFrame can take the sign away early once the player is elsewhere.
 */
#include "game/dig/player/hud/LayerSign.h"

#include "engine/scene/World.h"
#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/dig/player/body/LayerSense.h"
#include "game/dig/worlds/DigMode_World_Config.h"

namespace DiggerMode::Character::UI {

DESCRIBE(LayerSign) { NEEDED(canvasGroup, layerNameText, layerPicture) }

void LayerSign::onFirstFrame() {
    canvasGroup->setAlpha(0);
    layers = World::findByTag<LayerSense>("Player");
    if (layers) layers->OnLayerEntered.add(this, &Self::Show);
}

void LayerSign::onFrame() {
    // told is set only through an event of layers, so layers needs no check of its own here.
    if (told && layers->Layer() != told) Show("");
}

void LayerSign::Show(const std::string& layer) {
    constexpr float readable = 1.7f; // seconds
    shown.kill();
    // The event carries just the name, so the layer with its picture is asked for. An empty name
    // clears told, which also stops onFrame from hiding the sign again in each frame.
    told = layer.empty() ? nullptr : layers->Layer();
    if (!told) {
        shown = tween(fadeTo(canvasGroup, 0, 0.15f));
        return;
    }
    layerNameText->setText(layer);
    const Sprite& picture = told->layerTexture;
    layerPicture->setSprite(picture);
    layerPicture->object().setActive(bool(picture));
    object().setLocalScale(vec3(0.4f));
    // A joined step runs beside the one before it, so the whole takes 0.35 + 1.7 + 0.35 = 2.4
    // seconds.
    shown = sequence()
                .append(fadeTo(canvasGroup, 1, 0.1f))
                .join(scaleTo(&object(), 1, 0.35f).ease(Ease::OutBack))
                .interval(readable)
                .append(fadeTo(canvasGroup, 0, 0.35f))
                .join(scaleTo(&object(), 0.9f, 0.35f));
}

} // namespace DiggerMode::Character::UI
