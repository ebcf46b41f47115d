/*
 * Ties each message record to the list of its fields, by which the description code can read and
 * write it. The static `event` members aren't listed, so an event's name is no part of a message's
 * fields. A field added to a struct has to be added to its list as well, or the description
 * doesn't know it.
 */
#include "game/sdk/ranks/SocketMessages.h"

#include "engine/scene/Application.h"

DESCRIBE(UserInfo) { FIELDS(id, rank, country, properties) }
DESCRIBE(CSInitSession) {
    FIELDS(accessToken, platform, version, timeZone, advertId, remoteConfigId, launchCount, packageName, appId,
           properties)
}
DESCRIBE(CSGameSession) { FIELDS(sessionTime, launchCount, sessionId, actions) }
DESCRIBE(CSUpdateProperty) { FIELDS(keyValues, properties) }
DESCRIBE(CSLeaderBoard) { FIELDS(leaderBoardId, from, to, properties) }
DESCRIBE(CSMyRank) { FIELDS(leaderBoardId, above, below, properties) }
DESCRIBE(CSFetchRank) { FIELDS(leaderBoardId, userId) }
DESCRIBE(CSRangeBoard) {
    FIELDS(leaderBoardId, startScore, startScoreInclusive, endScore, endScoreInclusive, offset, count, properties)
}
DESCRIBE(CSUserInfo) { FIELDS(userId, properties) }
DESCRIBE(SCInitSession) { FIELDS(accessToken, userInfo) }
DESCRIBE(SCGameSession) { FIELDS(id) }
DESCRIBE(SCLeaderBoard) { FIELDS(userInfos, leaderBoardId) }
DESCRIBE(SCMyRank) { FIELDS(userInfos, leaderBoardId) }
DESCRIBE(SCRangeBoard) { FIELDS(userInfos, leaderBoardId, offset, count) }
DESCRIBE(SCRankNotify) { FIELDS(rankBelowFrom, rankBelowTo, below, above, rankAboveFrom, rankAboveTo, leaderBoardId) }
DESCRIBE(SCUpdateRank) { FIELDS(id, rank, total, leaderBoardId) }
DESCRIBE(SCUserInfo) { FIELDS(userInfo, userId) }

// Both texts are taken when the message is made: a later change of Application::packageId doesn't
// reach it. The other members start empty or at zero.
CSInitSession::CSInitSession() : timeZone(timeZoneName()), packageName(Application::packageId) {}
