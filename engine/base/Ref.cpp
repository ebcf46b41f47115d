/*
 * Keeps the table behind the handles: for each slot its generation and its object, and a list of
 * slots to use again. An object takes a slot when it is built and gives it back in its destructor.
 * That raises the generation, so handles to the old object no longer match.
 */
#include "engine/base/Ref.h"

#include <string>
#include <vector>

namespace {
struct Table {
    std::vector<uint32_t> generations{~3u}; // slot 0 is for empty references: no handle is ever of this generation
    std::vector<Object*> objects{nullptr};
    std::vector<uint32_t> free;
};
Table& table() {
    static Table* table = new Table; // outlives all static objects
    return *table;
}
} // namespace

uint32_t* HandleTable::generations = table().generations.data();

Object* HandleTable::object(Handle h) { return table().objects[h.slot]; }

Handle HandleTable::take(Object* object) {
    Table& t = table();
    uint32_t slot;
    if (t.free.empty()) {
        slot = uint32_t(t.generations.size());
        t.generations.push_back(4);
        t.objects.push_back(object);
        // Growing may have moved the numbers, and the inline checks of the header read through
        // this pointer.
        generations = t.generations.data();
    } else {
        slot = t.free.back();
        t.free.pop_back();
        t.objects[slot] = object;
    }
    return {slot, t.generations[slot]};
}

void HandleTable::give(Handle h) {
    Table& t = table();
    // Counts from the handle's own generation, as the table's may stand one or two higher by now:
    // 4 becomes 8, also from 6.
    t.generations[h.slot] = h.generation + 4;
    t.free.push_back(h.slot);
}

Object::~Object() { HandleTable::give(handle_); }

void throwDeadReference(std::string_view typeName) {
    throw DeadReference("used a reference to a " + std::string(typeName) + " that is gone or was never set");
}
