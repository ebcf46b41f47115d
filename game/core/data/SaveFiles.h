// A folder of save files that remembers what they say, so that saving the same again costs nothing.
#pragma once
#include "engine/describe/Record.h"
#include "engine/storage/Files.h"

class SaveFiles : public Files {
public:
    using Files::Files;

    // False when there is no such file, or an unreadable one: that is set aside as ".bad".
    bool load(std::string_view name, const ClassInfo& type, void* record);
    // Records that belong together, by file name: after a kill either all of them are found or none. A failure is
    // logged; the old files stay until the disk can take the new ones.
    void save(Contents records);
    // The same without waiting for the disk, which is asked by writeAfterFrame().
    void saveSoon(Contents records);
    bool isSaved(std::string_view name, std::string_view record) const; // as far as this game knows

private:
    std::map<std::string, uint64_t, std::less<>> written; // hashes of what came from here
};
