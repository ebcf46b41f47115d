// What a session with the rank server would remember from one start to the next.
// Given, and not called by the game yet
#pragma once
#include "engine/describe/Reader.h"
#include "engine/storage/Preferences.h"
#include "game/sdk/ranks/SocketMessages.h"
#include "game/sdk/remote/JsonRecord.h"

// A record in one preference.
template<class T> class BasePref {
public:
    static std::string prefName() { return T::classInfo().name; }
    static T& Instance() {
        static T record = Init();
        return record;
    }
    static T Init() {
        T record;
        std::string problem;
        readJsonRecord(record, preferences().getText(prefName(), "{}"), problem);
        return record;
    }
    static void Save() { preferences().setText(prefName(), writeJson(writeFields(T::classInfo(), &Instance()))); }
};

struct RemotePref : BasePref<RemotePref> {
    RECORD(RemotePref)
    std::string AccessToken; // never stored
    int LaunchCount = 0;
    ::UserInfo UserInfo;
    int RemoteConfigId = 0;
};
