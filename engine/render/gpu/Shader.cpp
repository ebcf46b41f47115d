/*
 * Compiles and links shaders as late as possible. The constructor only keeps the texts and queues
 * the program; begin() hands them to the driver, and the first use() calls finish(), which asks
 * for the result, so that a driver with threads can work in between. beginNext() starts queued
 * programs one at a time. Copies of a Shader share one Program, which reads as empty once its
 * session is over. Uniforms go to the program in use, so use() comes before set().
 */
#include "engine/render/gpu/Shader.h"

#include <GLES3/gl3.h>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/render/gpu/GpuState.h"
#include "engine/render/gpu/Screen.h"

// The defines "A B=2" become "#define A" and "#define B 2"; only the first equals sign of each is
// replaced.
static std::string shaderText(std::string_view defines, std::string_view source) {
    std::string text = "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2D;\n"
                       "precision highp sampler2DShadow;\n";
    for (std::string_view define : split(defines, ' ')) {
        if (define.empty()) continue;
        std::string line(define);
        if (size_t equals = line.find('='); equals != line.npos) line[equals] = ' ';
        text += "#define " + line + "\n";
    }
    // Lines in the driver's messages are then counted from the start of `source`, without what was
    // put in front.
    text += "#line 1\n";
    return text.append(source);
}

struct Shader::Program {
    std::string name;
    std::string vertices, pixels; // their texts, until the driver has them
    std::span<const Unit> units;
    int session = Screen::session();
    GpuName id{};
    uint32_t stages[2] = {};
    bool isFinished = false;
    std::vector<std::pair<std::string, int>> locations{};
    // Held weakly: a shader dropped before its turn is not compiled for the queue's sake.
    inline static std::vector<std::weak_ptr<Program>> waiting;
    inline static bool isCompilerAwake = false;

    // shaderText() never gives an empty text, so an empty one means that begin() has handed it
    // over.
    bool isBegun() const { return vertices.empty(); }
    void begin();
    void finish();
    void complain() const;
};

// Asks nothing about success, as the answer would make the caller wait for the driver.
void Shader::Program::begin() {
    isCompilerAwake = true;
    id = GpuName(glCreateProgram(), [](uint32_t id) {
        // OpenGL may give the number out again; if it still stood here, use() would take the new
        // program for the one in use and skip it.
        if (gpuState.program == id) gpuState.program = 0;
        glDeleteProgram(id);
    });
    for (bool isFirst : {true, false}) {
        std::string& text = isFirst ? vertices : pixels;
        const uint32_t stage = stages[isFirst ? 0 : 1] =
            glCreateShader(isFirst ? GL_VERTEX_SHADER : GL_FRAGMENT_SHADER);
        const char* start = text.c_str();
        glShaderSource(stage, 1, &start, nullptr);
        glCompileShader(stage);
        glAttachShader(id, stage);
        text = {};
    }
    glLinkProgram(id);
}

// Any question makes the driver finish it here and now.
void Shader::Program::finish() {
    isFinished = true;
    int good = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &good);
    // Comes before the stages are deleted, because their logs are read from them.
    if (!good) complain();
    for (uint32_t stage : stages) { // or drivers would keep what they made of the texts
        glDetachShader(id, stage);
        glDeleteShader(stage); // not before: browsers forget its number at once
    }
    if (!good) {
        // The old program is deleted with the temporary. Having begun and having no id, the shader
        // now reads as false.
        id = {};
        return;
    }
    if (uint32_t block = glGetUniformBlockIndex(id, "Frame"); block != GL_INVALID_INDEX)
        glUniformBlockBinding(id, block, 0);
    // glUniform1i acts on the program in use. use(), which calls this, notes the program in
    // gpuState afterwards.
    glUseProgram(id);
    for (const Unit& unit : units) glUniform1i(glGetUniformLocation(id, unit.sampler), unit.number);
}

void Shader::Program::complain() const {
    char message[2000] = "";
    // A stage that didn't compile explains more than the failed link it causes, so the program's
    // own log is read only when both stages are good.
    for (uint32_t stage : stages) {
        int good = 0;
        glGetShaderiv(stage, GL_COMPILE_STATUS, &good);
        if (good) continue;
        glGetShaderInfoLog(stage, sizeof message, nullptr, message);
        return logError(format("Shader {0}, {1}: {2}", name, stage == stages[0] ? "vertices" : "pixels", message));
    }
    glGetProgramInfoLog(id, sizeof message, nullptr, message);
    logError(format("Shader {0}: {1}", name, message));
}

Shader::Shader(std::string name, std::string_view vertex, std::string_view fragment, std::string_view defines,
               std::span<const Unit> units) {
    if (!Screen::isOpen()) return;
    program =
        std::make_shared<Program>(std::move(name), shaderText(defines, vertex), shaderText(defines, fragment), units);
    Program::waiting.push_back(program);
}

Shader::operator bool() const {
    // A program that hasn't begun counts as true, or begin() and use() would never start it.
    return program && program->session == Screen::session() && (!program->isBegun() || program->id);
}

void Shader::begin() const {
    if (*this && !program->isBegun()) program->begin();
}

void Shader::beginNext() {
    while (!Program::waiting.empty()) {
        const std::shared_ptr<Program> next = Program::waiting.front().lock();
        // Taken out before it is looked at, so that dropped, outdated and already begun programs
        // leave the queue on the way to one that can start.
        Program::waiting.erase(Program::waiting.begin());
        if (next && next->session == Screen::session() && !next->isBegun()) return next->begin();
    }
    // Megabytes of what drivers know about the language, until another shader comes.
    if (std::exchange(Program::isCompilerAwake, false)) glReleaseShaderCompiler();
}

void Shader::use() const {
    begin();
    if (*this && !program->isFinished) program->finish();
    // Asked again, since finish() may just have failed; then 0 is put in use.
    const uint32_t id = *this ? program->id : 0;
    if (gpuState.program == id) return;
    gpuState.program = id;
    glUseProgram(id);
}

// Needs a program that use() has finished: the answer is kept for good, -1 for an unknown name
// included, so the driver is asked once a name.
int Shader::location(const char* uniform) const {
    if (!*this) return -1;
    for (auto& [name, place] : program->locations)
        if (name == uniform) return place;
    return program->locations.emplace_back(uniform, glGetUniformLocation(program->id, uniform)).second;
}

void Shader::set(const char* uniform, int value) const {
    if (int place = location(uniform); place >= 0) glUniform1i(place, value);
}
void Shader::set(const char* uniform, float value) const {
    if (int place = location(uniform); place >= 0) glUniform1f(place, value);
}
void Shader::set(const char* uniform, vec2 value) const {
    if (int place = location(uniform); place >= 0) glUniform2f(place, value.x, value.y);
}
void Shader::set(const char* uniform, vec3 value) const {
    if (int place = location(uniform); place >= 0) glUniform3f(place, value.x, value.y, value.z);
}
void Shader::set(const char* uniform, vec4 value) const {
    if (int place = location(uniform); place >= 0) glUniform4f(place, value.x, value.y, value.z, value.w);
}
void Shader::set(const char* uniform, std::span<const vec4> values) const {
    // Needs at least one value, as the address of the first is taken.
    if (int place = location(uniform); place >= 0) glUniform4fv(place, int(values.size()), &values[0].x);
}
void Shader::set(const char* uniform, const mat4& value) const {
    // glm keeps matrices column by column, as OpenGL expects, so nothing is transposed.
    if (int place = location(uniform); place >= 0) glUniformMatrix4fv(place, 1, GL_FALSE, &value[0][0]);
}
