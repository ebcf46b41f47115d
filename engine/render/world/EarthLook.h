// What the earth of a place looks like, on the walls of holes and where it is cut open: seven layers of equal height,
// from the lawn down.
#pragma once
#include "engine/scene/Asset.h"

ENUM(EarthPattern,
     Blots,   // the two tones alone
     Pebbles, //
     Bands,   // wavy, and faint
     Stripes, // the same in full colours
     Plates)  // with cracks between them
ENUM(EarthMotif, None, Drops, Rings, Stars, Sticks)

struct EarthLayer {
    RECORD(EarthLayer)
    Color dark, light; // the tones that the pattern mixes
    Color accent;      // of pebbles, cracks and motifs
    EarthPattern pattern = EarthPattern::Blots;
    EarthMotif motif = EarthMotif::None;
    float shine = 0; // 0 to 1, of cracks and motifs
    // Thick layers lie in beds, so that something new comes every few metres: each second one leans to this tone, and
    // has this motif.
    Color bedTone;
    EarthMotif bedMotif = EarthMotif::None;
    Color dust() const { return mix(dark, light, 0.6f); }
    std::vector<std::string> sticks; // reliefs that stick in it where it is cut; the first also as a giant
};

class EarthLook : public Asset {
    ASSET(EarthLook, Asset)
public:
    static constexpr int layerCount = 7;
    // `share` of the way from the lawn to the bottom.
    const EarthLayer& at(float share) const;
    const EarthLayer& layer(int number) const; // 0 lies under the lawn

private:
    void OnInitialize() override;

    std::vector<EarthLayer> _layers;
};
