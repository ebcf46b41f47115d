/*
 * Makes pictures to draw into, switches between them and copies them. Each switch goes through
 * drawInto(), which ends the pass while the old target is still noted, then notes and binds the
 * new one. Making and copying bind framebuffers without noting it, so a target must be bound again
 * before the next draw.
 */
#include "engine/render/gpu/Framebuffer.h"

#include <GLES3/gl3.h>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/render/gpu/GpuState.h"
#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Screen.h"

namespace {
// Attaches to the framebuffer bound at the moment, so createFramebuffer() has to come first.
GpuName createRenderbuffer(ivec2 size, int samples, uint32_t format, uint32_t attachment) {
    uint32_t id = 0;
    glGenRenderbuffers(1, &id);
    glBindRenderbuffer(GL_RENDERBUFFER, id);
    // One sample is asked for as 0, a plain buffer; 4 stay 4.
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

Framebuffer::Framebuffer(ivec2 size, int samples, bool depth) : extent(size), samples(samples) {
    if (!Screen::isOpen()) return;
    name = createFramebuffer();
    colorBuffer = createRenderbuffer(size, samples, GL_RGBA8, GL_COLOR_ATTACHMENT0);
    if (depth) depthBuffer = createRenderbuffer(size, samples, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
    if (isComplete()) return;
    logError(format("No picture of {0} x {1} with {2} samples can be had", size.x, size.y, samples));
    // Without a name, bind() and the copies pass this picture over.
    name = {};
}

// Only the texture's id is attached. The texture isn't kept here and must live as long as it is
// drawn into.
Framebuffer::Framebuffer(const Texture& texture) : extent(texture.size()), holdsDepth(texture.isDepth()) {
    if (!texture) return;
    name = createFramebuffer();
    uint32_t part = texture.isDepth() ? GL_DEPTH_ATTACHMENT : GL_COLOR_ATTACHMENT0;
    glFramebufferTexture2D(GL_FRAMEBUFFER, part, GL_TEXTURE_2D, texture.id(), 0);
    const uint32_t none = GL_NONE;
    // There is no colour to write, and GL is told so.
    if (texture.isDepth()) glDrawBuffers(1, &none);
}

namespace {
// The samples of its edges never leave the chip.
DrawTarget screenTarget() { return {.size = Screen::size()}; }

void drawInto(const DrawTarget& next) {
    // Comes before the target is replaced, so that the pass ends with the one it was drawn into.
    gpuState.endPass();
    gpuState.target = next;
    glBindFramebuffer(GL_FRAMEBUFFER, next.name);
    glViewport(0, 0, next.size.x, next.size.y);
}
} // namespace

Framebuffer Framebuffer::copyOfScreen() {
    Framebuffer copy;
    if (!Screen::isOpen()) return copy;
    const ivec2 size = copy.extent = Screen::size();
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    int alpha = 0;
    // Asked while the screen is still bound. Copying out of a picture with several samples demands
    // the same format on both sides, so the copy has alpha only if the screen has it.
    glGetIntegerv(GL_ALPHA_BITS, &alpha);
    copy.name = createFramebuffer();
    copy.colorBuffer = createRenderbuffer(size, 1, alpha ? GL_RGBA8 : GL_RGB8, GL_COLOR_ATTACHMENT0);
    // createFramebuffer() has bound the copy for reading and drawing; only reading goes back to
    // the screen.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    return copy;
}

int64_t DrawTarget::bytes(bool withColor, bool withDepth) const {
    // The flags count as 0 or 1: 1280 x 720 with 4 bytes of colour and no depth makes 3,686,400.
    return int64_t(size.x) * size.y * (withColor * color + withDepth * depth);
}

DrawTarget Framebuffer::target() const {
    if (holdsDepth) return {name, extent, 0, 2};
    // Every sample counts: with 4 of them a pixel has 16 bytes of colour, and as many of depth if
    // there is any.
    return {name, extent, 4 * std::max(samples, 1), depthBuffer ? 4 * std::max(samples, 1) : 0};
}

void Framebuffer::bind() const {
    if (name) drawInto(target());
}

// Remembers the target in use and binds it again at the end of the scope, so other pictures can be
// drawn in between.
PictureAside::PictureAside() : before(gpuState.target) {}
PictureAside::~PictureAside() {
    if (Screen::isOpen()) drawInto(before);
}

void Framebuffer::copy(const DrawTarget& to) const {
    gpuState.endPass();
    gpuStats().bytesMoved += target().bytes(true, false) + to.bytes(true, false);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, name);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to.name);
    // Equal sizes are copied pixel by pixel, others smoothed. From several samples GL only copies
    // at equal size.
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

void clearPicture(bool color, bool depth) {
    if (!Screen::isOpen()) return;
    // glClear obeys the depth mask, so after a setDepth() without writing the depths would stay.
    // The mask remains on afterwards.
    if (depth) glDepthMask(true);
    glClearColor(0, 0, 0, 0);
    gpuState.pass.color |= color;
    gpuState.pass.depth |= depth;
    glClear((color ? GL_COLOR_BUFFER_BIT : 0u) | (depth ? GL_DEPTH_BUFFER_BIT : 0u));
}

void dropDepth() {
    if (!Screen::isOpen()) return;
    // GL has another name for the depth of the screen itself than for that of a framebuffer.
    const uint32_t depth = gpuState.target.name ? GL_DEPTH_ATTACHMENT : GL_DEPTH;
    // The depths are undefined from here on, so nothing may be tested against them before the next
    // clear.
    glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &depth);
    gpuState.pass.depth = false;
}
