/*
 * Gives a tween its ease and loops and puts it into a sequence, and makes readable labels from
 * class names.
 */
#include "game/core/widgets/TweenPlacing.h"

std::string labelOf(const ClassInfo& type, std::string_view family) {
    std::string words;
    // The name must be at least as long as the family. A space goes only between a small letter
    // and a capital, so capitals in a row stay together.
    for (char c : std::string_view(type.name).substr(family.size())) {
        if (!words.empty() && std::islower(words.back()) && std::isupper(c)) words += ' ';
        words += c;
    }
    return words;
}

void TweenPlacing::Place(Tween& sequence, TweenStep step) const {
    TweenStep ready = std::move(step).ease(_ease).loops(_loopTime, _loopType);
    switch (_addType) {
    case AddType::Append: sequence.append(std::move(ready)); break;
    case AddType::Join: sequence.join(std::move(ready)); break;
    case AddType::Insert: sequence.insert(_insertTime, std::move(ready)); break;
    }
}
