/*
 * Looks a group type up in the asset's mappings from front to back; without the asset or a
 * matching entry the answer is None.
 */
#include "game/core/audio/AudioMixerFactory.h"

DESCRIBE(AudioMixerFactory) { FIELDS(_mappings) }
DESCRIBE(AudioMixerFactory::GroupMapping) { FIELDS(type, group) }

AudioGroup AudioMixerFactory::GetGroup(AudioGroupType type) {
    if (Ref<AudioMixerFactory> factory = Instance())
        for (const GroupMapping& mapping : factory->_mappings)
            if (mapping.type == type) return mapping.group;
    return AudioGroup::None;
}
