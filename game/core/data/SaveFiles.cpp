/*
 * Keeps a hash of each file's content as last loaded or handed over, so that equal content isn't
 * written again. Loading notes the hash, saveSoon() drops the records that match theirs and passes
 * on the rest, and save() then waits for the disk.
 */
#include "game/core/data/SaveFiles.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

bool SaveFiles::load(std::string_view name, const ClassInfo& type, void* record) {
    const auto bytes = read(name);
    if (!bytes) return false;
    if (loadRecord(type, record, *bytes)) {
        written.insert_or_assign(std::string(name), hashOf(*bytes));
        return true;
    }
    logWarning("Load failed: " + std::string(name));
    setAside(name); // the next save would end it for good
    return false;
}

void SaveFiles::save(Contents records) {
    saveSoon(std::move(records));
    if (!finishWriting()) logWarning("Save failed: " + folder());
}
void SaveFiles::saveSoon(Contents records) {
    std::erase_if(records, [this](auto& record) {
        const uint64_t hash = hashOf(record.second);
        // Equal content still goes out when the file itself is gone.
        return std::exchange(written[record.first], hash) == hash && exists(record.first);
    });
    replaceSoon(std::move(records));
}
bool SaveFiles::isSaved(std::string_view name, std::string_view record) const {
    const auto known = written.find(name);
    return known != written.end() && known->second == hashOf(record);
}
