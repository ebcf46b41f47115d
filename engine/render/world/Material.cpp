/*
 * Stores named numbers, vectors, textures and keywords, and stamps each change with a number from
 * one counter shared by all materials. Whoever draws with a material can keep version() and
 * compare it later, which also notices a swap for another material.
 */
#include "engine/render/world/Material.h"

DESCRIBE(Material) { FIELDS(_name, _shader, _numbers, _vectors, _textures, _keywords) }

namespace {
template<class T> T valueOf(const std::map<std::string, T>& map, const std::string& property) {
    auto found = map.find(property);
    return found == map.end() ? T{} : found->second;
}
} // namespace

uint32_t Material::newState() {
    static uint32_t last = 0;
    // Counts from 1, which leaves 0 free for "no material", as ModelRenderer::show() uses it.
    return ++last;
}

bool Material::has(const std::string& property) const {
    // Tells a missing value from a stored 0, which the getters can't. Keywords are not looked up
    // here.
    return _numbers.contains(property) || _vectors.contains(property) || _textures.contains(property);
}

float Material::number(const std::string& property) const { return valueOf(_numbers, property); }
vec4 Material::vector(const std::string& property) const { return valueOf(_vectors, property); }
std::string Material::texture(const std::string& property) const { return valueOf(_textures, property); }
Color Material::color(const std::string& property) const {
    vec4 v = vector(property);
    return {v.x, v.y, v.z, v.w};
}

void Material::setNumber(const std::string& property, float value) {
    _numbers[property] = value;
    state = newState();
}
void Material::setVector(const std::string& property, vec4 value) {
    _vectors[property] = value;
    state = newState();
}
void Material::setTexture(const std::string& property, const std::string& address) {
    _textures[property] = address;
    state = newState();
}
void Material::setKeyword(const std::string& word, bool on) {
    if (on)
        _keywords.insert(word);
    else
        _keywords.erase(word);
    state = newState();
}

std::unique_ptr<Material> Material::copyOf() const {
    auto copy = std::make_unique<Material>();
    // `state` isn't a described field, so the copy keeps the version it got when it was made.
    copyFields(classInfo(), copy.get(), this);
    return copy;
}
