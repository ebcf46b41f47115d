#include "game/core/data/CDataBlock.h"

#include "game/core/components/AppCallback.h"

Event<> CDataBlockHelper::eventDelete;

void CDataBlockHelper::ClearDeviceData() {
    eventDelete();
    CDataHelper::DeleteAllInDevice();
}

void CDataBlockHelper::follow(void (*save)(), void (*forget)()) {
    if (Ref<AppCallback> app = AppCallback::Instance()) {
        app->EventApplicationPause.add([save](bool paused) {
            if (paused) save();
        });
        app->EventApplicationQuit.add(save);
    }
    eventDelete.add(forget);
}

void CDataBlockHelper::park(void* block) {
    // Counters on the screen still hold on to the values of a forgotten block, so it is never freed.
    static auto& parked = *new std::vector<void*>;
    parked.push_back(block);
}
