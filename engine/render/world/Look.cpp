/*
 * Fills a look from a content file and blends two looks into a third. Loading starts from the
 * defaults and overwrites what the file names, so a missing file still yields a usable look, along
 * with a complaint. Blending goes field by field, with special cases where plain mixing would
 * show: the sky below the horizon and the sea of clouds.
 */
#include "engine/render/world/Look.h"

#include "engine/base/Format.h"
#include "engine/scene/ContentReading.h"

// `lampPlace`, `milk` and `reflections` are not listed, so they don't come from the file.
DESCRIBE(Look) {
    FIELDS(toSun, sunColor, sunLight, skyLightColor, groundLightColor, skyLight, groundLight, rimColor, rimLight)
    FIELDS(lampColor, lampLight, lampReach, skyTop, skyMiddle, skyHorizon, skyBelow, stars, backdrop)
    FIELDS(fogStart, fogDensity, fogColor, fogOwnColor, grassDark, grassLight, grassHangs)
    FIELDS(clouds, cloudHeight, cloudSize, cloudTop, cloudFoot)
}

namespace {
const Content::Checker checker("looks", [](const std::string& address) {
    // Loads just for the complaints and drops the result. The 6 characters cut off are "looks/",
    // which load() puts back.
    if (!address.starts_with("looks/effects/")) Look::load(address.substr(6));
});
} // namespace

Look Look::load(const std::string& name) {
    Look look;
    std::string address = "looks/" + name;
    ContentReading reading;
    if (const Value* file = Content::read(address))
        readFields(classInfo(), &look, *file, reading);
    else
        Content::complain({{}, format("there is no look '{}'{}", name, Content::suggestion(address))});
    return look;
}

Look mix(const Look& from, const Look& to, float t) {
    t = clamp01(t);
    auto number = [t](float a, float b) { return a + (b - a) * t; };
    // A new field of Look needs a line below, or it falls back to its default during a blend.
    Look look;
    look.toSun = slerp(from.toSun, to.toSun, t);
    look.sunColor = mix(from.sunColor, to.sunColor, t);
    look.sunLight = number(from.sunLight, to.sunLight);
    look.skyLightColor = mix(from.skyLightColor, to.skyLightColor, t);
    look.groundLightColor = mix(from.groundLightColor, to.groundLightColor, t);
    look.skyLight = number(from.skyLight, to.skyLight);
    look.groundLight = number(from.groundLight, to.groundLight);
    look.rimColor = mix(from.rimColor, to.rimColor, t);
    look.rimLight = number(from.rimLight, to.rimLight);
    look.lampColor = lerp(from.lampColor, to.lampColor, t);
    look.lampLight = number(from.lampLight, to.lampLight);
    // A position, not a quality of the light: taken from the target at once, so the lamp doesn't
    // trail behind.
    look.lampPlace = to.lampPlace;
    look.lampReach = number(from.lampReach, to.lampReach);
    look.skyTop = mix(from.skyTop, to.skyTop, t);
    look.skyMiddle = mix(from.skyMiddle, to.skyMiddle, t);
    look.skyHorizon = mix(from.skyHorizon, to.skyHorizon, t);
    // A clear colour stands for the horizon's, so below() resolves both sides first; mixing the
    // raw values would pass through transparent black. If both are clear the result stays clear
    // and follows the mixed horizon.
    if (from.skyBelow.a > 0 || to.skyBelow.a > 0) look.skyBelow = mix(from.below(), to.below(), t);
    look.stars = number(from.stars, to.stars);
    look.backdrop = number(from.backdrop, to.backdrop);
    look.fogStart = number(from.fogStart, to.fogStart);
    look.fogDensity = number(from.fogDensity, to.fogDensity);
    look.fogColor = mix(from.fogColor, to.fogColor, t);
    look.fogOwnColor = number(from.fogOwnColor, to.fogOwnColor);
    look.clouds = number(from.clouds, to.clouds);
    // A sea that changed its height or size would wash over the eye.
    const Look &last = from.clouds > 0 && to.clouds <= 0 ? from : to,
               &first = to.clouds > 0 && from.clouds <= 0 ? to : from;
    // If one side alone has clouds, `first` and `last` are both that side: from a share of 0.8 to
    // none, the sea thins to 0.4 halfway, with its height, size and colours unchanged. If both
    // have clouds, height and size jump to the target's at the start, and only the colours blend.
    look.cloudHeight = last.cloudHeight;
    look.cloudSize = last.cloudSize;
    look.cloudTop = mix(first.cloudTop, last.cloudTop, t);
    look.cloudFoot = mix(first.cloudFoot, last.cloudFoot, t);
    look.milk = number(from.milk, to.milk);
    look.reflections = number(from.reflections, to.reflections);
    look.grassHangs = number(from.grassHangs, to.grassHangs);
    look.grassDark = mix(from.grassDark, to.grassDark, t);
    look.grassLight = mix(from.grassLight, to.grassLight, t);
    return look;
}
