#include "game/core/data/CDataBlock.h"

#include "engine/base/Clock.h"
#include "engine/scene/Application.h"
#include "engine/scene/Frame.h"
#include "game/core/components/AppCallback.h"
#include "game/core/data/CDataHelper.h"
#include "game/core/data/SaveFiles.h"

Event<> CDataBlockHelper::eventDelete;

void CDataBlockHelper::ClearDeviceData() {
    eventDelete();
    CDataHelper::DeleteAllInDevice();
}

void CDataBlockHelper::load(const ClassInfo& type, void* block) {
    CDataHelper::DeviceFiles().load(type.name, type, block);
}
void CDataBlockHelper::remove(std::string_view file) { CDataHelper::DeleteInDevice(file); }

std::vector<CDataBlockHelper::Block>& CDataBlockHelper::followed() {
    static auto& blocks = *new std::vector<Block>;
    return blocks;
}

void CDataBlockHelper::follow(Block block, void (*forget)()) {
    // Components hear of a pause and of the end before, and bring home what is still being earned.
    [[maybe_unused]] static const bool listening = [] {
        Application::paused.add([](bool paused) {
            if (paused) saveAll();
        });
        Application::ended.add(&saveAll);
        return true;
    }();
    auto& blocks = followed();
    static Ref<AppCallback> game;
    if (Ref<AppCallback> app = AppCallback::Instance(); app && app != game) {
        std::erase_if(blocks, [](const Block& b) { return !b.loaded(); }); // of a former game
        game = app;
    }
    if (std::ranges::find(blocks, block.file, &Block::file) != blocks.end()) return;
    blocks.push_back(block);
    eventDelete.add(forget);
}

// The blocks are copied, as one that is loaded for this may bring others.
static Files::Contents records(auto blocks, bool alsoForgotten) {
    Files::Contents records;
    for (const auto& block : blocks)
        if (alsoForgotten || block.loaded()) records.emplace(block.file, block.bytes());
    return records;
}
void CDataBlockHelper::saveLoaded() { CDataHelper::DeviceFiles().save(records(followed(), false)); }
void CDataBlockHelper::saveAll() { CDataHelper::DeviceFiles().save(records(followed(), true)); }

// One block a frame is compared with its file. Whichever has changed, all are written: what it was paid with, or given
// for, stands in another.
void CDataBlockHelper::watch() {
    constexpr double patience = 10; // seconds; a disk isn't for counting them
    static size_t turn = 0;
    static double savedAt = 0;
    SaveFiles& files = CDataHelper::DeviceFiles();
    auto& blocks = followed();
    for (size_t passed = 0; !isChanged && passed < blocks.size(); passed++) {
        const Block& block = blocks[turn++ % blocks.size()];
        if (!block.loaded() || (block.countsTime && std::abs(realTime() - savedAt) < patience)) continue;
        isChanged = !files.isSaved(block.file, block.bytes());
        break;
    }
    if (std::exchange(isChanged, false)) {
        files.saveSoon(records(followed(), false));
        savedAt = realTime();
    }
    files.writeAfterFrame();
}
static const Frame::Part watching(Phase::FrameEnd, &CDataBlockHelper::watch, 1000); // after all that can change one

void CDataBlockHelper::park(void* block) {
    // Counters on the screen still hold on to the values of a forgotten block, so it is never freed.
    static auto& parked = *new std::vector<void*>;
    parked.push_back(block);
}
