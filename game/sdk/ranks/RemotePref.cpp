/*
 * Lists what BasePref reads and saves; AccessToken is left out.
 */
#include "game/sdk/ranks/RemotePref.h"

DESCRIBE(RemotePref) { FIELDS(LaunchCount, UserInfo, RemoteConfigId) }
