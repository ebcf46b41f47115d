// Named values that change how something is drawn: all that share a material change together; a copy stands alone.
#pragma once
#include <map>

#include "engine/scene/Asset.h"

class Material : public Asset {
    ASSET(Material, Asset)
public:
    const std::string& name() const { return _name; }
    const std::string& shader() const { return _shader; }

    bool has(const std::string& property) const;
    float number(const std::string& property) const; // 0 when it isn't there, like the others
    vec4 vector(const std::string& property) const;
    Color color(const std::string& property) const;
    std::string texture(const std::string& property) const;
    bool keyword(const std::string& word) const { return _keywords.contains(word); }

    void setNumber(const std::string& property, float value);
    void setVector(const std::string& property, vec4 value);
    void setColor(const std::string& property, Color value) { setVector(property, value.vector()); }
    void setTexture(const std::string& property, const std::string& address);
    void setKeyword(const std::string& word, bool on);

    std::unique_ptr<Material> copyOf() const;
    uint32_t version() const { return state; } // another number after each change, and for each material

private:
    std::string _name, _shader;
    std::map<std::string, float> _numbers;
    std::map<std::string, vec4> _vectors; // colours too
    std::map<std::string, std::string> _textures;
    std::set<std::string> _keywords;
    static uint32_t newState();
    uint32_t state = newState();
};
