// Looks at the world from its object. All that are switched on draw one over the other; the one on an object tagged
// "MainCamera" is the player's eye.
#pragma once
#include "engine/render/world/Look.h"
#include "engine/render/world/View.h"
#include "engine/scene/Component.h"

class Camera : public Component {
    COMPONENT(Camera, Component)
public:
    static Ref<Camera> main(); // none when the scene has no such camera

    View view() const;
    float fieldOfView() const { return _fieldOfView; } // degrees, from bottom to top
    void setFieldOfView(float degrees) { _fieldOfView = degrees; }
    float orthographicSize() const { return _orthographicSize; } // half the height in metres; 0: in perspective
    void setOrthographicSize(float size) { _orthographicSize = size; }
    float near() const { return view().near; }
    float far() const { return _far; }
    float aspect() const { return view().aspect(); }
    LayerMask layers() const { return _layers; }
    void setLayers(LayerMask layers) { _layers = layers; }
    // The own light of one that has some, until it is switched on anew.
    const Look& look() const { return ownLook; }
    void setLook(const Look& look) { ownLook = look; }

    // Takes the picture from elsewhere, until it gets none. The object stays, and with it rig, ears and steering.
    struct Eye {
        vec3 position;
        quat rotation;
        bool leavesHero = false; // looks at something else: nothing gives way for him
    };
    void setPictureEye(std::optional<Eye> eye) { pictureEye = eye; }
    void setHero(const Hero& watched) { hero = watched; }
    // What he is led to stays in sight, whoever looks at him; none from where it ends.
    static void leadHero(const Ref<SceneObject>& to);
    // Moves the picture, in the eye's axes, and leaves the object where it is.
    void setShake(vec3 metres) { shake = metres; }

    // Pixels from the bottom left; z is the distance ahead, negative behind.
    vec3 toScreen(vec3 world) const { return view().toScreen(world); }
    vec3 toWorld(vec3 screen) const { return view().toWorld(screen); }
    Ray ray(vec2 screen) const { return view().ray(screen); }
    bool sees(const Bounds& bounds) const { return Frustum(view()).sees(bounds); }

    // Everybody who takes a picture of the world at present.
    struct Sight {
        View view;
        Frustum frustum;
        uint32_t layers;
    };
    static std::vector<Sight> sights();

    static void drawAll();
    // How much of the hero the player sees now, or of what he has thrown: 0 to 1. None when it isn't shown.
    static std::optional<float> heroSeen(HeroPart part = HeroPart::Body);
    // How much of the player's picture shows what is nearer than that: 0 to 1.
    static float nearShare(float metres);
    // How much of a picture that was taken from there things nearer than the hero would take up, if none gave way: 1
    // when they would hide him or what he is led to, and 2 when that never gives way.
    float shareBefore(const View& view) const;

private:
    void onEnable() override;
    void onDisable() override;

    float _fieldOfView = 46, _orthographicSize = 0;
    // Metres. A depth buffer tells things apart up to 10,000 times the nearest place: who sees further begins later.
    float _near = 0.1f, _far = 1000;
    LayerMask _layers{~0u};
    int _order = 0;    // larger ones draw later, over the picture so far
    std::string _look; // its own light, in place of the scene's
    Look ownLook;
    std::optional<Eye> pictureEye;
    vec3 shake{0};
    Hero hero;
    inline static Ref<SceneObject> goal;
    inline static vec3 lastGoal{0};
    inline static double ledSince = -INFINITY; // or no more; on the game's clock
};
