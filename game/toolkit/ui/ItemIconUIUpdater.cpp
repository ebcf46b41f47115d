/*
 * Shows an item's picture with its count; the form that takes a number makes a text of it and
 * leaves the rest to the other.
 */
#include "game/toolkit/ui/ItemIconUIUpdater.h"

#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/toolkit/extensions/Numbers.h"

namespace Jorrin::JorrinFramework {

DESCRIBE(ItemIconUIUpdater) {
    NEEDED(icon, countText)
    FIELDS(showCountWhenZero)
}

void ItemIconUIUpdater::UpdateUI(const Sprite& sprite, int count) {
    // A count of 0 or less becomes an empty text, which hides the number unless showCountWhenZero
    // is set.
    UpdateUI(sprite, count > 0 ? ExtensionMethods::ToShorthand(count, 1) : "");
}

void ItemIconUIUpdater::UpdateUI(const Sprite& sprite, const std::string& count) {
    icon->setSprite(sprite);
    countText->setText(count);
    countText->object().setActive(showCountWhenZero || !count.empty());
}

} // namespace Jorrin::JorrinFramework
