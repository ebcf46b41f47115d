// Who lives where flights end. At the top of each flight one of them greets the player, and the next one waves from
// further up already. The latest that he has met come down to the field, where they hop whenever he runs past, and for
// many rockets in a row.
#pragma once
#include "engine/scene/AssetRef.h"
#include "engine/scene/Component.h"
#include "game/core/numbers/CompactNumber.h"

class ModelRenderer;
class ZTL_Character;

// Somebody who has come down to the field.
class FieldVisitor : public Component {
    COMPONENT(FieldVisitor, Component)
public:
    void Come(const SceneObject& fromAbove, const std::string& greeting, bool isSeen); // or he is there already

private:
    void onCreate() override;
    void onFrame() override;
    void MakeWay(); // on his cloud, to be back when nobody would see him larger than the player

    Ref<ModelRenderer> _figure;
    vec3 _home{0};
    std::string _greeting; // his joke; told once, from then on he only hops
    bool _isNear = false;  // the player, who has been greeted
};

struct SummitHome {
    RECORD(SummitHome)
    Ref<SceneObject> home; // whoever moves in it is the friend
    CompactNumber from;    // the height, as players read it, from which on flights end there
    std::string greeting;  // an impact
    std::string souvenir;  // a model; what players bring home from there
};

class SummitFriends : public Component {
    COMPONENT(SummitFriends, Component)
public:
    AssetRef Souvenir() const; // of the last flight; none before the first one

private:
    void onFirstFrame() override;
    void onFrame() override;
    int HomeAt(double height) const;
    SceneObject& Friend(int home) const;
    bool LooksLikeHim(int home) const;
    void Prepare(int home) const; // its models and those of the next ones, while the player collects
    void Await();
    void Choose();
    void Place(int home, vec3 place) const;
    void Greet() const;
    void Invite(int home, bool isSeen);

    std::vector<SummitHome> _homes; // from low to high
    std::vector<Ref<FieldVisitor>> _visitors;
    vec3 _beside{2.4f, -0.75f, 1.1f}, _above{-7, 4, 17}; // metres from the player at the top, as the eye sees it

    Ref<ZTL_Character> _player;
    int _home = -1;           // of this flight, or the last one
    std::vector<int> _guests; // whose friends are on the field, the latest first
    float _time = 0;          // seconds since the top; below 0 before it
    float _calm = 0;          // seconds without anything over the field
    bool _rises = false, _hasGreeted = false;
    bool _isAwaited = false; // whoever he met, on the field
};
