// How saves are read: fields that the game had in another version are passed over, at any depth.
#pragma once
#include "engine/describe/ClassInfo.h"

class SaveReading : public PlainReading {};
