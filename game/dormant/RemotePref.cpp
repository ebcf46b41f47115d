/*
 * Registers RemotePref and three of its fields with the engine.
 */
#include "game/dormant/RemotePref.h"

DESCRIBE(RemotePref) { FIELDS(LaunchCount, UserInfo, RemoteConfigId) }
