/*
 * Turns a price into text and a colour for the shop's labels. Both price texts go through one
 * writer and differ only in the amount from which digits give way to shorthand, while colour and
 * style both rest on whether the player can pay right now. Nothing is remembered here, so a label
 * has to be coloured again when the player's means change.
 */
#include "game/bubblegum/shop/Prices.h"

#include "engine/ui/elements/Text.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/toolkit/extensions/Numbers.h"

using namespace Jorrin::JorrinFramework::ExtensionMethods;

namespace Game::Pelodrin::Shop {

// Only amounts above the limit are shortened: with 100,000 that number keeps its digits and
// 100,001 doesn't, while with 0 every positive amount is shortened.
static std::string written(const Items::ItemAmounts& price, int64_t longest) {
    std::string text;
    for (auto& [item, amount] : price) {
        if (!text.empty()) text += ", ";
        text += amount > longest ? ToShorthand(amount, 1) : SeparateNumberWithComma(amount);
    }
    return text.empty() ? "Free" : text;
}

std::string GetPriceText(const Items::ItemAmounts& price) { return written(price, 0); }
std::string GetFullPriceText(const Items::ItemAmounts& price) { return written(price, 100'000); }

// Without a player nothing is affordable, so the price shows red.
static bool canAfford(const Items::ItemAmounts& price) {
    Ref<PlayerData::PlayerDataManager> player = PlayerData::PlayerDataManager::Instance();
    return player && player->CanAfford(price);
}

Color GetPriceColor(const Items::ItemAmounts& price) {
    return canAfford(price) ? Color(1, 0.92156863f, 0.015686275f) : Color(1, 0, 0);
}
void ShowPriceColor(Text& text, const Items::ItemAmounts& price) {
    text.setColor(GetPriceColor(price));
    text.setStyle(canAfford(price) ? "number" : "price");
}

void ShowState(Text& text, bool isEquipped) {
    text.setText(isEquipped ? "Equipped" : "Owned");
    text.setColor(isEquipped ? Color(1, 0, 1) : Color(0, 1, 0));
}

} // namespace Game::Pelodrin::Shop
