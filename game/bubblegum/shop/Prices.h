// How the gum shops write what things cost, and whose they are.
#pragma once
#include "engine/base/Maths.h"
#include "game/bubblegum/items/ItemSO.h"

class Text;

namespace Game::Pelodrin::Shop {

std::string GetPriceText(const Items::ItemAmounts& price);     // "150K, 5", or "Free"
std::string GetFullPriceText(const Items::ItemAmounts& price); // "99,500": digits up to 100,000
Color GetPriceColor(const Items::ItemAmounts& price);          // yellow when the player can pay it, else red
// Yellow needs a dark rim.
void ShowPriceColor(Text& text, const Items::ItemAmounts& price);
void ShowState(Text& text, bool isEquipped); // of what is his, in a list

} // namespace Game::Pelodrin::Shop
