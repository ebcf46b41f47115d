// What the game and a rank server would say to each other. The game has no such server yet: nothing here runs by
// itself.
// Given, and not called by the game yet
#pragma once
#include <map>

#include "engine/describe/Describe.h"

namespace Events {
// The structs below refer to these through their `event` members, so each name is written in one
// place.
inline constexpr std::string_view INIT_SESSION = "init_session", LOG = "log", GAME_SESSION = "game_session",
                                  UPDATE_PROPERTY = "update_property", LEADER_BOARD = "leader_board",
                                  MY_RANK = "my_rank", FETCH_RANK = "fetch_rank", RANK_NOTIFY = "rank_notify",
                                  UPDATE_RANK = "update_rank", RANGE_BOARD = "range_board", USER_INFO = "user_info";
}

// The event under which a message travels: `static constexpr EventIO event{Events::LOG};` in its class.
struct EventIO {
    // A view owns no characters. The string literals in Events last for the whole run; a name put
    // together at run time might not.
    std::string_view Name;
};

using SocketProperties = std::vector<std::string>; // names of what is asked for

// One player as the server's answers tell of them: alone in SCInitSession and SCUserInfo, in lists
// in the leader board answers.
struct UserInfo {
    RECORD(UserInfo)
    std::string id;
    int rank = 0;
    std::string country;
    // Names with their values, unlike the `properties` of the requests, which hold names alone.
    std::map<std::string, std::string> properties;
};

// ---- to the server ----

struct CSInitSession {
    RECORD(CSInitSession)
    static constexpr EventIO event{Events::INIT_SESSION};
    // With a constructor of its own this struct is no aggregate: it can't be made from a braced
    // list of its members, as plain records can.
    CSInitSession();
    std::string accessToken;
    int platform = 0, version = 0;
    std::string timeZone, advertId;
    int remoteConfigId = 0, launchCount = 0;
    std::string packageName, appId;
    // Starts empty, so a request names no properties unless the caller adds some.
    SocketProperties properties;
};
struct CSGameSession {
    RECORD(CSGameSession)
    static constexpr EventIO event{Events::GAME_SESSION};
    // A float holds whole seconds exactly up to 16,777,216, far more than a session lasts.
    float sessionTime = 0; // seconds
    int launchCount = 0;
    std::string sessionId;
    std::vector<std::string> actions;
};
struct CSUpdateProperty {
    RECORD(CSUpdateProperty)
    static constexpr EventIO event{Events::UPDATE_PROPERTY};
    // A map, so each key goes out once: setting it again before sending replaces the earlier
    // value.
    std::map<std::string, std::string> keyValues;
    SocketProperties properties;
};
struct CSLeaderBoard {
    RECORD(CSLeaderBoard)
    static constexpr EventIO event{Events::LEADER_BOARD};
    std::string leaderBoardId;
    // Nothing here puts the two in order or checks them; whoever fills the message does.
    int from = 0, to = 0;
    SocketProperties properties;
};
struct CSMyRank {
    RECORD(CSMyRank)
    static constexpr EventIO event{Events::MY_RANK};
    std::string leaderBoardId;
    int above = 0, below = 0;
    SocketProperties properties;
};
struct CSFetchRank {
    RECORD(CSFetchRank)
    static constexpr EventIO event{Events::FETCH_RANK};
    std::string leaderBoardId, userId;
};
struct CSRangeBoard {
    RECORD(CSRangeBoard)
    static constexpr EventIO event{Events::RANGE_BOARD};
    std::string leaderBoardId;
    // Scores are doubles: whole numbers stay exact up to 2^53, where a float would already merge
    // 16,777,216 and 16,777,217.
    double startScore = 0;
    // Both ends are left out unless their flags are set: from 10 to 20 without flags means above
    // 10 and below 20.
    bool startScoreInclusive = false;
    double endScore = 0;
    bool endScoreInclusive = false;
    int offset = 0, count = 0;
    SocketProperties properties;
};
struct CSUserInfo {
    RECORD(CSUserInfo)
    static constexpr EventIO event{Events::USER_INFO};
    std::string userId; // empty: the player's own
    SocketProperties properties;
};

// ---- from the server ----

struct SCInitSession {
    // None of the messages from the server has an `event` member, so whoever receives one must
    // choose the type to read by other means.
    RECORD(SCInitSession)
    std::string accessToken;
    UserInfo userInfo;
};
struct SCGameSession {
    RECORD(SCGameSession)
    std::string id;
};
struct SCLeaderBoard {
    RECORD(SCLeaderBoard)
    std::vector<UserInfo> userInfos;
    // Comes along with the list, so that an answer can be matched to its board when several were
    // asked for.
    std::string leaderBoardId;
};
struct SCMyRank {
    RECORD(SCMyRank)
    std::vector<UserInfo> userInfos;
    std::string leaderBoardId;
};
struct SCRangeBoard {
    RECORD(SCRangeBoard)
    std::vector<UserInfo> userInfos;
    std::string leaderBoardId;
    // The same pair as in CSRangeBoard, so that one part of a range can be told from another.
    int offset = 0, count = 0;
};
struct SCRankNotify {
    RECORD(SCRankNotify)
    int rankBelowFrom = 0, rankBelowTo = 0;
    // Two lists of their own, each with a pair of from and to in this message.
    std::vector<UserInfo> below, above;
    int rankAboveFrom = 0, rankAboveTo = 0;
    std::string leaderBoardId;
};
struct SCUpdateRank {
    RECORD(SCUpdateRank)
    std::string id;
    int rank = 0, total = 0;
    std::string leaderBoardId;
};
struct SCUserInfo {
    RECORD(SCUserInfo)
    UserInfo userInfo;
    // Stands beside userInfo, which has an `id` too; nothing here makes the two agree.
    std::string userId;
};
