/*
 * Turns views of the world into pictures, on the screen or in framebuffers of their own. The first
 * draw() of a picture opens it through begin(); each view then goes through drawInto(): gather,
 * shadows, solid things, sky, see-through things. finish() closes the picture and keeps its step
 * statistics, from which the next begin() works out how many triangles models may have. Portraits,
 * films and the two measuring methods use the same drawInto() inside a PictureAside. All passes
 * share `frame`, so the order in which it is filled and uploaded matters.
 */
#include "engine/render/world/passes/WorldRenderer.h"

#include "engine/base/Clock.h"
#include "engine/render/gpu/Draw.h"
#include "engine/render/gpu/Picture.h"

namespace {
constexpr int shadowSize = 2048;
constexpr int mostTriangles = 175'000; // of a picture, as long as models can be drawn coarser; far shadows come on top
constexpr float shadowRadius = 18;     // metres round the middle of what is seen

// One triangle with the corners (-1,-1), (3,-1) and (-1,3) covers the whole picture without any
// vertex data. z equals w, so the sky lies at the far end of the depth range.
const char* const skyVertices = R"(
out vec2 vAt;
void main() {
    vAt = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    gl_Position = vec4(vAt, 1.0, 1.0);
}
)";

const char* const skyPixels = R"(
in vec2 vAt;
out vec4 picture;
uniform vec3 right, up; // from the middle of the picture to its edges, one metre ahead

// One star in some cells of a net that is laid over the upper half of the sky.
float star(vec3 direction) {
    vec2 p = direction.xz / (direction.y + 0.6) * 26.0, cell = floor(p);
    vec3 random = fract(sin(vec3(dot(cell, vec2(12.99, 78.23)), dot(cell, vec2(39.35, 11.14)),
                                 dot(cell, vec2(73.16, 52.24)))) * 43758.55);
    float radius = 0.035 + 0.075 * random.z * random.z * random.z;
    return random.x > 0.72 ? smoothstep(radius, radius * 0.3, length(p - cell - 0.2 - 0.6 * random.yz)) : 0.0;
}

void main() {
    vec3 direction = normalize(ahead.xyz + right * vAt.x + up * vAt.y), color = skyColor(direction);
    if (skyLight.w > 0.0)
        color += skyLight.w * star(direction) * smoothstep(0.08, 0.4, direction.y) * vec3(0.9, 0.85, 1.0);
    // A trace of noise hides the steps between the sky's few colours.
    float noise = fract(sin(dot(gl_FragCoord.xy, vec2(12.9898, 78.233))) * 43758.5453) - 0.5;
    picture = vec4(finish(milky(color, direction * 60.0)) + noise / 255.0, 1.0);
}
)";
} // namespace

// Measures how far the sign's center is from the line of sight through the thing. The thing's
// radius grows with distance: with 0.5 at 2 m and a sign at 8 m, it covers 0.5 * 8 / 2 = 2 m
// there, so a sign of radius 1 counts up to 3 m from the line. A sign nearer than the thing's far
// side is never behind it.
bool StandingSign::isBehind(vec3 thing, float itsRadius, vec3 eye) const {
    const vec3 way = thing - eye, ownWay = center - eye;
    const float far = glm::length(way), ownFar = glm::length(ownWay);
    if (isOnTop || ownFar < far + itsRadius) return false;
    return glm::length(glm::cross(way / far, ownWay)) < radius + itsRadius * ownFar / far;
}

WorldRenderer& worldRenderer() {
    static WorldRenderer renderer;
    return renderer;
}

// Books all GPU work since the last call under this name, so it belongs at the end of a step. Only
// the pointer to the name is kept, which is why string literals are passed. With several views in
// one picture a name comes several times.
void WorldRenderer::measure(const char* name) {
    stepList.push_back({name, gpuStats().since(before)});
    before = gpuStats();
}

// `sky` tells whether this has run. The pictures apart call it too, as one of them may be wanted
// before the first draw().
void WorldRenderer::prepare() {
    if (sky) return;
    sky = Shader("sky", skyVertices, std::string(frameSource) + skyPixels);
    sky.begin();
    nothing = VertexArray::create();
    frameBuffer = Buffer(Buffer::Block);
    shadowMap = ShadowMap(shadowSize, shadowRadius);
    farShadows = {};
    // This replaces the whole quality, so whatever was set before the first picture is lost on a
    // slow device.
    if (Screen::slow() && !Screen::hidden()) quality = {.softShadows = false, .resolution = 0.75f};
}

