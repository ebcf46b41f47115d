/*
 * Plays the steps of a script against the running game and keeps the state of the play in the
 * baton. The first word of a step picks an entry in a table of verbs, which reads the other words
 * and calls the performer. Game time moves on in frame(), where clock, fingers, game, critic and
 * film advance together. A step that can't be done throws a Failure, which ends the run unless
 * "try" stands before it. Logged errors take another way: hearLog gathers them, and checkErrors
 * turns them into failures after steps and between the frames of long ones.
 */
#include "engine/play/desktop/Performance.h"

#include <csignal>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/describe/Reader.h"
#include "engine/play/EyeCritic.h"
#include "engine/play/Game.h"
#include "engine/play/Hands.h"
#include "engine/play/Question.h"
#include "engine/play/Targets.h"
#include "engine/play/Walker.h"
#include "engine/render/gpu/Picture.h"
#include "engine/render/gpu/Screen.h"
#include "engine/scene/Ahead.h"
#include "engine/scene/Application.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Services.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ModelIcons.h"
#include "engine/ui/elements/LivePicture.h"

namespace {
// Each frame counts as a sixtieth of a second of game time, however long it really takes.
constexpr double frameLength = 1 / 60.0;

// Thrown wherever a step can't go on. run() catches it, reports the step and stops; attempt()
// catches it and lets the play go on.
struct Failure {
    std::string reason;
};

// Held while newErrors is filled or emptied, and while hearLog writes into the play record.
std::mutex logLock;
// Errors logged since the last check. checkErrors takes them all out, so none is judged twice.
std::vector<std::string> newErrors;

// Performs one start of the game. What has to outlast a restart must be written into the baton;
// fingers, critic and film begin afresh with each performer.
class Performer {
public:
    // With baton.step at 5, steps 0 to 4 were done by earlier starts. Of these only the ones that
    // set rules for the rest are repeated, in their old order, so that a later "online" still
    // overrides an earlier one.
    Performer(const std::vector<PlayStep>& steps, Baton& baton) : steps(steps), baton(baton) {
        // What was agreed before a restart still holds.
        for (size_t i = 0; i < baton.step; i++)
            if (const Word& verb = steps[i].words[0]; verb == "allow" || verb == "ads" || verb == "online")
                perform(steps[i].words);
    }

    // Begins at baton.step rather than 0, so a new process goes on where the last one stopped. The
    // step is counted only once it is done, so after a failure or a crash the baton still points
    // at the step to blame.
    void run() {
        while (baton.step < steps.size()) {
            const PlayStep& step = steps[baton.step];
            try {
                perform(step.words);
                checkErrors();
            } catch (const Failure& failure) {
                std::fprintf(stderr, "%s:%d: %s: %s\n", step.file.c_str(), step.line, step.text().c_str(),
                             failure.reason.c_str());
                baton.outcome = Baton::Failed; // a restart that logs an error has failed too
                return;
            }
            // Counted before the outcome is looked at, or the next start would perform the same
            // restart again, without end.
            baton.step++;
            if (baton.outcome == Baton::Restart) return;
        }
        // A restart as the last step gets here too: the next start finds baton.step equal to the
        // number of steps and skips the loop.
        baton.outcome = Baton::Done;
    }

private:
    [[noreturn]] void fail(std::string reason) { throw Failure{std::move(reason)}; }

    // An error passes if it contains any of the allowed texts. The first one that doesn't fails
    // the step.
    void checkErrors() {
        std::vector<std::string> errors;
        {
            std::lock_guard guard(logLock);
            // Swapped out before they are judged, so the lock is held only briefly, and an error
            // that has failed a step behind "try" doesn't come up again in run().
            errors.swap(newErrors);
        }
        for (const std::string& error : errors)
            if (std::ranges::none_of(allowed, [&](auto& text) { return error.find(text) != error.npos; }))
                fail("an error was logged: " + error);
    }

