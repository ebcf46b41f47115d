// All models by name: read from content, built on worker threads, kept on disk.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/model/ModelMesh.h"

class ModelClips;

struct Model {
    std::shared_ptr<const ModelMesh> mesh; // one for all skins that differ in colour only
    // Of coarse models: less still for the distance, and for shadows. May be none.
    std::shared_ptr<const ModelMesh> far, shade;
    std::vector<ColorPair> colors;           // this skin's palette, in place of the mesh's own
    std::shared_ptr<const ModelClips> clips; // its movements; may be none
};

class Models {
public:
    // `content` holds the model files; when it is empty, all folders of content do. `cache` may be emptied at any time.
    Models(std::string content, std::string cache);
    ~Models();
    Models(const Models&) = delete;

    // The model, or none while it is still being made; asking starts that. Names are paths without their ending, such
    // as "pets/cat". An unknown name is logged once and gives a model without triangles.
    std::shared_ptr<const Model> get(std::string_view name, float quality = 1);
    // The same, but waits for it.
    std::shared_ptr<const Model> wait(std::string_view name, float quality = 1);
    // Waits for everything that was asked for.
    void finish();

private:
    struct Work;
    std::unique_ptr<Work> work;
};
