/*
 * Ties a channel without payload to a response of the scene: enabling subscribes, disabling
 * unsubscribes, and without a channel both do nothing.
 */
#include "game/toolkit/events/PayloadAdapters.h"

namespace Jorrin::JorrinFramework {

DESCRIBE(VoidPayloadAdapter) { FIELDS(channel, delay, response) }
DESCRIBE(IntPayloadAdapter) {}
DESCRIBE(LongPayloadAdapter) {}
DESCRIBE(FloatPayloadAdapter) {}
DESCRIBE(StringPayloadAdapter) {}

void VoidPayloadAdapter::onEnable() {
    if (channel) channel->OnEventRaised.add(this, &VoidPayloadAdapter::OnEventRaised);
}
void VoidPayloadAdapter::onDisable() {
    if (channel) channel->OnEventRaised.remove(this, &VoidPayloadAdapter::OnEventRaised);
}

// Each raise has its own wait, so two within one delay give two responses.
Task<> VoidPayloadAdapter::RaiseEventDelayed() {
    co_await seconds(delay);
    response();
}

} // namespace Jorrin::JorrinFramework
