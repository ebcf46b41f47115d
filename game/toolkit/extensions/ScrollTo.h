// Brings the target to the middle of the window, or as near to it as the ends of the content let it come.
#pragma once
#include "engine/ui/layout/ScrollView.h"

namespace Jorrin::JorrinFramework::ExtensionMethods {

inline namespace ScrollViewExtension {
void ScrollTo(ScrollView& scrollView, Ref<Rect> target);
} // namespace ScrollViewExtension

} // namespace Jorrin::JorrinFramework::ExtensionMethods
