/*
 * Turns keys, on-screen controls or automatic climbing into a climber's wishes to walk, jump and
 * climb, and decides which of these sources sits on his object. The automatic one wraps another:
 * it passes walking and jumping through, and fills in the climb value only when the other has next
 * to none. It looks for that other one in its onCreate, so the factory puts the base on the object
 * first. The Create methods hand back a fitting component that is already there before they add a
 * new one.
 */
#include "game/tower/climber/InputProviders.h"

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/popups/PopupManager.h"
#include "game/tower/climber/AutoClimbController.h"

DESCRIBE(JumpButton) {
    d.ignored("button"); // itself
}

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(DefaultInputProvider) {}
DESCRIBE(ScreenInputProvider) { FIELDS(joystick, jumpButton) }
DESCRIBE(JoystickInputProvider) {}
DESCRIBE(BothInputProvider) {}
DESCRIBE(AutoClimbInputProvider) { FIELDS(baseInputProvider) }

vec2 DefaultInputProvider::GetMovementInput() const { return Input::steering(); }
bool DefaultInputProvider::JumpPressed() { return Input::buttonDown("Jump"); }

void ScreenInputProvider::onFirstFrame() {
    if (!joystick) joystick = World::find<Joystick>(true);
    if (!joystick) logError("There is no Joystick in the scene for " + object().name());
    if (!jumpButton) jumpButton = World::find<JumpButton>(true);
    if (!jumpButton) return logError("There is no JumpButton in the scene for " + object().name());
    // Reached only with a button. Without a joystick he can still jump, but GetMovementInput stays
    // at 0.
    jumpButton->AddAction(this, &Self::OnJumpButtonPressed);
}

// Under an open window nobody walks on, out of the shop he came to.
vec2 ScreenInputProvider::GetMovementInput() const {
    // GetClimbInput takes its y from here, so an open window halts climbing as well. A press of
    // the jump button is not held back.
    return joystick && !PopupManager::Count() ? joystick->direction() : vec2(0);
}

void AutoClimbInputProvider::onCreate() {
    // One named by content stays. Otherwise the search happens once, here, so a base that joins
    // the object later has to come through SetBaseInputProvider.
    if (!baseInputProvider) baseInputProvider = InputProviderFactory::GetExistingBaseInputProvider(&object());
    autoClimbController = get<IAutoClimbController>();
    if (!baseInputProvider || !autoClimbController)
        logError("AutoClimbInputProvider requires another IInputProvider and an IAutoClimbController on " +
                 object().name());
}
void AutoClimbInputProvider::SetBaseInputProvider(Ref<IInputProvider> provider) {
    // Null is ignored: a base once found cannot be taken away by this call.
    if (provider) baseInputProvider = provider;
}
float AutoClimbInputProvider::GetClimbInput() const {
    const float wish = baseInputProvider ? baseInputProvider->GetClimbInput() : 0;
    // A wish beyond ownWish wins in either direction: -0.5 goes down even if automatic climbing
    // says 1. At 0.05 automatic climbing decides, and the 0.05 comes back only if that answers 0.
    if (!baseInputProvider || !autoClimbController || std::abs(wish) > ownWish) return wish;
    const float itself = autoClimbController->GetAutoClimbInput();
    return itself != 0 ? itself : wish;
}

// ---- the factory ----

std::optional<InputProviderFactory::InputType> InputProviderFactory::GetCurrentInputType(Ref<SceneObject> climber) {
    if (!climber) return {};
    // Asked first, because a climber with automatic climbing usually carries a base too, which
    // would otherwise be reported in its place.
    if (climber->get<AutoClimbInputProvider>()) return InputType::AutoClimb;
    if (climber->get<DefaultInputProvider>()) return InputType::Default;
    if (climber->get<JoystickInputProvider>()) return InputType::Joystick;
    // Also the answer for a plain ScreenInputProvider or a BothInputProvider, which have no
    // InputType of their own.
    return {};
}