    // The clock moves first and the fingers are fed next, so that the game already meets both in
    // this same frame. Critic and film come after it, as they look at what the frame has made.
    void frame() {
        advanceVirtualClock(frameLength);
        hands.feed();
        timespec before, after;
        // This clock counts the processor time of the whole process, all threads together. Waiting
        // doesn't count, and neither do fingers, critic and pictures, which lie outside the two
        // readings.
        clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &before);
        runGameFrame(frameLength);
        clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &after);
        // From 1 s and 999,000,000 ns to 2 s and 3,000,000 ns makes 1000 - 996 = 4 milliseconds;
        // the second part may well be negative.
        playRecord().frameMilliseconds =
            double(after.tv_sec - before.tv_sec) * 1e3 + double(after.tv_nsec - before.tv_nsec) * 1e-6;
        // Stored in every frame, not just at the end, because a killed process has no chance to do
        // it later. The next start sets its clock from here.
        baton.wallTicks = utcNow().ticks;
        baton.playedSeconds += frameLength;
        playRecord().hero.pass(frameLength);
        baton.hero = playRecord().hero;
        if (const std::string fault = critic.pass(frameLength); !fault.empty()) picture("eye/" + fault);
        // The rest is kept instead of starting again from 0, so the pace holds on average. With a
        // picture every 0.04 seconds the first comes after three frames, at 0.05, which leaves
        // 0.01; the next comes after only two, at 0.0433.
        if (film.every > 0 && (film.since += frameLength) >= film.every)
            film.since -= film.every, picture(format("{}{:0000}", film.name, film.taken++));
        // A play ends the game itself, so a game that asks to quit has failed the step.
        if (Application::quitAsked()) fail("the game has ended itself");
    }
    // 0.1 seconds are 6 frames, and 0 seconds still make 1, so a tap without a length is seen by
    // the game for a frame.
    static int framesOf(double seconds) { return std::max(1, int(std::lround(seconds / frameLength))); }
    void frames(double seconds) {
        for (int left = framesOf(seconds); left > 0; left--) frame();
    }
    // Runs frames until the hold is over. Behind "meanwhile" it returns at once and uses up the
    // flag; the finger or key then stays down during the frames of the following steps.
    void finish(int hold) {
        if (std::exchange(meanwhile, false)) return;
        while (hands.holds(hold)) frame();
    }

    // Word 0 is the verb, so the first number is usually at 1. Without a value for `missing` the
    // number is required, as NAN fails below. A word that is there must be a number even where a
    // default exists.
    double number(const Words& words, size_t at, double missing = NAN) {
        double n = missing;
        if (at < words.size() && !parseNumber(words[at].text, n)) fail(format("'{}' is no number", words[at].text));
        if (std::isnan(n)) fail("a number is missing");
        return n;
    }
    std::string text(const Words& words, size_t at) {
        if (at >= words.size()) fail("a word is missing");
        return words[at].text;
    }
    Target touchable(const Words& words) {
        if (words.size() < 2) fail("what to touch is missing");
        Target target = findTouchable(words[1]);
        if (!target.problem.empty()) fail(target.problem);
        return target;
    }
    void press(vec2 from, vec2 by, double seconds) { finish(hands.touch(from, by, framesOf(seconds))); }

    using Verb = void (*)(Performer&, const Words&);
    // A member, though defined below the class, so that the functions in it may call what is
    // private here.
    static const std::map<std::string, Verb> verbs;

    // Also serves the steps inside "try" and "meanwhile". There must be at least one word, which
    // behind() makes sure of for those.
    void perform(const Words& words) {
        const auto verb = verbs.find(words[0].text);
        if (verb == verbs.end()) fail(format("there is no step '{}'", words[0].text));
        verb->second(*this, words);
    }
    // Cuts off the verb: "try tap Door" becomes "tap Door". It throws by itself, since a static
    // function can't call fail().
    static Words behind(const Words& words) {
        if (words.size() < 2) throw Failure{"a word is missing"};
        return {words.begin() + 1, words.end()};
    }

    void expect(const Words& condition) {
        std::string problem;
        const bool good = holds(condition, problem);
        if (!problem.empty()) fail(problem);
        if (good) return;
        // To tell what the value really is, the question is asked again without its comparison:
        // "coins > 5" is cut to "coins". One or two words hold no comparison and are asked as they
        // are.
        const size_t compared = condition.size() > 2 ? 2 : 0; // "> 5"
        fail("it is " + writeJson(ask(Words(condition.begin(), condition.end() - ptrdiff_t(compared)), problem)));
    }
    void print(const Words& question) {
        std::string problem;
        const std::string answer = writeJson(ask(question, problem));
        if (!problem.empty()) fail(problem);
        std::printf("%s = %s\n", question[0].text.c_str(), answer.c_str());
    }

    void press(const std::string& name, double seconds) {
        int64_t key;
        if (!enumInfo((Key*)nullptr).parse(name, key)) fail(format("there is no key '{}'", name));
        finish(hands.press(Key(key), framesOf(seconds)));
    }
    // Sets the flag for the step inside, whose finish() takes it back.
    void beginMeanwhile(const Words& step) {
        meanwhile = true;
        perform(step);
        // A step that never comes to finish(), such as "wait", leaves the flag set. It is cleared
        // here along with the failure, or some later touch would not be waited for.
        if (std::exchange(meanwhile, false)) fail("only fingers and keys can do something meanwhile");
    }
    // Forgives what the step itself throws. An error logged meanwhile and not yet taken out is
    // still found by run() and fails the play.
    void attempt(const Words& step) {
        try {
            perform(step);
        } catch (const Failure&) {
            // The step may have failed between setting the flag and finish(); left set, it would
            // keep the next touch from being waited for.
            meanwhile = false;
        }
    }

    void resize(ivec2 screen) {
        // Kept in the baton too, as the next start opens with the size it finds there.
        Screen::resize(baton.screen = screen);
        frames(0.1);
    }
    void open(const std::string& scene) {
        SceneLoad load = Scenes::load(scene);
        frame();
        if (!load.succeeded()) fail("the scene can't be opened");
    }
    void loseGraphics(const std::string& how) {
        if (how != "lost") fail("graphics can only be lost");
        Screen::loseGraphics(), frame();
    }

    void until(Words condition) {
        double limit = 10;
        // In "coins > 5 within 3" the last but one of the five words is "within", so the limit
        // becomes 3 and "coins > 5" remains as the condition.
        if (condition.size() > 2 && condition[condition.size() - 2] == "within") {
            limit = number(condition, condition.size() - 1);
            condition.resize(condition.size() - 2);
        }
        std::string problem;
        // The condition is looked at before the first frame, so one that already holds takes no
        // time. The limit counts game time, not time on the wall.
        for (double waited = 0; waited <= limit; waited += frameLength) {
            problem.clear(); // what it asks about may come later
            if (holds(condition, problem) && problem.empty()) return;
            frame();
            checkErrors();
        }
        // If the question still couldn't be answered at the last look, that problem says more than
        // the time that has passed.
        fail(problem.empty() ? format("it didn't come within {} seconds", limit) : problem);
    }

    // Puts a finger on the joystick and returns its hold without waiting. stick() waits for its
    // end, while walk() steers it from frame to frame.
    int push(vec2 way, double seconds) {
        Target joystick = findTouchable({"Joystick", false});
        if (!joystick.problem.empty()) fail(joystick.problem);
        return hands.push(joystick.pixel, way * stickReach(), framesOf(seconds));
    }
    static float stickReach() { return 200 * Canvas::scaleFor(Interface::screenSize()); } // beyond its ring

    void stick(vec2 way, double seconds) { finish(push(way, seconds)); }

    // Until he is there, or nothing tells him any longer where to go.
    void walk(const std::function<std::optional<vec3>()>& whereTo, double limit) {
        Walker walker;
        // The finger goes down without a direction and is held for `limit` seconds at most, so the
        // end of the hold is also the end of the time allowed.
        const int finger = push(vec2(0), limit);
        // Set from the start and cleared only when there is no way left to push. Leaving the loop
        // because time is up or he is stuck therefore fails.
        std::string problem = "he isn't there yet: ";
        while (hands.holds(finger) && !walker.isStuck()) {
            const std::optional<vec3> place = whereTo();
            const std::optional<vec2> way = place ? walker.push(*place, frameLength) : std::nullopt;
            if (!way) {
                problem.clear();
                break;
            }
            hands.steer(finger, *way * stickReach());
            frame();
            checkErrors();
        }
        // Lifted before the failure is thrown, because behind "try" the play goes on, and he would
        // keep walking. The frame after it lets the game notice.
        hands.lift(finger);
        frame();
        if (!problem.empty()) fail((walker.isStuck() ? "he pushes, and doesn't get on: " : problem) + walker.where());
    }
    void walkTo(const Word& name, double limit) {
        const Target target = findTarget(name);
        if (!target.problem.empty()) fail(target.problem);
        // The place is asked for anew in each frame, so he follows something that moves. A target
        // without an object gives no place, which ends the walk without a failure.
        walk([&] { return target.object ? std::optional(target.object->position()) : std::nullopt; }, limit);
    }

    void picture(const std::string& name) {
        // When no pictures are wanted the step counts as done, so the same play runs either way.
        if (!baton.draws) return;
        if (!Screen::isOpen()) fail("no picture can be drawn on this machine");
        // Drawing may ask for icons and live pictures that aren't ready yet, so it is repeated
        // until none is outstanding.
        drawForCounting();
        while (ModelIcons::hurry() || LivePicture::isAwaited()) drawForCounting();
        const std::string path = "build/pictures/" + name + ".png";
        // A name may hold folders of its own: "eye/x" is written to build/pictures/eye/x.png.
        std::filesystem::create_directories(std::filesystem::path(path).parent_path());
        if (!Screen::capture().savePng(path)) fail(path + " can't be written");
    }

    // Needs the notes that playOn begins before the game starts, when it finds an "ahead" among
    // the steps.
    void writeAhead(const std::string& scene) {
        if (!Screen::isOpen()) fail("the list would lack what only pictures ask for");
        for (int i = 0; i < 20; i++) frame(), Frame::draw(); // icons are painted one after the other
        std::filesystem::create_directories("content/ahead");
        std::ofstream("content/ahead/" + scene) << Ahead::takeNotes(scene);
    }

    void give(const std::string& block, const std::string& content) {
        if (const std::string problem = giveSave(block, content); !problem.empty()) fail(problem);
    }

    void application(const std::string& event) {
        if (event == "pause" || event == "resume") {
            Application::setFocused(event == "resume");
            Application::setPaused(event == "pause");
            frame();
        } else if (event == "restart") {
            // The game is ended here because playOn leaves that out after a restart.
            endGame();
            baton.outcome = Baton::Restart;
        } else if (event == "kill") {
            // run() never gets to count this step, so it is counted here; otherwise the next start
            // would kill itself again. The outcome tells runPlay that this death was asked for.
            baton.step++;
            baton.outcome = Baton::Restart;
            std::fflush(nullptr); // what was printed isn't the game's
            // Unlike "restart" this leaves out endGame(), so the next start finds the files just
            // as they lay at this moment.
            kill(getpid(), SIGKILL);
        } else
            fail("app takes pause, resume, restart or kill");
    }

    void ads(const std::string& mode) {
        Ads& ads = services().ads;
        // Touches nothing but `quiet`; the other modes set all the fields below anew, so "closed"
        // after "failing" also ends the failing.
        if (mode == "all") return void(ads.quiet = false);
        ads.noneReady = mode == "none";
        ads.failingLoads = ads.failingShows = mode == "failing" ? -1 : 0;
        ads.ending = mode == "earned" ? Ads::Earned : mode == "closed" ? Ads::Closed : Ads::ByPlayer;
        if (mode != "none" && mode != "failing" && mode != "earned" && mode != "closed")
            fail("ads takes earned, closed, failing, none or all");
    }

    void moveClock(std::string_view by) { // +1d, -2h, 30m, 15s
        double amount;
        static const std::pair<char, double> units[] = {{'d', 86400}, {'h', 3600}, {'m', 60}, {'s', 1}};
        // "+30m" gives 30 times 60, so 1800 seconds, and "-2h" gives -7200, as only a plus is cut
        // off. An empty text looks for a blank, which is no unit, and fails like an unknown one.
        auto unit = std::ranges::find(units, by.empty() ? ' ' : by.back(), &std::pair<char, double>::first);
        if (by.starts_with('+')) by.remove_prefix(1);
        if (unit == std::end(units) || !parseNumber(by.substr(0, by.size() - 1), amount))
            fail("clock takes times like +1d or +30m");
        moveWallClock(amount * unit->second);
        // Stored at once, since a restart may follow before any frame does.
        baton.wallTicks = utcNow().ticks;
    }

    // Taps, drags and walks about like somebody who has never seen the game, with up to three fingers and keys at once.
    void playRandomly(double seconds) {
        // Drawn from a generator of its own, so the game's use of chance doesn't change what is
        // touched. Each "random" step begins anew from the seed in the baton.
        Random random(baton.seed);
        double end = baton.playedSeconds + seconds;
        while (baton.playedSeconds < end) {
            vec2 screen = Interface::screenSize();
            std::vector<Target> targets = allTouchable();
            int choice = random.range(0, 10);
            // Only choices below 9 end in finish(), which takes the flag; a mere wait would leave
            // it set. With two already busy a third is waited for, so there are never more than
            // three.
            meanwhile = choice < 9 && hands.busy() < 2 && random.range(0, 3) == 0;
            // With nothing to touch these choices fall through to the next branch and touch
            // anywhere.
            if (choice < 6 && !targets.empty())
                press(random.pick(targets).pixel, vec2(0), random.range(0.0f, 0.1f));
            else if (choice < 8)
                press(vec2(random.range(0.0f, 1.0f), random.range(0.0f, 1.0f)) * screen, random.inDisc() * 300.0f, 0.2);
            else if (choice < 9) {
                static constexpr std::array keys{Key::W, Key::A, Key::S, Key::D, Key::Space, Key::Escape};
                Key key = random.pick(keys);
                finish(hands.press(key, framesOf(random.range(0.1f, 1.0f))));
            } else
                frames(random.range(0.0f, 0.5f));
            checkErrors();
        }
        while (hands.busy()) frame();
    }

    const std::vector<PlayStep>& steps;
    // Lies in memory shared with the parent process, which reads it when this one has ended.
    Baton& baton;
    std::vector<std::string> allowed;
    Hands hands;
    EyeCritic critic;
    struct Film {
        std::string name;
        double every = 0, since = 0; // seconds; 0: none is taken
        int taken = 0;               // pictures
    } film;
    bool meanwhile = false; // the next steps don't wait for this one
};