void WorldRenderer::begin() {
    begun = true;
    stepList.clear();
    before = atStart = gpuStats();
    prepare();
    if (!lastSteps.empty()) Shader::beginNext(); // one a picture, so that none waits for several
    constexpr std::string_view apart[] = {"models", "far shadows", "all"}; // far shadows come in few pictures
    int others = lastSteps.empty() ? 60'000 : 0;                           // nobody knows before the first picture
    // Everything but the models themselves is taken as it was in the last picture: if that took
    // 40,000 triangles, 135,000 are left for models. "all" is left out because it would count each
    // step twice. The budget never falls below 1, even when the rest takes more than the limit.
    for (const Step& step : lastSteps)
        if (std::ranges::find(apart, step.name) == std::end(apart)) others += step.stats.triangles;
    models.levels.setBudget(std::max(mostTriangles - others, 1));
    // At 0.75 a screen of 1920 x 1080 gives 1440 x 810, and a tiny screen still gives one pixel.
    // The framebuffer is made anew only when this size changes.
    const ivec2 size = glm::max(ivec2(vec2(Screen::size()) * quality.resolution), ivec2(1));
    if (quality.resolution < 1 && (!coarse || size != coarse.size())) coarse = Framebuffer(size, 1, true);
}

// Fills the block of values that the shaders share. Many fourth components carry a number that has
// nothing to do with the other three. Places such as the lamp's and the hero's are relative to the
// eye. `toShadow` is missing here, because drawNearShadows() knows it only later.
void WorldRenderer::fillFrame(const Shot& shot) {
    const View& view = shot.view;
    const Look& look = shot.look;
    frame.toClip = view.matrix();
    // The time starts again every 1000 seconds; a float that grew for hours would lose the small
    // steps between pictures.
    frame.eye = vec4(view.position, float(std::fmod(gameClock.unscaledTime, 1000)));
    frame.ahead = vec4(view.rotation * axisForward, look.backdrop);
    frame.toSun = vec4(normalized(look.toSun), shadowMap.texel());
    // 0 is no shadow, 1 soft and 2 hard. drawShadows() reads this number again to decide whether
    // there is anything to do.
    float shadows = look.sunLight <= 0 || !quality.shadows ? 0 : quality.softShadows ? 1 : 2;
    frame.sun = vec4(decoded(look.sunColor) * look.sunLight, shadows);
    frame.skyLight = vec4(decoded(look.skyLightColor) * look.skyLight, look.stars);
    frame.groundLight = vec4(decoded(look.groundLightColor) * look.groundLight, look.fogOwnColor);
    frame.rim = vec4(decoded(look.rimColor) * look.rimLight, 0);
    frame.lamp = vec4(look.lampPlace - view.position, look.lampReach);
    frame.lampLight = vec4(look.lampColor * look.lampLight, 0);
    const Hero& hero = view.hero;
    const bool watches = hero.half != vec3(0);
    frame.hero = watches ? vec4(hero.middle - view.position, 0) : vec4(0, 0, 1e6f, 0); // nobody is far away
    // The lower edge of the hero relative to the eye: a middle 1 m below it and a half height of
    // 0.9 give -1.9.
    frame.hero.w = frame.hero.y - std::abs(hero.half.y);
    frame.heroHalf = vec4(hero.half, 0);
    frame.skyTop = vec4(decoded(look.skyTop), 0);
    frame.skyMiddle = vec4(decoded(look.skyMiddle), 0);
    frame.skyHorizon = vec4(decoded(look.skyHorizon), 0);
    frame.skyBelow = vec4(decoded(look.below()), 0);
    frame.milk = vec4(decoded(mix(look.cloudFoot, look.cloudTop, 0.5f)), 0.3f * look.milk);
    frame.fog = vec4(decoded(look.fogColor), look.fogDensity);
    frame.fogStart = vec4(look.fogStart, 0, look.reflections, 0);
    frame.grassDark = vec4(decoded(look.grassDark), look.grassHangs);
    frame.grassLight = vec4(decoded(look.grassLight), 0);
    // `frame` lives on from view to view, so a cut from an earlier one would stay. Both go back to
    // their defaults before the earth may enter its own.
    frame.cut = FrameBlock().cut;
    frame.sight = FrameBlock().sight;
    if (shot.isCut) earth.enter(frame, view);
    lamps.fill(frame, view);
}

