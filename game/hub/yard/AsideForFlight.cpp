/*
 * Stands aside as long as a running YardEye enters a booth; without an eye it doesn't.
 */
#include "game/hub/yard/AsideForFlight.h"

#include "game/hub/booths/YardEye.h"

DESCRIBE(AsideForFlight) {}

bool AsideForFlight::IsAside() const {
    const Ref<YardEye> eye = World::running<YardEye>();
    return eye && eye->Enters();
}
