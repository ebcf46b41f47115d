// Icons of things that no emoji shows: pictures of their models, taken once and kept in a file. Those of the windows
// that a scene's players open first are taken while it is on its way.
#pragma once
#include <string>

class Painter;

namespace ModelIcons {
// True when the painter has the icon. If not, its picture is taken in one of the next frames.
bool ready(Painter& painter, const std::string& icon, const std::string& model);
// For pictures of a moment: the next one shows more of the icons that elements wait for. False when none is missing.
bool hurry();
} // namespace ModelIcons
