/*
 * Turns SDL's events, or what a script feeds instead, into input that the rest of the program
 * reads frame by frame. The event handlers call the public feed functions, which mostly just
 * queue. Once a frame update() drains SDL's events and then moves the queues into the state behind
 * held(), touches(), typed() and wheel(). Mouse position, stick and controller count skip the
 * queues and change at once. Pause and loss of focus end in releaseAll(), which queues releases
 * like any others.
 */
#include "engine/input/Input.h"

#include <SDL.h>

#include "engine/scene/Application.h"
#include "engine/scene/Frame.h"

namespace {
// The two changes last one frame, and updateKeys() lets at most one of them be true in it.
struct KeyState {
    bool held = false, wentDown = false, wentUp = false;
};
struct Finger {
    int id;
    vec2 position;
    // The order counts: updateTouches() takes everything from Lifts on as an end.
    enum { Touches, Moves, Lifts, Cancelled } what;
};

// Indexed by Key. The entry of None stays untouched because feedKey() drops that key, so a button
// name that keyOfButton() doesn't know reads as not pressed.
KeyState keys[size_t(Key::Count)];
std::vector<Touch> current;
std::vector<Finger> fed; // since the last frame, in order
std::vector<std::pair<Key, bool>> fedKeys;
// Here and below, Next collects what is fed and Now is what readers see; update() hands one to the
// other.
std::string typedNow, typedNext;
vec2 mouse{0}, mouseMovedNow{0}, mouseMovedNext{0};
bool mouseSeen = false, scripted = false;
float wheelNow = 0, wheelNext = 0;
int controllers = 0;
vec2 stick{0};

// Scancodes stand for places on the keyboard, not for letters, so WASD stays in one spot on other
// layouts. Runs with the same order in both enums are shifted: SDL_SCANCODE_C is two after A and
// gives Key::C. SDL has 0 after 9 but Key has it before 1, hence its own case.
Key keyOf(SDL_Scancode code) {
    if (code >= SDL_SCANCODE_A && code <= SDL_SCANCODE_Z) return Key(int(Key::A) + code - SDL_SCANCODE_A);
    if (code >= SDL_SCANCODE_1 && code <= SDL_SCANCODE_9) return Key(int(Key::Digit1) + code - SDL_SCANCODE_1);
    if (code >= SDL_SCANCODE_F1 && code <= SDL_SCANCODE_F12) return Key(int(Key::F1) + code - SDL_SCANCODE_F1);
    switch (code) {
    case SDL_SCANCODE_0: return Key::Digit0;
    case SDL_SCANCODE_ESCAPE:
    case SDL_SCANCODE_AC_BACK: return Key::Escape;
    case SDL_SCANCODE_RETURN:
    case SDL_SCANCODE_KP_ENTER: return Key::Enter;
    case SDL_SCANCODE_TAB: return Key::Tab;
    case SDL_SCANCODE_SPACE: return Key::Space;
    case SDL_SCANCODE_BACKSPACE: return Key::Backspace;
    case SDL_SCANCODE_DELETE: return Key::Delete;
    case SDL_SCANCODE_UP: return Key::Up;
    case SDL_SCANCODE_DOWN: return Key::Down;
    case SDL_SCANCODE_LEFT: return Key::Left;
    case SDL_SCANCODE_RIGHT: return Key::Right;
    case SDL_SCANCODE_LSHIFT:
    case SDL_SCANCODE_RSHIFT: return Key::Shift;
    case SDL_SCANCODE_LCTRL:
    case SDL_SCANCODE_RCTRL: return Key::Control;
    case SDL_SCANCODE_LALT:
    case SDL_SCANCODE_RALT: return Key::Alt;
    default: return Key::None;
    }
}

Key keyOfMouse(uint8_t button) {
    return button == SDL_BUTTON_LEFT     ? Key::MouseLeft
           : button == SDL_BUTTON_RIGHT  ? Key::MouseRight
           : button == SDL_BUTTON_MIDDLE ? Key::MouseMiddle
                                         : Key::None;
}

Key keyOfButton(std::string_view name) {
    return name == "Jump" ? Key::Space : name == "Fire1" ? Key::Control : name == "Fire3" ? Key::Shift : Key::None;
}

Key keyOfController(uint8_t button) {
    return button == SDL_CONTROLLER_BUTTON_A       ? Key::Space
           : button == SDL_CONTROLLER_BUTTON_B     ? Key::Control
           : button == SDL_CONTROLLER_BUTTON_X     ? Key::Shift
           : button == SDL_CONTROLLER_BUTTON_START ? Key::Escape
                                                   : Key::None;
}

// SDL counts window units from the top left.
vec2 pixels(uint32_t windowId, float x, float y, bool ofOne) {
    SDL_Window* window = SDL_GetWindowFromID(windowId);
    int w = 1, h = 1, pw = 1, ph = 1;
    if (window) {
        SDL_GetWindowSize(window, &w, &h);
        SDL_GetWindowSizeInPixels(window, &pw, &ph);
    }
    // Fingers come as parts of the window already (ofOne), the mouse in window units. In a window
    // of 800x600 units and 1600x1200 pixels, a mouse at (200, 150) becomes (0.25, 0.25) and then
    // pixel (400, 900), as y is turned over.
    if (!ofOne) x /= float(std::max(1, w)), y /= float(std::max(1, h));
    return {x * float(pw), (1 - y) * float(ph)};
}

void windowEvent(const SDL_WindowEvent& event) {
    switch (event.event) {
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
        Application::setFocused(false);
        Application::setPaused(true);
        break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN: Application::setPaused(false); break;
    case SDL_WINDOWEVENT_FOCUS_LOST: Application::setFocused(false); break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        Application::setPaused(false);
        Application::setFocused(true);
        break;
    default: break;
    }
}

// Screens that are touched tell of a mouse, too.
void mouseMoved(const SDL_MouseMotionEvent& e) {
    // Otherwise one finger would count twice, under its own id and as touch 0 of the mouse.
    if (e.which == SDL_TOUCH_MOUSEID) return;
    Input::feedHover(pixels(e.windowID, float(e.x), float(e.y), false));
    // Sent without a pressed button too: updateTouches() drops moves of a touch that doesn't
    // exist.
    Input::feedMove(0, mouse);
}
void mousePressed(const SDL_MouseButtonEvent& e) {
    if (e.which == SDL_TOUCH_MOUSEID) return;
    const bool isDown = e.type == SDL_MOUSEBUTTONDOWN;
    Input::feedHover(pixels(e.windowID, float(e.x), float(e.y), false));
    Input::feedKey(keyOfMouse(e.button), isDown);
    if (e.button == SDL_BUTTON_LEFT) Input::feedTouch(0, mouse, isDown);
}

void fingerEvent(const SDL_TouchFingerEvent& e) {
    // Starts at 1 because 0 is the mouse; the mask keeps the id positive in an int.
    const int id = 1 + int(e.fingerId & 0xFFFF);
    const vec2 position = pixels(e.windowID, e.x, e.y, true);
    if (e.type == SDL_FINGERMOTION)
        Input::feedMove(id, position);
    else
        Input::feedTouch(id, position, e.type == SDL_FINGERDOWN);
}

void controllerEvent(const SDL_ControllerDeviceEvent& e) {
    const bool isThere = e.type == SDL_CONTROLLERDEVICEADDED;
    if (isThere && !SDL_GameControllerOpen(e.which)) return;
    // SDL gives a device index when a controller is added but an instance id when it is removed,
    // so the open controller has to be looked up first.
    if (!isThere) SDL_GameControllerClose(SDL_GameControllerFromInstanceID(e.which));
    Input::feedController(isThere);
}
void stickMoved(const SDL_ControllerAxisEvent& e) {
    const float part = float(e.value) / 32767;
    // Each event tells of one axis only; the other keeps its last value.
    if (e.axis == SDL_CONTROLLER_AXIS_LEFTX) Input::feedStick({part, stick.y});
    // SDL's axis grows downwards, ours upwards.
    if (e.axis == SDL_CONTROLLER_AXIS_LEFTY) Input::feedStick({stick.x, -part});
}

void take(const SDL_Event& e) {
    switch (e.type) {
    case SDL_WINDOWEVENT: return windowEvent(e.window);
    case SDL_KEYDOWN:
        // A key that is still pressed after releaseAll() would otherwise go down again by its
        // repeats.
        if (e.key.repeat) return;
        [[fallthrough]];
    case SDL_KEYUP: return Input::feedKey(keyOf(e.key.keysym.scancode), e.type == SDL_KEYDOWN);
    case SDL_TEXTINPUT: return Input::feedText(e.text.text);
    case SDL_MOUSEWHEEL: return Input::feedWheel(e.wheel.preciseY);
    case SDL_MOUSEMOTION: return mouseMoved(e.motion);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: return mousePressed(e.button);
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: return fingerEvent(e.tfinger);
    case SDL_CONTROLLERDEVICEADDED:
    case SDL_CONTROLLERDEVICEREMOVED: return controllerEvent(e.cdevice);
    case SDL_CONTROLLERAXISMOTION: return stickMoved(e.caxis);
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
        return Input::feedKey(keyOfController(e.cbutton.button), e.type == SDL_CONTROLLERBUTTONDOWN);
    default: return;
    }
}

void poll() {
    SDL_Event e;
    while (SDL_WasInit(SDL_INIT_VIDEO) && SDL_PollEvent(&e)) {
        if (e.type == SDL_QUIT) Application::quit(); // also for SIGTERM and SIGINT
        // Events are taken from SDL even when a script plays, so that quitting still works; the
        // others are dropped.
        if (!scripted) take(e);
    }
}

// What was fed becomes the state of this frame. A press and its release within one frame take two.
void updateKeys() {
    for (KeyState& key : keys) key.wentDown = key.wentUp = false;
    std::vector<std::pair<Key, bool>> later;
    for (auto [key, down] : std::exchange(fedKeys, {})) {
        KeyState& state = keys[size_t(key)];
        // After its first change in a frame, a key's further events wait in their order. Down, up,
        // down fed at once gives wentDown now, wentUp in the next frame and wentDown again in the
        // third. Events that change nothing are dropped.
        if (state.wentDown || state.wentUp)
            later.emplace_back(key, down);
        else if (state.held != down) {
            state.held = down;
            (down ? state.wentDown : state.wentUp) = true;
        }
    }
    fedKeys = std::move(later);
}
void updateTouches() {
    // These were shown as ended for one whole frame.
    std::erase_if(current, [](const Touch& t) { return t.ended; });
    for (Touch& t : current) t.moved = vec2(0), t.began = false;
    std::vector<Finger> wait;
    for (const Finger& finger : std::exchange(fed, {})) {
        auto touch = std::ranges::find(current, finger.id, &Touch::id);
        // Once one event of a finger waits, its later ones must wait as well, or they would
        // overtake it. For a tap within one frame, the touch begins now and its lift is kept for
        // the next frame, so that nobody sees a touch both begin and end.
        bool waits = std::ranges::find(wait, finger.id, &Finger::id) != wait.end();
        if (touch == current.end()) {
            // Moves and lifts of an unknown finger fall away here, such as those that still come
            // after its touch was cancelled.
            if (finger.what == Finger::Touches)
                current.push_back(
                    {.id = finger.id, .start = finger.position, .position = finger.position, .began = true});
        } else if (bool ends = finger.what >= Finger::Lifts; waits || touch->ended || (touch->began && ends))
            wait.push_back(finger);
        else {
            // Adds up over several moves: from x 10 to 12 and on to 15 gives 5. A lift counts as a
            // last move to where it happened.
            touch->moved += finger.position - touch->position;
            touch->position = finger.position;
            touch->ended = ends;
            touch->cancelled = finger.what == Finger::Cancelled;
        }
    }
    fed = std::move(wait);
}

void update() {
    poll();
    if (Frame::isHeld()) { // the game hears nothing new; touches are for what covers it
        // Only presses go. Releases must get through, or a key let go meanwhile would stay held.
        std::erase_if(fedKeys, [](auto& key) { return key.second; });
        typedNext.clear(), wheelNext = 0, mouseMovedNext = vec2(0);
    }
    updateKeys();
    typedNow = std::exchange(typedNext, {});
    wheelNow = std::exchange(wheelNext, 0);
    mouseMovedNow = std::exchange(mouseMovedNext, vec2(0));
    updateTouches();
}
// Nobody calls update() by name; constructing this object hands it over to the frame.
const Frame::Part part(Phase::Input, update, -100);

void letGo(bool inactive) {
    if (inactive) Input::releaseAll();
}
const Application::StartHook start(Application::Start::BeforeFirstScene, [] {
    // A script has to call setScripted() before this hook runs if SDL's controllers are to stay
    // off.
    if (SDL_WasInit(SDL_INIT_VIDEO) && !scripted) SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
    // The two signals have opposite senses: paused means inactive when true, focused when false.
    Application::paused.add([](bool paused) { letGo(paused); });
    Application::focused.add([](bool focused) { letGo(!focused); });
});
} // namespace

