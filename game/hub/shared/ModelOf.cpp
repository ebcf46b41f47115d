/*
 * Reads the model from the template's prototype, without creating anybody; a missing template or
 * body gives an empty text.
 */
#include "game/hub/shared/ModelOf.h"

#include "engine/render/world/ModelRenderer.h"

std::string ModelOf(const AssetRef& somebody) {
    const Ref<Template> plan = somebody.exists() ? Template::load(somebody.address) : nullptr;
    const Ref<ModelRenderer> body = plan ? plan->prototype().getBelow<ModelRenderer>(true) : nullptr;
    return body ? body->model() : "";
}
