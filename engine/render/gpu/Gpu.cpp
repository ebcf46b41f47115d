/*
 * Wraps OpenGL ES objects in owners and keeps a small mirror of the driver's state. Constructors
 * ask Screen whether graphics are open and stay empty if not; names go into a GpuName, which ties
 * them to the screen's session. Shader, Texture and the draw functions consult the mirror in
 * `programInUse`, `boundTextures` and `target`, so repeated bindings are skipped and a draw
 * without a program does nothing. A frame picks its picture with bind() or bindScreen(), clears
 * it, sets the state, uses a shader and draws. Along the way `stats` counts the work, including an
 * estimate of the memory traffic on tile-based chips.
 */
#include "engine/render/gpu/Gpu.h"

#include <GLES3/gl3.h>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/render/gpu/Screen.h"

namespace {
GpuStats stats;
// 0 means no usable program, and drawTriangles and drawIndexed then return without drawing.
uint32_t programInUse = 0;
// The GL_TEXTURE_2D binding of each unit. Volumes use the separate 3D binding and aren't recorded
// here, so the unit given to Texture::bind must be 0 to 15.
uint32_t boundTextures[16] = {};
// The picture that passes are counted for. Only drawInto and forgetGpuState change it; making or
// copying framebuffers binds others in OpenGL without touching it.
DrawTarget target;

// With a buffer bound, OpenGL takes its pointer parameters as byte offsets into that buffer, hence
// the cast.
const void* at(size_t offset) { return reinterpret_cast<const void*>(offset); }

// The version line has to come first, so the sources must not bring their own. "A B=2" becomes
// "#define A" and "#define B 2"; only the first '=' of a define is replaced, so a value may
// contain more of them.
std::string shaderText(std::string_view defines, std::string_view source) {
    std::string text = "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2D;\n"
                       "precision highp sampler2DShadow;\n";
    for (std::string_view define : split(defines, ' ')) {
        if (define.empty()) continue;
        std::string line(define);
        if (size_t equals = line.find('='); equals != line.npos) line[equals] = ' ';
        text += "#define " + line + "\n";
    }
    // Starts the count again, so that line numbers in the driver's messages fit the source as it
    // was passed in, whatever the number of defines.
    text += "#line 1\n";
    return text.append(source);
}
} // namespace

GpuStats& gpuStats() { return stats; }

// The counters only grow here, so a span of work is measured by keeping a copy and subtracting it
// later. The values are given by position and must follow the order of the fields in GpuStats.
GpuStats GpuStats::since(const GpuStats& earlier) const {
    return {draws - earlier.draws,
            triangles - earlier.triangles,
            instances - earlier.instances,
            programChanges - earlier.programChanges,
            textureChanges - earlier.textureChanges,
            bytesUploaded - earlier.bytesUploaded,
            bytesMoved - earlier.bytesMoved};
}

