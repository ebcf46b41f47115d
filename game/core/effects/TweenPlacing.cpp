/*
 * Gives a step its ease and loops, then appends it to the sequence, joins it or inserts it at
 * _insertTime.
 */
#include "game/core/effects/TweenPlacing.h"

void TweenPlacing::Place(Tween& sequence, TweenStep step) const {
    TweenStep ready = std::move(step).ease(_ease).loops(_loopTime, _loopType);
    switch (_addType) {
    case AddType::Append: sequence.append(std::move(ready)); break;
    case AddType::Join: sequence.join(std::move(ready)); break;
    case AddType::Insert: sequence.insert(_insertTime, std::move(ready)); break;
    }
}
