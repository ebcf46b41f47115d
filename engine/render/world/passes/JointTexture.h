// The matrices of all joints in the world, read by the shaders from one texture. Things that stand still are written
// once; those that move lie in rows of their own, so that each frame uploads only these.
#pragma once
#include <map>
#include <span>

#include "engine/render/gpu/Texture.h"

class JointTexture {
public:
    enum Kind { Still, Moving, Once }; // Once: for one frame only

    int allocate(int joints, Kind kind); // at most 256
    void release(int first, int joints, Kind kind);
    void write(int joint, const mat4& matrix);
    void upload();
    void bind(int unit) const { texture.bind(unit); }
    void endFrame(); // everything allocated Once is free again

private:
    static constexpr int rowLength = 256; // joints
    struct Row {
        Kind kind;
        int used = 0;
        bool changed = true;
    };
    std::vector<vec4> texels; // three a joint: the matrix without its last row
    std::vector<Row> rows;
    std::map<std::pair<Kind, int>, std::vector<int>> released;
    int openRow[3] = {-1, -1, -1};
    Texture texture;
};
