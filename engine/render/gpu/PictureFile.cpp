/*
 * Checks the address of a picture when a description is read, and loads the file into a texture
 * only when read() is called. An empty address passes the check.
 */
#include "engine/render/gpu/PictureFile.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/render/gpu/Picture.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/gpu/Texture.h"
#include "engine/scene/Content.h"

std::shared_ptr<const Texture> PictureFile::read() const {
    Picture picture;
    if (!Picture::loadPng(Content::path(address), picture)) {
        logError(format("{} is no PNG picture", address));
        return nullptr;
    }
    return std::make_shared<Texture>(picture.size, Texture::Rgba8, Texture::Smooth, picture.pixels.data());
}

static std::string wrongWith(const std::string& address) {
    if (address.empty()) return {};
    if (!Content::exists(address)) return format("there is no '{}'", address) + Content::suggestion(address);
    Picture picture;
    // The file is decoded here only while Content::checking() holds; otherwise a broken one is
    // first noticed by PictureFile::read().
    const bool isPicture = !Content::checking() || Picture::loadPng(Content::path(address), picture);
    return isPicture ? "" : format("'{}' is no PNG picture", address);
}
bool Kind<PictureFile>::read(PictureFile& f, const Value& v, Reading& r) {
    std::string address = v.asText(), problem = wrongWith(address);
    // `f` keeps its former address when the new one is refused.
    if (!problem.empty()) return r.complain(v, problem), false;
    f.address = std::move(address);
    return true;
}
