// All pets of a world in a row, and the shadows of those that the player still has to find.
#pragma once
#include "engine/ui/elements/Image.h"
#include "game/market/pets/PetKind.h"

namespace DiggerMode::Pet {

class PetAlbum : public Component {
    COMPONENT(PetAlbum, Component)
public:
    void Show(const PetKind& found); // who comes into its place now

private:
    std::vector<Ref<Image>> _pictures; // one for each; what is left over stays away
    Color _shadow;
};

} // namespace DiggerMode::Pet