bool Input::held(Key key) { return keys[size_t(key)].held; }
bool Input::wentDown(Key key) { return keys[size_t(key)].wentDown; }
bool Input::wentUp(Key key) { return keys[size_t(key)].wentUp; }
std::string_view Input::typed() { return typedNow; }
const std::vector<Touch>& Input::touches() { return current; }
vec2 Input::mousePosition() { return mouse; }
bool Input::hasMouse() { return mouseSeen; }
float Input::wheel() { return wheelNow; }

float Input::axis(std::string_view name) {
    auto between = [](Key low, Key high) { return float(held(high)) - float(held(low)); };
    // Keys win: with D held and the stick at -0.6 the answer is 1. A and D together make 0, which
    // leaves it to the stick. The stick bypasses the queues that update() empties while the frame
    // is held, so it has to be shut out here.
    auto orStick = [](float byKeys, float part) {
        constexpr float rest = 0.2f; // no stick comes back to its very middle
        return byKeys != 0 || std::abs(part) < rest || Frame::isHeld() ? byKeys : part;
    };
    if (name == "Horizontal") return orStick(between(Key::A, Key::D), stick.x);
    if (name == "Vertical") return orStick(between(Key::S, Key::W), stick.y);
    if (name == "HorizontalArrow") return between(Key::Left, Key::Right);
    if (name == "VerticalArrow") return between(Key::Down, Key::Up);
    if (name == "Mouse X") return mouseMovedNow.x * 0.1f;
    if (name == "Mouse Y") return mouseMovedNow.y * 0.1f;
    if (name == "Mouse ScrollWheel") return wheelNow * 0.1f;
    return 0;
}
vec2 Input::steering() { return {axis("Horizontal"), axis("Vertical")}; }
// A touch lifted in this frame still counts, a hovering mouse doesn't. Comparing with exactly zero
// works because axis() gives 0 for a stick near its middle.
bool Input::isBusy() { return !touches().empty() || steering() != vec2(0); }
bool Input::buttonDown(std::string_view name) { return wentDown(keyOfButton(name)); }
bool Input::buttonHeld(std::string_view name) { return held(keyOfButton(name)); }
bool Input::buttonUp(std::string_view name) { return wentUp(keyOfButton(name)); }
bool Input::hasController() { return controllers > 0; }

