/*
 * Draws triangles and sets how they blend, meet depths, show their faces and shift. These settings
 * belong to the graphics context and hold for all draws until they are changed. Without a screen
 * or a program a draw does nothing; otherwise it begins the pass first and is counted afterwards.
 */
#include "engine/render/gpu/Draw.h"

#include <GLES3/gl3.h>

#include "engine/render/gpu/GpuState.h"
#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Screen.h"

void drawTriangles(int vertices, int first) {
    if (!Screen::isOpen() || !gpuState.program || vertices <= 0) return;
    gpuState.beginPass();
    glDrawArrays(GL_TRIANGLES, first, vertices);
    gpuStats().draws++;
    gpuStats().triangles += vertices / 3;
}

void drawIndexed(int indices, int first, int instances) {
    if (!Screen::isOpen() || !gpuState.program || indices <= 0 || instances <= 0) return;
    gpuState.beginPass();
    // GL wants bytes here: index 6 begins at byte 12.
    const void* start = reinterpret_cast<const void*>(size_t(first) * sizeof(uint16_t));
    glDrawElementsInstanced(GL_TRIANGLES, indices, GL_UNSIGNED_SHORT, start, instances);
    gpuStats().draws++;
    gpuStats().triangles += indices / 3 * instances;
}

void setBlend(Blend blend) {
    if (!Screen::isOpen()) return;
    if (blend == Blend::Off) return glDisable(GL_BLEND);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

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
    // GL is told which side to leave out, so the names are swapped.
    glCullFace(drawn == Faces::Front ? GL_BACK : GL_FRONT);
}

void setLift(float steps) {
    if (!Screen::isOpen()) return;
    steps != 0 ? glEnable(GL_POLYGON_OFFSET_FILL) : glDisable(GL_POLYGON_OFFSET_FILL);
    // A positive offset moves a surface away from the eye, hence the minus: a lift of 1 brings it
    // nearer.
    glPolygonOffset(-steps, -steps);
}
