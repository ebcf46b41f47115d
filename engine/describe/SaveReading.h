// How saves are read: fields that the game had in another version are passed over, at any depth, and so are values that
// mean nothing any more.
#pragma once
#include "engine/describe/ClassInfo.h"

class SaveReading : public PlainReading {
public:
    bool needsAll() const override { return false; }
};