// Parts are clamped to 0 to 1 and rounded: 0.5 * 255 + 0.5 gives 128. Red lies in the lowest byte,
// so (1, 0.5, 0, 1) becomes 0xFF0080FF, which a little-endian machine stores as FF 80 00 FF.
uint32_t packed(const Color& color) {
    auto byte = [](float part) { return uint32_t(clamp01(part) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

// With the mirror at 0, the next use() or bind() of a live object really reaches OpenGL. The
// target becomes the screen with a size of 1 x 1, so bindScreen() or Framebuffer::bind() has to
// follow before drawing.
void forgetGpuState() {
    programInUse = 0;
    for (uint32_t& texture : boundTextures) texture = 0;
    target = {};
}

GpuName::GpuName(uint32_t name, Release release) : name(name), session(Screen::session()), release(release) {}

// The conversion yields 0 for a name from an earlier session, so nothing is released then: the
// same number could belong to another object in the new context.
GpuName::~GpuName() {
    if (*this) release(name);
}

GpuName::operator uint32_t() const { return session == Screen::session() ? name : 0; }

// Goes through three states: texts waiting, begun (compiling and linking requested), finished
// (result asked for). Copies of a Shader share one Program, and with it the state and the found
// locations.
struct Shader::Program {
    std::string name;
    std::string vertices, pixels; // their texts, until the driver has them
    std::span<const Unit> units;
    int session = Screen::session();
    GpuName id{};
    uint32_t stages[2] = {};
    bool isFinished = false;
    // Uniform locations already asked for, including -1 for unknown names, so the driver is asked
    // once per name.
    std::vector<std::pair<std::string, int>> locations{};
    // Programs in the order of their making. The pointers are weak, so waiting here doesn't keep a
    // program alive whose shaders are gone.
    inline static std::vector<std::weak_ptr<Program>> waiting;

    // begin() empties the texts, and shaderText never returns an empty one, so emptiness serves as
    // the mark.
    bool isBegun() const { return vertices.empty(); }
    void begin();
    void finish();
    void complain() const;
};

void Shader::Program::begin() {
    id = GpuName(glCreateProgram(), [](uint32_t id) {
        // OpenGL may give a deleted number to a new program. If the mirror still held it, use()
        // would take the new program for the current one and skip glUseProgram.
        if (programInUse == id) programInUse = 0;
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
    // No status is asked for here, as that could make the thread wait for the compiler. finish()
    // asks at the first use.
    glLinkProgram(id);
}

// Any question makes the driver finish it here and now.
void Shader::Program::finish() {
    isFinished = true;
    int good = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &good);
    // Has to come before the stages are detached and deleted, since it reads their logs.
    if (!good) complain();
    for (uint32_t stage : stages) { // or drivers would keep what they made of the texts
        glDetachShader(id, stage);
        glDeleteShader(stage); // not before: browsers forget its number at once
    }
    if (!good) {
        // The swap in the move assignment hands the old name to the temporary, which deletes the
        // program. From here on the Shader reads as false and use() selects program 0.
        id = {};
        return;
    }
    // Ties the block to binding point 0, where Buffer::bind puts buffers of kind Block.
    if (uint32_t block = glGetUniformBlockIndex(id, "Frame"); block != GL_INVALID_INDEX)
        glUniformBlockBinding(id, block, 0);
    // glUniform1i acts on the current program. `programInUse` is left alone, so use() still sees a
    // change and counts it.
    glUseProgram(id);
    for (const Unit& unit : units) glUniform1i(glGetUniformLocation(id, unit.sampler), unit.number);
}

// Reports the first stage that failed to compile; if both compiled, the fault lies in linking and
// the program's own log is shown.
void Shader::Program::complain() const {
    char message[2000] = "";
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
    // The arguments fill the first four fields of Program by position, so their order there
    // matters. The texts are copied, whereas `units` is only a view and must outlive the program.
    program =
        std::make_shared<Program>(std::move(name), shaderText(defines, vertex), shaderText(defines, fragment), units);
    Program::waiting.push_back(program);
}

// True also while the texts still wait, since failure isn't known yet. Once begun, the program's
// name decides, and finish() empties that on an error.
Shader::operator bool() const {
    return program && program->session == Screen::session() && (!program->isBegun() || program->id);
}

void Shader::begin() const {
    if (*this && !program->isBegun()) program->begin();
}

// Begins at most one program a call, which spreads the work over several calls. Entries that have
// died, belong to another session or were already begun by use() are dropped on the way.
void Shader::beginNext() {
    if (Program::waiting.empty()) return;
    while (!Program::waiting.empty()) {
        const std::shared_ptr<Program> next = Program::waiting.front().lock();
        Program::waiting.erase(Program::waiting.begin());
        if (next && next->session == Screen::session() && !next->isBegun()) return next->begin();
    }
    glReleaseShaderCompiler(); // megabytes of what drivers know about the language, until another shader comes
}

// The first use may wait for the driver, because finish() asks for the result. An empty or failed
// shader selects program 0, so the draws after it are skipped instead of running with the previous
// program.
void Shader::use() const {
    begin();
    if (*this && !program->isFinished) program->finish();
    const uint32_t id = *this ? program->id : 0;
    if (programInUse == id) return;
    programInUse = id;
    glUseProgram(id);
    stats.programChanges++;
}

int Shader::location(const char* uniform) const {
    if (!*this) return -1;
    // Compares the text of the names, not their addresses. A linear search, meant for the handful
    // of uniforms a shader has.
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
    if (int place = location(uniform); place >= 0) glUniform4fv(place, int(values.size()), &values[0].x);
}
void Shader::set(const char* uniform, const mat4& value) const {
    if (int place = location(uniform); place >= 0) glUniformMatrix4fv(place, 1, GL_FALSE, &value[0][0]);
}

namespace {
struct PixelFormat {
    int stored;
    uint32_t parts, type;
    int bytes;
};
// Indexed by Texture::Format, so the rows must keep the order of that enum.
const PixelFormat pixelFormats[] = {
    {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE, 4},
    {GL_R8, GL_RED, GL_UNSIGNED_BYTE, 1},
    {GL_RGBA32F, GL_RGBA, GL_FLOAT, 16},
    {GL_DEPTH_COMPONENT16, GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT, 2}, // tells 1 cm in 800 m
};

// Half as wide and high, of four bytes a pixel.
std::vector<uint8_t> halved(const uint8_t* pixels, ivec2 size) {
    // Odd sizes round down: of 5 columns, 2 remain, made from columns 0 to 3. A side of 1 stays 1,
    // and the clamping to `last` then reads the same pixel twice instead of going past the edge.
    const ivec2 half = glm::max(size / 2, ivec2(1)), last = size - 1;
    std::vector<uint8_t> smaller;
    for (int y = 0; y < half.y; y++)
        for (int x = 0; x < half.x; x++)
            for (int part = 0; part < 4; part++) {
                const auto at = [&](int px, int py) {
                    return pixels[(std::min(py, last.y) * size.x + std::min(px, last.x)) * 4 + part];
                };
                const int sum =
                    at(2 * x, 2 * y) + at(2 * x + 1, 2 * y) + at(2 * x, 2 * y + 1) + at(2 * x + 1, 2 * y + 1);
                // Adding 2 rounds to the nearest: 10, 10, 10 and 12 sum to 42, and 44 / 4 gives
                // 11.
                smaller.push_back(uint8_t((sum + 2) / 4));
            }
    return smaller;
}
} // namespace

Texture::Texture(ivec2 size, Format format, int flags, const void* pixels) : extent(size), format(format) {
    if (!Screen::isOpen()) return;
    uint32_t id = 0;
    glGenTextures(1, &id);
    name = GpuName(id, [](uint32_t id) {
        // The number may be given out again, and a stale entry would make bind() skip the new
        // texture.
        for (uint32_t& texture : boundTextures)
            if (texture == id) texture = 0;
        glDeleteTextures(1, &id);
    });
    select();
    int magnify = flags & Smooth ? GL_LINEAR : GL_NEAREST;
    int wrapping = flags & Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, magnify);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, flags & Mipmaps ? GL_LINEAR_MIPMAP_LINEAR : magnify);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrapping);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrapping);
    // Makes reads return the result of a comparison with a reference depth, as sampler2DShadow
    // expects.
    if (format == Depth) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    const PixelFormat& kind = pixelFormats[format];
    // Rows are packed tightly. With the default alignment of 4, a one-byte format 5 pixels wide
    // would be read as if its rows were 8 bytes apart.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, kind.stored, size.x, size.y, 0, kind.parts, kind.type, pixels);
    if (pixels) {
        stats.bytesUploaded += int64_t(size.x) * size.y * kind.bytes;
        if (flags & Mipmaps) addMipmaps(static_cast<const uint8_t*>(pixels));
    }
}

