#include "game/core/data/CDataBlock.h"

#include "game/core/components/AppCallback.h"

Event<> CDataBlockHelper::eventDelete;

void CDataBlockHelper::ClearDeviceData() {
    eventDelete();
    CDataHelper::DeleteAllInDevice();
}

std::vector<CDataBlockHelper::Block>& CDataBlockHelper::followed() {
    static auto& blocks = *new std::vector<Block>;
    return blocks;
}

void CDataBlockHelper::follow(Block block, void (*forget)()) {
    auto& blocks = followed();
    // One listener saves them all. It stays the last in its event: others may still change something there.
    static Ref<AppCallback> listening;
    static Event<>::Token pause = 0, quit = 0;
    if (Ref<AppCallback> app = AppCallback::Instance()) {
        if (app != listening) std::erase_if(blocks, [](const Block& b) { return !b.loaded(); }); // of a former game
        listening = app;
        app->EventApplicationPause.remove(pause);
        app->EventApplicationQuit.remove(quit);
        pause = app->EventApplicationPause.add([](bool paused) {
            if (paused) saveAll();
        });
        quit = app->EventApplicationQuit.add(&saveAll);
    }
    if (std::ranges::find(blocks, block.file, &Block::file) != blocks.end()) return;
    blocks.push_back(block);
    eventDelete.add(forget);
}

void CDataBlockHelper::saveLoaded() {
    std::vector<Block> loaded = followed();
    std::erase_if(loaded, [](const Block& b) { return !b.loaded(); });
    save(loaded);
}
void CDataBlockHelper::saveAll() { save(std::vector(followed())); }

void CDataBlockHelper::save(const std::vector<Block>& blocks) {
    Files::Contents records;
    for (const Block& block : blocks) records.emplace(block.file, block.bytes());
    CDataHelper::SaveToDevice(std::move(records));
}

void CDataBlockHelper::park(void* block) {
    // Counters on the screen still hold on to the values of a forgotten block, so it is never freed.
    static auto& parked = *new std::vector<void*>;
    parked.push_back(block);
}
