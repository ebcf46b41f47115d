// All below its object who wear what the player climbs in put on something else as he sets off.
#pragma once
#include "engine/scene/Component.h"

class ModelRenderer;

namespace RiridAzaDuvu {

class NoTwins : public Component {
    COMPONENT(NoTwins, Component)
    void onFirstFrame() override;
    void Dress();

    std::string _other;                                             // a model that none of them has
    std::vector<std::pair<Ref<ModelRenderer>, std::string>> people; // and what they like best
};

} // namespace RiridAzaDuvu