// Writes level 0 only; smaller levels keep what they had. The rectangle must lie within the
// texture, which isn't checked here.
void Texture::update(ivec2 corner, ivec2 size, const void* pixels) {
    if (!name || size.x <= 0 || size.y <= 0) return;
    const PixelFormat& kind = pixelFormats[format];
    select();
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, corner.x, corner.y, size.x, size.y, kind.parts, kind.type, pixels);
    stats.bytesUploaded += int64_t(size.x) * size.y * kind.bytes;
}

// Drivers would draw them, and where there is no graphics chip take 0.08 s to get ready for it.
void Texture::addMipmaps(const uint8_t* pixels) const {
    std::vector<uint8_t> smaller;
    ivec2 size = extent;
    // Goes down to 1 x 1, as a texture with a mipmap filter needs the whole chain to be complete:
    // 8 x 2 gets 4 x 1, 2 x 1 and 1 x 1. These levels don't count in `bytesUploaded`.
    for (int level = 1; size != ivec2(1); level++) {
        // `pixels` may point into `smaller`. That works because halved() builds a new vector
        // before the old one is replaced.
        smaller = halved(pixels, size);
        pixels = smaller.data();
        size = glm::max(size / 2, ivec2(1));
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    }
}

// Binds without asking the mirror, as the changes that follow act on the active unit. Recording
// unit 0 keeps a later bind(0) of another texture from being skipped.
void Texture::select() const {
    boundTextures[0] = name;
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, name);
}