Ref<IInputProvider> InputProviderFactory::GetExistingBaseInputProvider(Ref<SceneObject> climber) {
    if (!climber) return {};
    for (const Ref<IInputProvider>& provider : climber->getAll<IInputProvider>())
        if (!dynamic_cast<AutoClimbInputProvider*>(provider.get())) return provider;
    return {};
}

Ref<AutoClimbInputProvider> InputProviderFactory::CreateAutoClimbInputProvider(Ref<SceneObject> climber) {
    return CreateAutoClimbInputProvider(climber, Device::isPhone() ? InputType::Joystick : InputType::Default);
}
Ref<AutoClimbInputProvider> InputProviderFactory::CreateAutoClimbInputProvider(Ref<SceneObject> climber,
                                                                               InputType baseType) {
    // A present one is returned as it is, whatever baseType asks for.
    if (Ref<AutoClimbInputProvider> present = climber->get<AutoClimbInputProvider>()) return present;
    // Whichever base is there is kept, even of another type; baseType matters only when there is
    // none.
    if (!GetExistingBaseInputProvider(climber)) {
        if (baseType == InputType::Joystick)
            climber->add<JoystickInputProvider>();
        else
            climber->add<DefaultInputProvider>();
    }
    // Added after the base, which its onCreate looks for on the same object.
    return climber->add<AutoClimbInputProvider>();
}

Ref<IInputProvider> InputProviderFactory::CreateInputProvider(Ref<SceneObject> climber, InputType type) {
    if (!climber) return (logError("Nobody is there to get an input provider"), nullptr);
    // Leaves before the clearing below, since automatic climbing needs the present provider as its
    // base.
    if (type == InputType::AutoClimb) return CreateAutoClimbInputProvider(climber);
    if (Ref<IInputProvider> present = climber->get<DefaultInputProvider>(); present && type == InputType::Default)
        return present;
    if (Ref<IInputProvider> present = climber->get<JoystickInputProvider>(); present && type == InputType::Joystick)
        return present;
    // Walks a copy, so the loop holds even if destroying a part changes the object's own list. A
    // wrapper goes along with its base.
    for (Component* part : std::vector(climber->components()))
        if (dynamic_cast<IInputProvider*>(part)) World::destroy(part);
    if (type == InputType::Joystick) return climber->add<JoystickInputProvider>();
    if (type != InputType::Default) logWarning("There are no touch or custom input providers yet: keys stand in");
    return climber->add<DefaultInputProvider>();
}

Ref<IInputProvider> InputProviderFactory::CreateAutoInputProvider(Ref<SceneObject> climber) {
    if (!climber) return (logError("Nobody is there to get an input provider"), nullptr);
    if (Ref<IInputProvider> present = climber->get<IInputProvider>()) return present;
    logWarning(climber->name() + " gets an input provider, as he has none");
    // Comes before the question of the device, which then only chooses the base under the wrapper.
    if (climber->get<IAutoClimbController>()) return CreateInputProvider(climber, InputType::AutoClimb);
    if (!Device::isPhone()) return CreateInputProvider(climber, InputType::Default);
    // A phone without a Joystick in the scene asks for Touch, which CreateInputProvider answers
    // with keys and a warning.
    return CreateInputProvider(climber, World::find<Joystick>(true) ? InputType::Joystick : InputType::Touch);
}

bool InputProviderFactory::ValidateInputProvider(Ref<IInputProvider> provider) {
    if (!provider) return (logError("There is no input provider"), false);
    try {
        // Only an exception counts as failure; the values are not looked at. Asking has an effect,
        // though: JumpPressed of a screen provider uses up a waiting press.
        provider->GetMovementInput(), provider->JumpPressed(), provider->GetClimbInput();
        return true;
    } catch (const std::exception& failure) {
        return (logError(std::string("The input provider fails: ") + failure.what()), false);
    }
}

} // namespace RiridAzaDuvu::Character::Movement