void Input::feedKey(Key key, bool down) {
    if (key != Key::None) fedKeys.emplace_back(key, down);
}
void Input::feedText(std::string_view text) { typedNext += text; }
void Input::feedTouch(int id, vec2 position, bool down) {
    fed.push_back({id, position, down ? Finger::Touches : Finger::Lifts});
}
void Input::feedMove(int id, vec2 position) { fed.push_back({id, position, Finger::Moves}); }
void Input::feedHover(vec2 position) {
    // The first position has none before it to measure from; without this check the mouse would
    // seem to jump there from the corner.
    if (mouseSeen) mouseMovedNext += position - mouse;
    // Set at once, since the mouse handlers pass `mouse` on as the position of touch 0 right after
    // this call.
    mouse = position;
    mouseSeen = true;
}
void Input::feedWheel(float steps) { wheelNext += steps; }
void Input::feedController(bool connected) {
    controllers = std::max(0, controllers + (connected ? 1 : -1));
    // A controller that is gone sends no more axis events, so a stick left tilted would steer on
    // and on.
    stick = vec2(0);
}
void Input::feedStick(vec2 direction) { stick = direction; }
void Input::releaseAll() {
    // Has to come before the releases are queued below, as it would wipe them out too.
    fedKeys.clear(), fed.clear(); // nothing begins any more
    stick = vec2(0);
    // The state itself changes only in the next update(), so readers see a regular wentUp or an
    // ended touch for one frame.
    for (size_t i = 0; i < size_t(Key::Count); i++)
        if (keys[i].held) fedKeys.emplace_back(Key(i), false);
    for (const Touch& t : current)
        if (!t.ended) fed.push_back({t.id, t.position, Finger::Cancelled});
}
// Cuts off only what poll() takes from SDL; the feed functions work either way.
void Input::setScripted(bool on) { scripted = on; }