// An empty texture has the name 0, so binding it clears the unit.
void Texture::bind(int unit) const {
    if (!Screen::isOpen() || boundTextures[unit] == name) return;
    boundTextures[unit] = name;
    glActiveTexture(GL_TEXTURE0 + uint32_t(unit));
    glBindTexture(GL_TEXTURE_2D, name);
    stats.textureChanges++;
}

Volume::Volume(ivec3 size) {
    if (!Screen::isOpen()) return;
    uint32_t id = 0;
    glGenTextures(1, &id);
    name = GpuName(id, [](uint32_t id) { glDeleteTextures(1, &id); });
    // Takes the 3D binding of unit 0; the 2D texture there and its entry in `boundTextures` are
    // unaffected.
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_3D, id);
    for (uint32_t filter : {GL_TEXTURE_MAG_FILTER, GL_TEXTURE_MIN_FILTER})
        glTexParameteri(GL_TEXTURE_3D, filter, GL_LINEAR);
    for (uint32_t side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T, GL_TEXTURE_WRAP_R})
        glTexParameteri(GL_TEXTURE_3D, side, GL_CLAMP_TO_EDGE);
    glTexStorage3D(GL_TEXTURE_3D, 1, GL_R8_SNORM, size.x, size.y, size.z);
}

void Volume::update(ivec3 corner, ivec3 size, const int8_t* values, ivec2 pitch) {
    if (!name || size.x <= 0 || size.y <= 0 || size.z <= 0) return;
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_3D, name);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    // Lets a box be cut out of a larger block: with a pitch of 16 x 16, rows start 16 bytes apart
    // and layers 256. `values` points at the first value of the box itself.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, pitch.x);
    glPixelStorei(GL_UNPACK_IMAGE_HEIGHT, pitch.y);
    glTexSubImage3D(GL_TEXTURE_3D, 0, corner.x, corner.y, corner.z, size.x, size.y, size.z, GL_RED, GL_BYTE, values);
    // Texture uploads share this state and expect tight rows, so it must go back to 0.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    glPixelStorei(GL_UNPACK_IMAGE_HEIGHT, 0);
    stats.bytesUploaded += int64_t(size.x) * size.y * size.z;
}

void Volume::bind(int unit) const {
    if (!name) return;
    glActiveTexture(GL_TEXTURE0 + uint32_t(unit));
    glBindTexture(GL_TEXTURE_3D, name);
    stats.textureChanges++;
}

Buffer::Buffer(Kind kind, const void* data, size_t bytes) : kind(kind) {
    if (!Screen::isOpen()) return;
    uint32_t id = 0;
    glGenBuffers(1, &id);
    name = GpuName(id, [](uint32_t id) { glDeleteBuffers(1, &id); });
    if (kind == Indices) { // browsers want to know it from the first binding on; no vertex array may notice
        int inUse = 0;
        glGetIntegerv(GL_VERTEX_ARRAY_BINDING, &inUse);
        // The index binding is part of the vertex array, so the one in use is set aside for the
        // first binding and put back afterwards.
        glBindVertexArray(0);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, id);
        glBindVertexArray(uint32_t(inUse));
    }
    if (!bytes) return;
    length = bytes;
    // Binding indices would change the vertex array in use, so they are filled through another target.
    glBindBuffer(GL_COPY_WRITE_BUFFER, name);
    glBufferData(GL_COPY_WRITE_BUFFER, ptrdiff_t(bytes), data, GL_STATIC_DRAW);
    stats.bytesUploaded += int64_t(bytes);
}

