/*
 * Keeps a marker's colour, sign and depth text in step with whose it is. The parts are optional,
 * and one that is missing is skipped.
 */
#include "game/dig/player/hud/DepthMarkerUI.h"

#include "engine/base/Format.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DepthMarkerUI) {
    FIELDS(markerIcon, depthText, playerIndicator, showDepthText, playerColor, defaultColor)
    OPERATIONS(SetIsPlayer, ShowDepthText)
}

void DepthMarkerUI::onCreate() {
    if (playerIndicator) playerIndicator->setActive(isPlayer);
    ShowDepthText(showDepthText);
}

void DepthMarkerUI::SetIsPlayer(bool player) {
    isPlayer = player;
    if (playerIndicator) playerIndicator->setActive(player);
    if (markerIcon) markerIcon->setColor(player ? playerColor : defaultColor);
}

void DepthMarkerUI::SetMarkerColor(Color color) {
    // Ignored for the player, whose colour comes from SetIsPlayer.
    if (markerIcon && !isPlayer) markerIcon->setColor(color);
}

void DepthMarkerUI::UpdateDepthText(float depth, const std::string& format) {
    // A hidden text isn't updated and shows its old depth again until the next call. The parameter
    // hides the function's name, hence the leading colons.
    if (depthText && showDepthText) depthText->setText(::format(format, depth));
}

void DepthMarkerUI::ShowDepthText(bool show) {
    showDepthText = show;
    if (depthText) depthText->object().setActive(show);
}

} // namespace DiggerMode::Character::UI
