// Dust under the feet of who lands, as large as his skin is.
#pragma once
#include "game/character/base/CharacterComponent.h"

class KCCharacterVfx : public CharacterComponent {
    COMPONENT(KCCharacterVfx, CharacterComponent)
public:
    void PlayLanding();

private:
    void onCreate() override;

    std::vector<Ref<Template>> _vfxLandings; // one of them
    bool _enabledForNpc = false;

    float _scale = 1; // of the skin
};
