// Shows the player whom he races: whoever plays along and is about as deep as he is appears beside his hole, on the
// earth that is cut open, in a burrow of his own. He has dug it himself: he comes from above, and goes on below or back
// up. Two at most. On an object above all of them.
#pragma once
#include "engine/scene/Component.h"

class EarthCut;
class FindsOnCut;

namespace DiggerMode::Character::Movement {
class IDigController;
}

namespace DiggerMode::NPC {

class Dwellers;

class IBurrower {
public:
    virtual ~IBurrower() = default;
    virtual float Soles() const = 0; // height in the world
    // Who is seen on the cut is nearer to the eye than the player, and would look larger than he.
    static constexpr float size = 0.8f;
    // He is seen there in this size, wherever he is himself.
    virtual void Appear(vec3 soles, quat rotation) = 0;
    virtual void Disappear() = 0;

protected:
    static void Show(SceneObject& body, vec3 soles, quat rotation);
    // Into a burrow or out of it: his pets come at once, or one would see them fly through the player's hole. In there
    // he hides nobody, however near to the eye he is.
    static void Settle(const SceneObject& body, bool isIn);
};

class Burrows : public Component {
    COMPONENT(Burrows, Component)
public:
    // So near to a place on the cut somebody digs: above it, at it or below it, as he always goes straight on.
    bool HasClaimed(float along, float room) const;

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    void onDisable() override { FillAll(); }
    struct Burrow {
        float side; // of the player: -1 is to his left
        Ref<IBurrower> who;
        vec2 place{0};        // of his soles: metres along the cut, and the height
        float goal = 0;       // the height that he digs to
        bool leaves = false;  // he digs on, until the picture has lost him
        double leavesAt = 0;  // at the latest
        double freeAt = 0;    // somebody else may come
        double shaken = -1e9; // when the player's last stroke reached his walls
    };
    void Feel(vec3 hole);
    bool IsInPicture(vec3 place, float cut) const; // clear of its edges; so much of its width may be missing
    static void Fill(Burrow& burrow);
    void FillAll();
    static void Gesture(const Ref<IBurrower>& who, bool cheers, bool digs);
    float HeightOf(const IBurrower& one) const; // where he is seen
    void Begin(const EarthCut& earth, Burrow& burrow);
    bool Stays(const EarthCut& earth, const Burrow& burrow) const;
    bool Dig(const EarthCut& earth, Burrow& burrow) const; // false: there is no room for him
    void Show(EarthCut& earth, const Burrow& burrow) const;
    // How far along the cut he may dig at this height: as near to the player as the hole allows, if he is seen there.
    std::optional<float> RoomAt(const EarthCut& earth, float side, float height) const;

    vec2 _heights{-0.6f, 0.4f}; // metres over the player, where the picture shows them whole, over his thumbs
    vec2 _edges{0.2f, 0.2f};    // parts of its width, on the left and on the right, under what stands there

    Ref<SceneObject> player;
    Ref<Character::Movement::IDigController> tool;
    Ref<FindsOnCut> finds; // where there are any, like the next
    Ref<Dwellers> dwellers;
    std::array<Burrow, 2> burrows{Burrow{-1}, Burrow{1}};
    double calmFrom = 0;             // on the game's clock: the eye stands still again
    std::vector<Ref<IBurrower>> met; // the last one first; whom he met longest ago comes next
};

} // namespace DiggerMode::NPC