// Hands over new storage of the given size, which may differ from the old. With 0 bytes nothing
// happens and the old content and length stay.
void Buffer::upload(const void* data, size_t bytes) {
    if (!name || !bytes) return;
    length = bytes;
    glBindBuffer(GL_COPY_WRITE_BUFFER, name);
    glBufferData(GL_COPY_WRITE_BUFFER, ptrdiff_t(bytes), data, GL_STREAM_DRAW);
    stats.bytesUploaded += int64_t(bytes);
}

void Buffer::update(size_t offset, const void* data, size_t bytes) {
    // A range that doesn't fit is ignored as a whole, not cut: at a length of 100, an offset of 90
    // with 20 bytes changes nothing.
    if (!name || !bytes || offset + bytes > length) return;
    glBindBuffer(GL_COPY_WRITE_BUFFER, name);
    glBufferSubData(GL_COPY_WRITE_BUFFER, ptrdiff_t(offset), ptrdiff_t(bytes), data);
    stats.bytesUploaded += int64_t(bytes);
}

// Binding indices stores them in the vertex array in use, so that must be bound first.
void Buffer::bind() const {
    if (!name) return;
    if (kind == Block) return glBindBufferBase(GL_UNIFORM_BUFFER, 0, name);
    glBindBuffer(kind == Indices ? GL_ELEMENT_ARRAY_BUFFER : GL_ARRAY_BUFFER, name);
}

VertexArray VertexArray::create() {
    VertexArray array;
    if (!Screen::isOpen()) return array;
    uint32_t id = 0;
    glGenVertexArrays(1, &id);
    array.name = GpuName(id, [](uint32_t id) { glDeleteVertexArrays(1, &id); });
    return array;
}

void VertexArray::bind() const {
    if (name) glBindVertexArray(name);
}

// Writes into whichever vertex array is bound, so bind() has to be called on this one before.
// `start` shifts all the offsets, so one buffer can hold several runs of data.
void VertexArray::attributes(const Buffer& buffer, int stride, std::initializer_list<Attribute> list, bool perInstance,
                             size_t start) const {
    if (!name || !buffer) return;
    // glVertexAttribPointer remembers the buffer bound to GL_ARRAY_BUFFER at that moment; later
    // bindings don't change the attribute.
    buffer.bind();
    for (const Attribute& a : list) {
        uint32_t place = uint32_t(a.location);
        uint32_t type = a.type == Float   ? GL_FLOAT
                        : a.type == Byte  ? (a.isSigned ? GL_BYTE : GL_UNSIGNED_BYTE)
                        : a.type == Short ? (a.isSigned ? GL_SHORT : GL_UNSIGNED_SHORT)
                                          : (a.isSigned ? GL_INT : GL_UNSIGNED_INT);
        const void* offset = at(start + size_t(a.offset));
        glEnableVertexAttribArray(place);
        if (a.whole)
            glVertexAttribIPointer(place, a.count, type, stride, offset);
        else
            glVertexAttribPointer(place, a.count, type, a.type != Float && a.normalized, stride, offset);
        glVertexAttribDivisor(place, perInstance ? 1 : 0);
    }
}

namespace {
// Attaches to the framebuffer bound at the moment, so createFramebuffer() must come first. One
// sample is asked for as 0, which means plain storage.
GpuName createRenderbuffer(ivec2 size, int samples, uint32_t format, uint32_t attachment) {
    uint32_t id = 0;
    glGenRenderbuffers(1, &id);
    glBindRenderbuffer(GL_RENDERBUFFER, id);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, format, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, id);
    return GpuName(id, [](uint32_t id) { glDeleteRenderbuffers(1, &id); });
}

GpuName createFramebuffer() {
    uint32_t id = 0;
    glGenFramebuffers(1, &id);
    glBindFramebuffer(GL_FRAMEBUFFER, id);
    return GpuName(id, [](uint32_t id) { glDeleteFramebuffers(1, &id); });
}

bool isComplete() {
#ifdef RELEASE
    return true; // asking waits for all that the chip still draws
#else
    return glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
#endif
}
} // namespace

