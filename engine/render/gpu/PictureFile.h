// A PNG file of the content: `picture: pictures/map.png`.
#pragma once
#include "engine/describe/Describe.h"

class Texture;

struct PictureFile {
    std::string address;

    std::shared_ptr<const Texture> read() const; // none, after logging why, when the file is no picture
};
template<> struct Kind<PictureFile> {
    static bool read(PictureFile& f, const Value& v, Reading& r);
    static Value write(const PictureFile& f) { return f.address; }
};
