/*
 * Hands out runs of joints inside rows of 256 and keeps their matrices in memory until upload
 * sends the rows that changed. A run must come from allocate before write fills it, and upload
 * must follow the last write before shaders read the texture.
 */
#include "engine/render/world/passes/JointTexture.h"

int JointTexture::allocate(int joints, Kind kind) {
    std::vector<int>& free = released[{kind, joints}];
    if (!free.empty()) {
        int first = free.back();
        free.pop_back();
        return first;
    }
    int& open = openRow[kind];
    if (open < 0 || rows[size_t(open)].used + joints > rowLength) {
        // After a frame, rows of its passing things stand empty.
        auto empty = std::ranges::find_if(rows, [&](const Row& r) { return r.kind == kind && r.used == 0; });
        if (empty == rows.end()) {
            empty = rows.insert(rows.end(), {kind});
            texels.resize(rows.size() * rowLength * 3);
        }
        open = int(empty - rows.begin());
    }
    Row& row = rows[size_t(open)];
    row.used += joints;
    return open * rowLength + row.used - joints;
}

// Not meant for Once: endFrame empties those rows anyway, and a run on this list as well would be
// handed out twice.
void JointTexture::release(int first, int joints, Kind kind) { released[{kind, joints}].push_back(first); }

void JointTexture::write(int joint, const mat4& m) {
    vec4* texel = &texels[size_t(joint) * 3];
    for (int row = 0; row < 3; row++) texel[row] = {m[0][row], m[1][row], m[2][row], m[3][row]};
    rows[size_t(joint / rowLength)].changed = true;
}

void JointTexture::upload() {
    int count = int(rows.size());
    // A new texture holds nothing, so each row is sent again; doubling the height keeps this rare.
    if (!texture || count > texture.size().y) {
        texture = Texture({rowLength * 3, std::max(count * 2, 16)}, Texture::Rgba32F, 0);
        for (Row& row : rows) row.changed = true;
    }
    for (int start = 0; start < count; start++) {
        int end = start;
        while (end < count && rows[size_t(end)].changed) rows[size_t(end++)].changed = false;
        if (end == start) continue;
        texture.update({0, start}, {rowLength * 3, end - start}, &texels[size_t(start) * rowLength * 3]);
        // Row `end` is known to be unchanged, so the loop may step over it.
        start = end;
    }
}

void JointTexture::endFrame() {
    for (Row& row : rows)
        if (row.kind == Once) row.used = 0;
    openRow[Once] = -1;
}
