// A program of "#version 300 es": that line, the precision and `defines` ("A B=2") are put in front of both sources.
// Nobody waits for one that isn't needed: the driver makes it when it is first used, or before that if asked to begin.
// An error is logged then, with the name; the shader is empty from there on and draws nothing.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/Maths.h"

class Shader {
public:
    struct Unit {
        const char* sampler;
        int number;
    };
    Shader() = default;
    // `units` stay where they are: which texture unit each sampler reads.
    Shader(std::string name, std::string_view vertex, std::string_view fragment, std::string_view defines = {},
           std::span<const Unit> units = {});
    explicit operator bool() const;

    void begin() const;      // drivers with threads go on by themselves
    static void beginNext(); // the first one that nobody has needed yet
    void use() const;
    // These act on the shader in use; unknown names are ignored.
    void set(const char* uniform, int value) const;
    void set(const char* uniform, float value) const;
    void set(const char* uniform, vec2 value) const;
    void set(const char* uniform, vec3 value) const;
    void set(const char* uniform, vec4 value) const;
    void set(const char* uniform, const mat4& value) const;
    void set(const char* uniform, std::span<const vec4> values) const;

private:
    struct Program;
    int location(const char* uniform) const;
    std::shared_ptr<Program> program;
};
