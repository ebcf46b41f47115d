/*
 * Draws one participant of a race bar as a face with a height label. SetIsPlayer() selects the
 * player's or the other variant and finds the picture and text below it, which the remaining
 * methods then write to. The face follows the character's ISkinWearer through OnAvatarChanged.
 */
#include "game/hub/race/CharacterMarkerUI.h"

#include "engine/base/Format.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/hub/race/ISkinWearer.h"

DESCRIBE(CharacterMarkerUI) {
    NEEDED(_player, _npc)
    FIELDS(_defaultPlayerIcon, _defaultNPCIcon, characterBGImage, characterBG, npcBG)
    OPERATIONS(SetIsPlayer, UpdateIconFromCurrentSkin, ShowHeightText)
    d.ignored("characterIcon", "heightText", "textContainer"); // those of the one that is seen
}

// Must run before icons or heights are set, as both are dropped while characterIcon and heightText
// are empty. The last sibling is drawn over the others, the first below them.
void CharacterMarkerUI::SetIsPlayer(bool isPlayer) {
    isPlayerMarker = isPlayer;
    _player->setActive(isPlayer);
    _npc->setActive(!isPlayer);
    if (characterBGImage) characterBGImage->setSprite(isPlayer ? characterBG : npcBG);
    characterIcon = (isPlayer ? _player : _npc)->getBelow<Image>(true);
    heightText = (isPlayer ? _player : _npc)->getBelow<Text>(true);
    object().setSiblingIndex(isPlayer ? object().parent()->childCount() - 1 : 0);
    UpdateIconFromCurrentSkin();
}

// A null character keeps the present one. Otherwise the old wearer is let go first, so that its
// changes no longer reach this marker.
void CharacterMarkerUI::SetCharacterReference(Ref<SceneObject> character) {
    if (!character) return;
    if (skinContainer) skinContainer->OnAvatarChanged.remove(this, &Self::UpdateIconFromCurrentSkin);
    skinContainer = character->getBelow<ISkinWearer>(true);
    if (skinContainer) skinContainer->OnAvatarChanged.add(this, &Self::UpdateIconFromCurrentSkin);
    UpdateIconFromCurrentSkin();
}

void CharacterMarkerUI::UpdateIconFromCurrentSkin() {
    const Sprite avatar = skinContainer ? skinContainer->Avatar() : Sprite();
    SetIcon(avatar ? avatar : isPlayerMarker ? _defaultPlayerIcon : _defaultNPCIcon);
}
// An empty face leaves the previous picture.
void CharacterMarkerUI::SetIcon(const Sprite& face) {
    if (characterIcon && face) characterIcon->setSprite(face);
}

void CharacterMarkerUI::ShowHeightText(bool show) {
    if (heightText) heightText->object().setActive(show);
}

// The parameter hides the function of the same name, hence the leading colons.
void CharacterMarkerUI::UpdateHeightText(float height, const std::string& format) {
    if (heightText) heightText->setText(::format(format, height));
}
