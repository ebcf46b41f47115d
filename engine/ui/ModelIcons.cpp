#include "engine/ui/ModelIcons.h"

#include <filesystem>

#include "engine/base/Format.h"
#include "engine/base/Helper.h"
#include "engine/base/ReadyMade.h"
#include "engine/base/Text.h"
#include "engine/render/gpu/Picture.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/model/Models.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Ahead.h"
#include "engine/scene/Application.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Theme.h"
#include "engine/ui/paint/Painter.h"
#include "engine/ui/paint/StickerPress.h"

namespace {
constexpr int studioLayer = 31;
constexpr int pictureSide = 352;    // pixels; an icon has 272 of them
const vec3 studio{0, -5000, 0};     // where nobody else is
constexpr float seatDistance = 200; // nobody is in his neighbour's picture

struct Order {
    std::string icon, model;
    bool isShown = false; // an element waits for it
    Ref<SceneObject> sitter;
    std::future<StickerPicture> sticker; // cut out by a worker, once the picture is taken
};
std::vector<Order> orders;
std::map<std::string, std::future<StickerPicture>> reading; // by workers, from the files of former runs
std::map<std::string, StickerPicture> finished; // an empty one when there was nothing to see, or nobody painted it

// Of the model, and of those that it uses.
std::string textOf(const std::string& model, int depth = 0) {
    constexpr int deepest = 8; // in a circle there is no end
    const std::string_view use = "use ";
    std::string text, others;
    Content::readBytes("models/" + model + ".model", text);
    for (std::string_view line : split(text, '\n'))
        if (line.starts_with(use) && depth < deepest)
            others += textOf(std::string(split(line.substr(use.size()), ' ').front()), depth + 1);
    return text + others;
}

// The name tells the model's text, so that a changed one gets a new picture.
std::string fileOf(const std::string& icon, const std::string& model) {
    return format("{}/portrait-{}-{}.png", Application::cacheFolder(), icon, hashOf(textOf(model)) >> 1);
}

Picture portrait(const Order& order) {
    const std::shared_ptr<const ModelMesh> mesh = ModelRenderer::waitFor(order.model)->mesh;
    if (mesh->bounds.empty()) return {};
    View view;
    view.rotation = lookRotation(normalized(vec3(-0.25f, -0.2f, -1)));
    const vec3 size = mesh->bounds.size();
    const bool isTool = size.z < size.y * 0.3f && size.x < size.y * 1.3f; // wings are wider
    if (isTool) view.rotation = view.rotation * fromEuler({0, 0, -45});   // tools lie aslant
    Bounds outline;                                                       // as the eye sees it
    for (const ModelVertex& vertex : mesh->vertices) outline.add(glm::conjugate(view.rotation) * vertex.position);
    view.position = order.sitter->position() + view.rotation * (outline.center() - vec3(0, 0, 20));
    view.orthographicSize = std::max(outline.size().x, outline.size().y) * 0.57f; // limbs move
    view.pixels = vec2(pictureSide);
    view.far = 40;
    Look look;
    look.toSun = view.rotation * look.toSun;
    look.fogDensity = 0;
    return worldRenderer().portrait(view, look, 1u << studioLayer);
}

void keep(const StickerPicture& sticker, const std::string& file) {
    if (!Device::hasDisk()) return;
    Picture picture{ivec2(sticker.side), std::vector<uint8_t>(size_t(sticker.side * sticker.side) * 4)};
    for (int y = 0; y < sticker.size.y; y++)
        memcpy(&picture.pixels[size_t((y + sticker.corner.y) * sticker.side + sticker.corner.x) * 4],
               &sticker.pixels[size_t(y * sticker.size.x) * 4], size_t(sticker.size.x) * 4);
    std::error_code ignored;
    std::filesystem::create_directories(Application::cacheFolder(), ignored);
    picture.savePng(file);
}

StickerPicture readKept(const std::string& file) {
    Picture kept;
    if (!Picture::loadPng(file, kept) || kept.size != ivec2(largeStickerSide)) return {};
    StickerPicture sticker{largeStickerSide, kept.size};
    ivec2 end{0};
    const auto pixel = [&](int x, int y) { return &kept.pixels[size_t(y * kept.size.x + x) * 4]; };
    for (int y = 0; y < kept.size.y; y++)
        for (int x = 0; x < kept.size.x; x++)
            if (pixel(x, y)[3]) sticker.corner = glm::min(sticker.corner, {x, y}), end = glm::max(end, {x + 1, y + 1});
    if (end == ivec2(0)) return {};
    sticker.size = end - sticker.corner;
    sticker.pixels.reserve(size_t(sticker.size.x * sticker.size.y) * 4); // it stays: no room for more
    for (int y = sticker.corner.y; y < end.y; y++)
        sticker.pixels.insert(sticker.pixels.end(), pixel(sticker.corner.x, y), pixel(end.x - 1, y) + 4);
    return sticker;
}

template<class T> bool isReady(const std::future<T>& result) {
    return result.valid() && result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

bool isBegun(const Order& order) { return order.sitter || order.sticker.valid(); }

// What is shown already comes first and several at once; the others take their time.
void seat() {
    if (orders.empty() || !Screen::isOpen()) return;
    std::ranges::stable_partition(orders, &Order::isShown);
    const ptrdiff_t atOnce = orders.front().isShown ? 3 : 1; // leave the game some cores
    ptrdiff_t begun = std::ranges::count_if(orders, isBegun);
    for (Order& order : orders) {
        if (begun >= atOnce) return;
        if (isBegun(order) || !ModelRenderer::expect(order.model)) continue;
        order.sitter = SceneObject::create("Sitter");
        order.sitter->setLayer(studioLayer);
        order.sitter->setPosition(studio + vec3(float(begun++) * seatDistance, 0, 0));
        auto renderer = order.sitter->add<ModelRenderer>();
        renderer->setModel(order.model);
        renderer->setBlob(0);
    }
}
const Frame::Part seating(Phase::Layout, seat);
const Frame::Part taking(
    Phase::Draw,
    [] {
        for (Order& order : orders) {
            if (!order.sitter) continue;
            order.sticker = Helper::ask([picture = portrait(order), file = fileOf(order.icon, order.model)] {
                if (picture.pixels.empty()) return StickerPicture();
                StickerPicture sticker = pressSticker(picture.pixels, picture.size, true);
                if (!sticker.pixels.empty()) keep(sticker, file);
                return sticker;
            });
            World::destroyNow(order.sitter); // the next one may sit there in the same frame
        }
        std::erase_if(orders, [](Order& order) {
            if (!isReady(order.sticker)) return false;
            StickerPicture sticker = order.sticker.get();
            if (order.isShown || !Device::hasDisk()) finished[order.icon] = std::move(sticker);
            return true;
        });
    },
    -15); // models have been shown, the scene isn't drawn yet

std::set<std::string> asked; // by elements or lists

void paintAhead(const std::string& icon) {
    const std::string* model = Theme::modelOf(icon); // lists may be older than the content
    if (!model || !asked.insert(icon).second || std::filesystem::exists(fileOf(icon, *model))) return;
    ModelRenderer::expect(*model); // packs of ready-made models hold it, too
    orders.push_back({icon, *model, false, nullptr, {}});
}
const Ahead::Kind iconsAhead("icon", paintAhead, Ahead::OnTheWay);

// What a file has kept; without one the picture is taken.
void settle(const std::string& icon, const std::string& model, StickerPicture kept) {
    if (kept.pixels.empty())
        orders.push_back({icon, model, true, nullptr, {}});
    else
        finished[icon] = std::move(kept);
}
} // namespace

bool ModelIcons::ready(Painter& painter, const std::string& icon, const std::string& model) {
    if (painter.hasSticker(icon)) return true;
    if (auto found = finished.find(icon); found != finished.end()) {
        if (found->second.pixels.empty()) return false;
        painter.addSticker(icon, std::move(found->second));
        finished.erase(found);
        return true;
    }
    iconsAhead.made(icon);
    asked.insert(icon);
    if (auto found = std::ranges::find(orders, icon, &Order::icon); found != orders.end()) {
        found->isShown = true;
        return false;
    }
    auto [kept, isNew] = reading.try_emplace(icon);
    if (isNew) kept->second = Helper::ask([file = fileOf(icon, model)] { return readKept(file); });
    if (!isReady(kept->second)) return false;
    settle(icon, model, kept->second.get());
    reading.erase(kept);
    return ready(painter, icon, model);
}

bool ModelIcons::hurry() {
    for (auto& [icon, kept] : reading) settle(icon, *Theme::modelOf(icon), kept.get());
    const bool isMissing = !std::exchange(reading, {}).empty() || std::ranges::any_of(orders, &Order::isShown);
    for (Order& order : orders) {
        if (order.isShown) ModelRenderer::waitFor(order.model);
        if (order.sticker.valid()) order.sticker.wait();
    }
    seat();
    return isMissing;
}
