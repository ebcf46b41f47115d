/*
 * Registers the clip and its playback settings as the asset's fields.
 */
#include "game/core/audio/AudioConfig.h"

#include "engine/audio/AudioClip.h"

DESCRIBE(AudioConfig) { FIELDS(_clip, _type, _is3D, _distance, _volumeScale, _group) }