void WorldRenderer::drawNearShadows(const Shot& shot) {
    const vec3 eye = shot.view.position;
    // The middle lies 18 * 0.65 = 11.7 m ahead of the eye, so the circle reaches from 6.3 m behind
    // it to 29.7 m before it, and little of the map is spent on what is behind.
    shadowMap.aim(vec3(frame.toSun), eye + vec3(frame.ahead) * shadowRadius * 0.65f);
    shadowMap.begin(frame, frameBuffer, true);
    models.drawShadows(shadowMap.light(), shot.view, shot.layers);
    groundDrawer.drawShadows(shadowMap.light(), shot.patches);
    setLift(0);
    frame.toShadow = shadowMap.seenFrom(eye);
}

void WorldRenderer::draw(const View& view, const Look& look, uint32_t layers) {
    if (!Screen::isOpen()) return;
    bool first = !begun;
    if (first) begin();
    // A later view gets a sky only if it has a backdrop; otherwise the earlier views stay visible
    // round its models.
    drawInto(coarse ? &coarse : nullptr, view, look, layers, first, first || look.backdrop > 0);
}

Picture WorldRenderer::portrait(const View& view, const Look& look, uint32_t layers) {
    if (!Screen::isOpen()) return {};
    // film() has a PictureAside of its own for those who call it directly. This one lasts longer
    // and also covers the making of the framebuffers and the capture.
    PictureAside pause;
    const Framebuffer smooth(ivec2(view.pixels), 4, true), finished(smooth.size(), 1, false);
    film(smooth, finished, view, look, layers);
    return Screen::capture(finished);
}

void WorldRenderer::film(const Framebuffer& smooth, const Framebuffer& finished, const View& view, const Look& look,
                         uint32_t layers) {
    PictureAside pause;
    prepare();
    // setLimits() hands back the old value, which has to be restored, or the next picture on the
    // screen would keep the limits of this one.
    const float limits = models.levels.setLimits(1); // one alone may be as round as he is
    drawInto(&smooth, view, look, layers, true, false);
    models.levels.setLimits(limits);
    dropDepth();
    smooth.copyTo(finished);
}

// The difference between a white and a black hero is what is left of him behind all that is drawn before him.
std::optional<float> WorldRenderer::heroSeen(const View& view, const Look& look, uint32_t layers, HeroPart part) {
    if (!Screen::isOpen() || view.hero.half == vec3(0) || !models.hasHero(part, layers)) return {};
    PictureAside pause;
    prepare();
    const Framebuffer small(ivec2(view.pixels), 1, true);
    // Only after prepare(), which may set the quality anew. From here to the lines that put
    // shadows and sources back there must be no early return.
    const bool shadows = std::exchange(quality.shadows, false);
    std::vector<EffectSource*> without; // a bomb's own light doesn't hide it
    if (part == HeroPart::Thrown) sources.swap(without);
    // A negative grey draws no view and only captures what already stands in `small`; that is how
    // the hero alone is read below.
    auto drawn = [&](float grey) {
        models.paintHero(part, grey);
        if (grey >= 0) drawInto(&small, view, look, layers, true, true);
        return Screen::capture(small).pixels;
    };
    const auto white = drawn(1), black = drawn(0);
    // The hero alone is drawn into the framebuffer and with the frame block that the black picture
    // left behind, so this has to follow it.
    clearPicture(true, true);
    setBlend(Blend::Off);
    setDepth(true, true);
    models.paintHero(part, 1);
    models.drawHeroAlone(layers);
    const auto alone = drawn(-1);
    quality.shadows = shadows;
    if (part == HeroPart::Thrown) sources.swap(without);
    double seen = 0, whole = 0;
    // One channel of each four is enough for a grey hero. Where he alone gives 200 and the white
    // and black pictures differ by 100, half of him is seen; where something solid hides him both
    // are the same and add nothing.
    for (size_t i = 0; i < alone.size(); i += 4)
        if (alone[i] > 0) seen += white[i] - black[i], whole += alone[i]; // what changes elsewhere isn't he
    return whole > 0 ? clamp01(float(seen / whole)) : 0;
}

