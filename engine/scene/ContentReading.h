// How the values of a content file are read: mistakes go where all those in content do.
#pragma once
#include "engine/describe/ClassInfo.h"
#include "engine/scene/Content.h"

class ContentReading : public Reading {
public:
    void complain(const Value& at, std::string text) override { Content::complain({at.place, std::move(text)}); }
};
