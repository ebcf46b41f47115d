/*
 * Lists the fields that RemotePref's class description knows.
 */
#include "game/sdk/dormant/RemotePref.h"

DESCRIBE(RemotePref) { FIELDS(LaunchCount, UserInfo, RemoteConfigId) }