// Draws the view twice, the second time with its near plane moved out to `metres`, and counts the
// pixels that differ. If the plane is already that far out, nothing can change and the answer is
// 0.
float WorldRenderer::nearShare(const View& view, const Look& look, uint32_t layers, float metres) {
    if (!Screen::isOpen() || metres <= view.near) return 0;
    PictureAside pause;
    prepare();
    const Framebuffer small(ivec2(view.pixels), 1, true);
    const auto from = [&](float near) {
        View cut = view;
        cut.near = near;
        drawInto(&small, cut, look, layers, true, true);
        return Screen::capture(small);
    };
    const Picture whole = from(view.near), behind = from(metres);
    int changed = 0;
    for (size_t i = 0; i < whole.pixels.size(); i += 4) {
        int difference = 0;
        for (size_t k = i; k < i + 3; k++) difference += std::abs(int(whole.pixels[k]) - int(behind.pixels[k]));
        // The three channels together must differ by more than 30: 10 in each isn't enough, 11 in
        // each is.
        changed += difference > 30;
    }
    // There are four bytes to a pixel: 2,500 changed pixels in a picture of 100 x 100 give 2,500 *
    // 4 / 40,000 = 0.25.
    return float(changed) * 4 / float(whole.pixels.size());
}

void WorldRenderer::drawInto(const Framebuffer* own, const View& view, const Look& look, uint32_t layers, bool fresh,
                             bool withSky) {
    // This comes first, because the sources put their models and effects together in it and the
    // shadows need those models too.
    const Shot shot = gather(view, look, layers, withSky);
    models.look(view, layers);
    drawShadows(shot);

    // Not before the shadows are drawn, as they write `toShadow` into the block. The target is
    // bound after them as well, since they draw into maps of their own.
    frameBuffer.upload(&frame, sizeof frame);
    frameBuffer.bind();
    own ? own->bind() : bindScreen();
    // The depth is emptied for every view, the colours only for a fresh one; so a later view
    // covers the earlier ones whatever their distance.
    clearPicture(fresh, true);
    shadowMap.bind(0);
    farShadows.bind(5, shadowMap);
    setDepth(true, true);
    drawSolid(shot);
    // From here on depth is tested but not written: solid things still hide what is behind them,
    // while see-through things don't cut holes into each other.
    setDepth(true, false);
    setFaces(Faces::All);
    if (withSky) drawSky(view);
    measure("sky");
    setBlend(Blend::On);
    drawSeeThrough(shot);
    models.endFrame();
}

// Gathers what there is to draw.
WorldRenderer::Shot WorldRenderer::gather(const View& view, const Look& look, uint32_t layers, bool withSky) {
    // The shot only refers to the view and the look, so it must not outlive the call that was
    // given them.
    Shot shot{view, look, layers, withSky, {}, false};
    for (GroundPatch* patch : grounds)
        if (layers >> patch->layer & 1) shot.patches.push_back(patch);
    // Portraits and stages have eyes of their own, which the earth doesn't hinder.
    shot.isCut = earth.isCut && withSky && look.backdrop <= 0 && std::ranges::count(shot.patches, earth.ground());
    // Without a cut the plane is all zeros. It is handed on in either case, so that the plane of
    // an earlier view doesn't stay.
    const vec4 front = shot.isCut ? earth.cut.plane() : vec4(0);
    models.leaveOutBefore(front);
    effects.begin(view, front);
    for (EffectSource* source : sources)
        if (layers >> source->effectLayer() & 1) source->drawEffects(view);
    setBlend(Blend::Off);
    // After the sources, because they may add lamps, which fillFrame() puts into the block.
    fillFrame(shot);
    models.upload();
    return shot;
}

void WorldRenderer::drawShadows(const Shot& shot) {
    const bool shines = frame.sun.w > 0;
    if (shines) drawNearShadows(shot);
    // Measured even when nothing was drawn; otherwise the work so far would be booked under the
    // next name.
    measure("shadows");
    if (shines && shot.withSky && shot.look.backdrop <= 0)
        farShadows.draw(shot.view, frame, frameBuffer, models, shot.layers);
    measure("far shadows");
}

