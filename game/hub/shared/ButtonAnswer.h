// What a press answers when it buys something, or when it can't: seen, heard and felt at once.
//
//   if (good->Pay()) return ButtonAnswer::Bought(card);
//   ButtonAnswer::Refused(button);
#pragma once

class Button;

namespace ButtonAnswer {
void Bought(SceneObject& place); // the button, or what takes its place
void Opened(SceneObject& card);  // its lock bursts, and its "Go" beckons
void Grown(SceneObject& card);   // a pet has become big
void Refused(Ref<Button> button);
} // namespace ButtonAnswer
