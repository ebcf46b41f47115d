#include "engine/ui/ModelIcons.h"

#include <filesystem>

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Application.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/ui/paint/Painter.h"
#include "engine/ui/paint/StickerPress.h"

namespace {
constexpr int studioLayer = 31;
constexpr int pictureSide = 512; // pixels; the model fills a good half
const vec3 studio{0, -5000, 0};  // where nobody else is

struct Order {
    std::string icon, model;
    Ref<SceneObject> sitter;
};
std::vector<Order> orders;
std::map<std::string, StickerPicture> taken; // in this run; an empty one when there is nothing to see

// The name tells the model's text, so that a changed one gets a new picture.
std::string fileOf(const std::string& icon, const std::string& model) {
    std::string text;
    Content::readBytes("models/" + model + ".model", text);
    return format("{}/icon-{}-{}.png", Application::cacheFolder(), icon, hashOf(text) >> 1);
}

StickerPicture portrait(const Order& order) {
    Bounds bounds = order.sitter->get<ModelRenderer>()->bounds();
    if (bounds.empty()) return {};
    View view;
    view.rotation = lookRotation(normalized(vec3(-0.25f, -0.2f, -1)));
    view.position = bounds.center() - view.rotation * vec3(0, 0, 20);
    view.orthographicSize = glm::length(bounds.size()) * 0.5f;
    view.pixels = vec2(pictureSide);
    view.far = 40;
    Look look;
    look.toSun = view.rotation * look.toSun;
    look.fogDensity = 0;
    Picture picture = worldRenderer().portrait(view, look, 1u << studioLayer);
    return pressSticker(picture.pixels, picture.size, true);
}

void keep(const StickerPicture& sticker, const std::string& file) {
    Picture picture{ivec2(sticker.side), std::vector<uint8_t>(size_t(sticker.side * sticker.side) * 4)};
    for (int y = 0; y < sticker.size.y; y++)
        memcpy(&picture.pixels[size_t((y + sticker.corner.y) * sticker.side + sticker.corner.x) * 4],
               &sticker.pixels[size_t(y * sticker.size.x) * 4], size_t(sticker.size.x) * 4);
    std::error_code ignored;
    std::filesystem::create_directories(Application::cacheFolder(), ignored);
    picture.savePng(file);
}

// One after the other, or they would all be in the picture.
const Frame::Part seating(Phase::Layout, [] {
    if (orders.empty() || orders[0].sitter || !Screen::isOpen() || !ModelRenderer::expect(orders[0].model)) return;
    orders[0].sitter = SceneObject::create("Sitter");
    orders[0].sitter->setLayer(studioLayer);
    orders[0].sitter->setPosition(studio);
    orders[0].sitter->add<ModelRenderer>()->setModel(orders[0].model);
});
const Frame::Part taking(
    Phase::Draw,
    [] {
        if (orders.empty() || !orders[0].sitter) return;
        Order order = orders[0];
        orders.erase(orders.begin());
        const StickerPicture& sticker = taken[order.icon] = portrait(order);
        if (!sticker.pixels.empty()) keep(sticker, fileOf(order.icon, order.model));
        World::destroy(order.sitter);
    },
    -15); // models have been shown, the scene isn't drawn yet
} // namespace

bool ModelIcons::ready(Painter& painter, const std::string& icon, const std::string& model) {
    if (painter.hasSticker(icon)) return true;
    if (std::ranges::find(orders, icon, &Order::icon) != orders.end()) return false;
    if (auto found = taken.find(icon); found != taken.end()) {
        painter.addSticker(icon, found->second);
        return true;
    }
    Picture kept;
    if (Picture::loadPng(fileOf(icon, model), kept) && kept.size == ivec2(largeStickerSide)) {
        painter.addSticker(icon, {largeStickerSide, ivec2(0), kept.size, std::move(kept.pixels)});
        return true;
    }
    orders.push_back({icon, model, nullptr});
    return false;
}
