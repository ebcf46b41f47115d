// Shows a model at its object's place, with a soft blob of shade on the ground below.
#pragma once
#include "engine/render/model/ModelPose.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/Renderer.h"
#include "engine/render/world/WithEffects.h"

struct Model;
class Models;

class ModelRenderer : public WithEffects<Renderer> {
    COMPONENT(ModelRenderer, Renderer)
public:
    static Models& library();
    // Ends what is still being made; before the program does.
    static void closeLibrary();
    // Starts making a model, so that it is there when it is needed; true when it is.
    static bool expect(const std::string& model);
    // A model as it is drawn near; waits for it when it is still being made.
    static std::shared_ptr<const Model> waitFor(const std::string& model);
    // Brings all of them to where they are now; each picture begins with it.
    static void showAll();
    // A model's mesh, for near and far; its colours are entered into `look`. None when there is nothing to see.
    static std::shared_ptr<const RenderMesh> meshOf(const std::string& model, ModelLook& look);

    const std::string& model() const { return _model; }
    void setModel(const std::string& name);
    Bounds bounds() const override; // waits for the model when it is still being made

    void setTint(Color tint) { change(_tint, tint); }
    void setLight(Color light) { change(_light, light); } // falls on its outline, by its alpha
    void setCastsShadow(bool casts) { change(_castsShadow, casts); }
    void setHeroPart(HeroPart part) { change(heroPart, part); }
    void setGivesWay(bool gives) { change(givesWay, gives); } // to the sight of the hero
    void setBlob(float darkness) { _blob = darkness; }
    // What is left of it in the present picture: less than 1 while it gives way to the sight of the hero.
    float left() const { return drawn < 0 ? 1 : worldRenderer().models.leftOf(drawn); }

    // The joints, for whoever moves them; none for a thing without.
    ModelPose* pose();
    // What plays from the next frame on; times are the caller's. Without a word the clip of content plays.
    void setPlaying(std::span<const ModelPose::Playing> playing);

    // Where the ground lies below a point; false when there is none near. Blobs of figures in the air need it.
    static bool (*groundBelow)(vec3 from, vec3& point, vec3& normal);

private:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void drawEffects(const View& view) override; // the blob
    friend struct ModelStage;
    template<class T> void change(T& field, T value) {
        if (field == value) return;
        field = value;
        lookOld = true;
    }
    void load() const;
    // As a share of the largest picture that it is in; 0 when nobody sees it.
    float heightInPicture(std::span<const Camera::Sight> sights) const;
    ModelLook ownLook() const; // without its colours and its material
    void show();

    std::string _model, _clip = "idle";
    Color _tint, _light{0, 0, 0, 0};
    float _hue = 0; // degrees; eyes and blush keep their colour
    float _glow = 0, _opacity = 1;
    float _fog = 1;     // 0: never fades into the distance
    float _travels = 0; // share of the eye's way that it goes along: 1 for a moon that never comes nearer
    float _wind = 0;    // 0..1, for leaves, flags and bunting
    float _blob = 0.4f; // how dark
    bool _castsShadow = true;

    mutable std::shared_ptr<const Model> loaded;
    mutable std::shared_ptr<const RenderMesh> mesh;
    std::unique_ptr<ModelPose> joints;
    std::vector<ModelPose::Playing> playing;
    double clipTime = 0;
    HeroPart heroPart = HeroPart::None;
    bool givesWay = true;
    int drawn = -1; // its number in the drawer
    int layer = 0;
    bool lookOld = true;
    bool isPosed = false, poseIsNew = false; // since it was made; since it was shown
    float sincePose = 0;                     // seconds
    uint32_t poseVersion = 0, materialVersion = 0;
};