// Word 0 is the verb, and its parameters count from 1. Those with a default may be left out: "drag
// Crate 40 0" takes 0.3 seconds.
const std::map<std::string, Performer::Verb> Performer::verbs = {
    // time
    {"wait", [](Performer& p, const Words& w) { p.frames(p.number(w, 1)); }},
    {"until", [](Performer& p, const Words& w) { p.until(behind(w)); }},
    {"clock", [](Performer& p, const Words& w) { p.moveClock(p.text(w, 1)); }},
    // fingers and keys
    {"tap", [](Performer& p, const Words& w) { p.press(p.touchable(w).pixel, vec2(0), 0); }},
    {"hold", [](Performer& p, const Words& w) { p.press(p.touchable(w).pixel, vec2(0), p.number(w, 2)); }},
    {"drag",
     [](Performer& p, const Words& w) {
         p.press(p.touchable(w).pixel, vec2(p.number(w, 2), p.number(w, 3)), p.number(w, 4, 0.3));
     }},
    {"stick", [](Performer& p, const Words& w) { p.stick(vec2(p.number(w, 1), p.number(w, 2)), p.number(w, 3)); }},
    {"walk", [](Performer& p, const Words& w) { p.walkTo({p.text(w, 1), w[1].quoted}, p.number(w, 2, 10)); }},
    {"follow", [](Performer& p, const Words& w) { p.walk(Walker::ledTo, p.number(w, 1)); }},
    {"key", [](Performer& p, const Words& w) { p.press(p.text(w, 1), p.number(w, 2, 0)); }},
    {"type", [](Performer& p, const Words& w) { Input::feedText(p.text(w, 1)), p.frame(); }},
    {"random", [](Performer& p, const Words& w) { p.playRandomly(p.number(w, 1)); }},
    {"meanwhile", [](Performer& p, const Words& w) { p.beginMeanwhile(behind(w)); }},
    {"try", [](Performer& p, const Words& w) { p.attempt(behind(w)); }},
    // questions and pictures
    {"expect", [](Performer& p, const Words& w) { p.expect(behind(w)); }},
    {"print", [](Performer& p, const Words& w) { p.print(behind(w)); }},
    {"allow", [](Performer& p, const Words& w) { p.allowed.push_back(p.text(w, 1)); }},
    {"watch", [](Performer& p, const Words& w) { playRecord().hero.left = p.baton.draws ? p.number(w, 1) : 0; }},
    {"critic",
     [](Performer& p, const Words& w) {
         // With a number the critic begins to watch, or gets 0 when no pictures are wanted;
         // without one its sum is printed.
         if (w.size() > 1)
             p.critic.watch(p.baton.draws ? p.number(w, 1) : 0);
         else
             std::printf("%s", p.critic.sum().c_str());
     }},
    {"picture", [](Performer& p, const Words& w) { p.picture(p.text(w, 1)); }},
    {"film", [](Performer& p, const Words& w) { p.film = {.name = p.text(w, 1), .every = p.number(w, 2)}; }},
    {"ahead", [](Performer& p, const Words& w) { p.writeAhead(p.text(w, 1)); }},
    // the game and all round it
    {"scene", [](Performer& p, const Words& w) { p.open(p.text(w, 1)); }},
    {"given", [](Performer& p, const Words& w) { p.give(p.text(w, 1), p.text(w, 2)); }},
    {"seed", [](Performer& p, const Words& w) { gameRandom = Random(p.baton.seed = uint64_t(p.number(w, 1))); }},
    {"app", [](Performer& p, const Words& w) { p.application(p.text(w, 1)); }},
    {"ads", [](Performer& p, const Words& w) { p.ads(p.text(w, 1)); }},
    {"online", [](Performer& p, const Words& w) { services().connectivity.online = p.text(w, 1) == "yes"; }},
    {"size", [](Performer& p, const Words& w) { p.resize({p.number(w, 1), p.number(w, 2)}); }},
    {"insets",
     [](Performer& p, const Words& w) {
         Interface::setSafeInsets({p.number(w, 1), p.number(w, 2), p.number(w, 3), p.number(w, 4)});
         p.frame();
     }},
    {"graphics", [](Performer& p, const Words& w) { p.loseGraphics(p.text(w, 1)); }},
};
} // namespace

void perform(const std::vector<PlayStep>& steps, Baton& baton) { Performer(steps, baton).run(); }

// Keeps every line for the record, but only errors for the check. It doesn't throw, as that would
// tear through whatever code was just logging; checkErrors does so later.
void hearLog(LogLevel level, std::string_view line) {
    std::lock_guard guard(logLock);
    playRecord().lines.emplace_back(line);
    if (level != LogLevel::Error) return;
    playRecord().errors++;
    newErrors.emplace_back(line);
}