// Leaves the new framebuffer bound while `target` still names the earlier one, so bind() or
// bindScreen() must come before the next draw.
Framebuffer::Framebuffer(ivec2 size, int samples, bool depth) : extent(size), samples(samples) {
    if (!Screen::isOpen()) return;
    name = createFramebuffer();
    colorBuffer = createRenderbuffer(size, samples, GL_RGBA8, GL_COLOR_ATTACHMENT0);
    if (depth) depthBuffer = createRenderbuffer(size, samples, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
    if (isComplete()) return;
    logError(format("No picture of {0} x {1} with {2} samples can be had", size.x, size.y, samples));
    name = {};
}

// Only refers to the texture, which must stay alive as long as this is drawn into.
Framebuffer::Framebuffer(const Texture& texture) : extent(texture.size()), holdsDepth(texture.isDepth()) {
    if (!texture) return;
    name = createFramebuffer();
    uint32_t part = texture.isDepth() ? GL_DEPTH_ATTACHMENT : GL_COLOR_ATTACHMENT0;
    glFramebufferTexture2D(GL_FRAMEBUFFER, part, GL_TEXTURE_2D, texture.id(), 0);
    const uint32_t none = GL_NONE;
    // There is no colour attachment, so colour output is switched off.
    if (texture.isDepth()) glDrawBuffers(1, &none);
}

namespace {
// A phone's chip draws a picture tile by tile. At the first draw it fetches what hasn't just been cleared, and when the
// picture is left it writes back what nobody has dropped.
struct Pass {
    bool isBegun = false, color = false, depth = false; // what will be written back
} pass;

int64_t bytesOf(const DrawTarget& target, bool color, bool depth) {
    return int64_t(target.size.x) * target.size.y * (color * target.color + depth * target.depth);
}

// Runs before each draw but counts only at the first of a pass. For 100 x 100 pixels with 4 bytes
// each of colour and depth, and only colour cleared, 40000 bytes of depth are counted as fetched.
// endPass() then adds 80000, or 40000 after dropDepth().
void beginPass() {
    if (std::exchange(pass.isBegun, true)) return;
    stats.bytesMoved += bytesOf(target, !pass.color, !pass.depth);
    pass.color = pass.depth = true;
}

void endPass() {
    stats.bytesMoved += bytesOf(target, pass.color, pass.depth);
    pass = {};
}

// The samples of its edges never leave the chip.
DrawTarget screenTarget() { return {.size = Screen::size()}; }

// The old pass must end first, since endPass() counts with the size and bytes of the old `target`.
void drawInto(const DrawTarget& next) {
    endPass();
    target = next;
    glBindFramebuffer(GL_FRAMEBUFFER, target.name);
    glViewport(0, 0, target.size.x, target.size.y);
}
} // namespace

Framebuffer Framebuffer::copyOfScreen() {
    Framebuffer copy;
    if (!Screen::isOpen()) return copy;
    const ivec2 size = copy.extent = Screen::size();
    // The alpha bits are asked of the bound framebuffer, so the screen's comes first. Smoothing
    // edges in a blit requires equal colour formats, hence the choice between GL_RGBA8 and
    // GL_RGB8.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    int alpha = 0;
    glGetIntegerv(GL_ALPHA_BITS, &alpha);
    copy.name = createFramebuffer();
    copy.colorBuffer = createRenderbuffer(size, 1, alpha ? GL_RGBA8 : GL_RGB8, GL_COLOR_ATTACHMENT0);
    // createFramebuffer() bound the copy for reading and drawing; only reading goes back to the
    // screen.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    return copy;
}

// With several samples each pixel takes that many times the memory: 4 samples make 16 bytes of
// colour. The 2 for a depth texture matches GL_DEPTH_COMPONENT16.
DrawTarget Framebuffer::target() const {
    if (holdsDepth) return {name, extent, 0, 2};
    return {name, extent, 4 * std::max(samples, 1), depthBuffer ? 4 * std::max(samples, 1) : 0};
}

void Framebuffer::bind() const {
    if (name) drawInto(target());
}

// Keeps only the number and size of the picture, not its ownership, so that framebuffer must
// outlive this object. Going back starts a new pass, which counts what it fetches again.
PictureAside::PictureAside() : before(target) {}
PictureAside::~PictureAside() {
    if (Screen::isOpen()) drawInto(before);
}

// Leaves its own read and draw bindings in place and `target` unchanged, so a picture must be
// bound again before drawing. Equal sizes are copied exactly, others are stretched with smoothing.
void Framebuffer::copy(const DrawTarget& to) const {
    endPass();
    stats.bytesMoved += bytesOf(target(), true, false) + bytesOf(to, true, false);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, name);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to.name);
    glBlitFramebuffer(0, 0, extent.x, extent.y, 0, 0, to.size.x, to.size.y, GL_COLOR_BUFFER_BIT,
                      to.size == extent ? GL_NEAREST : GL_LINEAR);
}