void WorldRenderer::drawSolid(const Shot& shot) {
    setFaces(Faces::Front);
    models.drawOpaque();
    measure("models");
    if (shot.isCut) {
        setFaces(Faces::All);
        earth.draw(shot.view, groundDrawer.tones(), groundDrawer.motifs());
        setFaces(Faces::Front);
        measure("cut");
    }
    groundDrawer.drawOpaque(shot.view, shot.patches, shot.isCut);
    if (shot.isCut) {
        setFaces(Faces::All);
        earth.drawBehind(shot.view);
    }
    measure("ground");
    // The last argument chooses the pass: false here among the solid things, true in
    // drawSeeThrough() once blending is on.
    if (shot.withSky) clouds.draw(shot.view, shot.look, false);
    measure("clouds");
}

void WorldRenderer::drawSky(const View& view) {
    sky.use();
    // Half the height of what is seen one metre ahead. If that height is 2 m and the picture twice
    // as wide as high, `up` is 1 m long and `right` 2 m, which the shader adds to `ahead`.
    const float half = view.heightAt(1) / 2;
    sky.set("right", view.rotation * vec3(half * view.aspect(), 0, 0));
    sky.set("up", view.rotation * vec3(0, half, 0));
    // It holds no data, but OpenGL's core profile draws nothing unless a vertex array is bound.
    nothing.bind();
    drawTriangles(3);
}

void WorldRenderer::drawSeeThrough(const Shot& shot) {
    if (shot.withSky) clouds.draw(shot.view, shot.look, true);
    // Decals lie right on the ground and need a lift against its depth. It goes back to 0 at once,
    // so that nothing later is moved.
    setLift(2);
    effects.drawDecals();
    setLift(0);
    measure("decals");
    std::vector<StandingSign> signs = signsIn ? signsIn(shot.view, shot.layers) : std::vector<StandingSign>();
    if (shot.isCut) std::erase_if(signs, [&](const StandingSign& sign) { return earth.cut.before(sign.center) > 1; });
    // Takes the signs that are seen through glass out of the list and draws them; those that are
    // left come last, over the effects.
    drawGlass(shot, signs);
    measure("glass");
    setFaces(Faces::Front);
    models.drawOpened(ModelDrawer::Opened::Passing); // smoke and clods lie in the light of their blast
    setFaces(Faces::All);
    effects.drawCards();
    measure("effects");
    setFaces(Faces::Front);
    models.drawOpened(ModelDrawer::Opened::Standing);
    setFaces(Faces::All);
    measure("opened");
    for (const StandingSign& sign : signs) sign.draw();
    measure("signs");
}

void WorldRenderer::drawGlass(const Shot& shot, std::vector<StandingSign>& signs) {
    std::vector<StandingSign> due;
    const auto takeThoseBehind = [&](vec3 thing, float radius) {
        // Each sign moves from `signs` to `due` at the first glass thing that covers it, so it is
        // drawn once, and the order among them stays. The result tells whether there is anything
        // to draw before this glass.
        return std::erase_if(signs, [&](const StandingSign& sign) {
                   const bool isBehind = sign.isBehind(thing, radius, shot.view.position);
                   if (isBehind) due.push_back(sign);
                   return isBehind;
               }) > 0;
    };
    const auto drawDue = [&] {
        setFaces(Faces::All);
        // The exchange empties `due`, so the next call doesn't draw the same signs again. Their
        // own drawing may bind other textures, hence the shadow map is bound anew for the glass
        // that follows.
        for (const StandingSign& sign : std::exchange(due, {})) sign.draw();
        shadowMap.bind(0);
    };
    models.drawGlass(shot.view, shot.layers, {takeThoseBehind, drawDue});
}

void WorldRenderer::finish() {
    if (!begun) bindScreen(), clearPicture(true, true);
    setDepth(false, false);
    dropDepth();
    // A picture without a view ends here and leaves the steps of the last real one as they are.
    if (!std::exchange(begun, false)) return;
    // The screen is bound again after the copy, so that the interface is drawn there in full
    // resolution.
    if (coarse) coarse.copyToScreen(), bindScreen();
    stepList.push_back({"all", gpuStats().since(atStart)});
    lastSteps = stepList;
}