void Framebuffer::copyTo(const Framebuffer& other) const {
    if (name && other) copy(other.target());
}

void Framebuffer::copyToScreen() const {
    if (name) copy(screenTarget());
}

void bindScreen() {
    if (Screen::isOpen()) drawInto(screenTarget());
}

void drawTriangles(int vertices, int first) {
    if (!Screen::isOpen() || !programInUse || vertices <= 0) return;
    beginPass();
    glDrawArrays(GL_TRIANGLES, first, vertices);
    stats.draws++;
    stats.triangles += vertices / 3;
}

void drawIndexed(int indices, int first, int instances) {
    if (!Screen::isOpen() || !programInUse || indices <= 0 || instances <= 0) return;
    beginPass();
    // `first` becomes a byte offset: index 6 lies at byte 12.
    glDrawElementsInstanced(GL_TRIANGLES, indices, GL_UNSIGNED_SHORT, at(size_t(first) * sizeof(uint16_t)), instances);
    stats.draws++;
    stats.instances += instances;
    stats.triangles += indices / 3 * instances;
}

void setBlend(Blend blend) {
    if (!Screen::isOpen()) return;
    if (blend == Blend::Off) return glDisable(GL_BLEND);
    glEnable(GL_BLEND);
    // The result is the source plus the background times (1 - alpha). Half-transparent red, stored
    // as (0.5, 0, 0, 0.5), turns white into (1, 0.5, 0.5); with alpha 0 the background stays whole
    // and the source is added.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

// Equal depths pass, so a surface can be drawn again over itself. OpenGL writes no depth while the
// test is off, whatever `write` says.
void setDepth(bool test, bool write) {
    if (!Screen::isOpen()) return;
    test ? glEnable(GL_DEPTH_TEST) : glDisable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDepthMask(write);
}

// In a left-handed world the outside of a triangle is seen clockwise.
void setFaces(Faces drawn) {
    if (!Screen::isOpen()) return;
    if (drawn == Faces::All) return glDisable(GL_CULL_FACE);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);
    // Names what is culled, so it is the opposite of what is drawn.
    glCullFace(drawn == Faces::Front ? GL_BACK : GL_FRONT);
}

void setLift(float steps) {
    if (!Screen::isOpen()) return;
    steps != 0 ? glEnable(GL_POLYGON_OFFSET_FILL) : glDisable(GL_POLYGON_OFFSET_FILL);
    // Negative offsets bring the surface nearer to the viewer, so a positive `steps` wins against
    // one in the same place.
    glPolygonOffset(-steps, -steps);
}

void setColorWrite(bool on) {
    if (Screen::isOpen()) glColorMask(on, on, on, on);
}

void clearPicture(bool color, bool depth) {
    if (!Screen::isOpen()) return;
    // glClear obeys the depth mask, so after setDepth(true, false) the depth would stay uncleared.
    // The mask remains on afterwards until setDepth changes it.
    if (depth) glDepthMask(true);
    glClearColor(0, 0, 0, 0);
    // What is cleared before the first draw needs no fetching, and beginPass() reads that from
    // these marks.
    pass.color |= color;
    pass.depth |= depth;
    glClear((color ? GL_COLOR_BUFFER_BIT : 0u) | (depth ? GL_DEPTH_BUFFER_BIT : 0u));
}

// Call it after the last draw that needs depth and before another picture is bound, because it
// acts on the bound framebuffer. The screen's own framebuffer names its depth GL_DEPTH, others
// GL_DEPTH_ATTACHMENT.
void dropDepth() {
    if (!Screen::isOpen()) return;
    const uint32_t depth = target.name ? GL_DEPTH_ATTACHMENT : GL_DEPTH;
    glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &depth);
    pass.depth = false;
}
