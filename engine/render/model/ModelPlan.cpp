/*
 * Reads model files line by line into a plan of colours, joints and shapes. Each file has its own
 * Reader. A plain `use` lets another Reader write into the same plan, while a placed one fills a
 * plan of its own, whose shapes are then moved into this one. Shape lines go to the current joint,
 * which a `joint` line sets, and mirrored joints get each shape twice. Mistakes are collected with
 * file and line, and reading goes on after them.
 */
#include "engine/render/model/ModelPlan.h"

#include <algorithm>
#include <array>

#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace {
// Joint numbers have to fit the single byte that a mesh vertex has for them.
constexpr size_t maxShapes = 2000, maxJoints = 250, maxColors = 250;
constexpr int maxDepth = 8; // of models that use models

// A word after `mat` and the whole surface that it stands for.
struct NamedSurface {
    const char* name;
    Surface surface;
};
// Gloss, glow, softness, opacity, metal.
const NamedSurface surfaces[] = {
    {"soft", {0.22f, 0, 0.6f}},   {"matte", {0, 0, 0.35f}},           {"leaf", {0.05f, 0, 0.9f}},
    {"shiny", {0.65f, 0, 0.45f}}, {"candy", {0.8f, 0.12f, 0.9f}},     {"metal", {1, 0, 0.15f, 1, true}},
    {"glow", {0, 1, 0.5f}},       {"gum", {0.8f, 0.12f, 0.9f, 0.5f}}, {"glass", {1, 0, 0.3f, 0.16f}},
};

// Shape kinds reach readShape only through this list, so a new kind needs its word here as well.
const std::vector<std::string> lineWords = {"color", "joint", "use",   "tag", "drop",  "detail",
                                            "scale", "clips", "ball",  "box", "lathe", "tube",
                                            "ring",  "star",  "heart", "cyl", "cone",  "capsule"};
// Also tells where a list of colours ends: takeColors stops at these words, so an option missing
// here would be tried as a colour.
const std::vector<std::string> shapeWords = {"size", "at",    "rot",    "scale",  "color",  "mat",   "mirror", "stick",
                                             "over", "fuse",  "repeat", "step",   "turn",   "alt",   "square", "round",
                                             "flat", "pts",   "sides",  "smooth", "facet",  "above", "below",  "inner",
                                             "jag",  "gloss", "glow",   "see",    "detail", "r",     "h"};

// Keeps its place in two steps: `words` is the current line and `next` the word to be read. The
// take functions move `next` only past what they have used.
class Reader {
public:
    // Source and plan are held by reference and must outlive the reader.
    Reader(const ModelSource& source, ModelPlan& plan, int depth) : source(source), plan(plan), depth(depth) {}

    // False only if the source has no such file. Mistakes inside it go to plan.errors instead.
    bool read(const std::string& file) {
        name = file;
        std::string text;
        if (!source(file, text)) return false;
        line = 0;
        for (std::string_view row : split(text, '\n')) {
            line++;
            if (size_t comment = row.find("//"); comment != row.npos) row = row.substr(0, comment);
            words.clear();
            // Word 0 is the keyword, so reading begins after it.
            next = 1;
            for (size_t i = 0; i < row.size();) {
                // Takes the carriage return as a blank, so files with Windows line ends read the
                // same.
                if (row[i] == ' ' || row[i] == '\t' || row[i] == '\r') {
                    i++;
                    continue;
                }
                // Without another blank the search gives npos, and the minimum makes that the end
                // of the row.
                size_t end = std::min(row.find_first_of(" \t\r", i), row.size());
                words.push_back(std::string(row.substr(i, end - i)));
                i = end;
            }
            if (!words.empty()) readLine();
        }
        return true;
    }

private:
    void readLine() {
        const std::string& word = words[0];
        // Returns before the form is written, so models that differ only in their colour lines
        // have the same form.
        if (word == "color") return readColor();
        if (word != "use" || words.size() > 2) { // a plain "use" leaves no trace but the lines of the other file
            // Words are joined by single blanks, so spacing and comments don't change the form
            // either.
            for (const std::string& part : words) (plan.form += part) += ' ';
            plan.form += '\n';
        }
        if (word == "joint")
            readJoint();
        else if (word == "use")
            readUse();
        else if (word == "tag")
            tag = words.size() > 1 ? words[1] : "";
        else if (word == "drop")
            drop();
        else if (word == "detail")
            plan.detail = std::clamp(number(1), 0.1f, 4.0f);
        else if (word == "clips")
            plan.clips = words.size() > 1 ? words[1] : "";
        else if (std::find(lineWords.begin(), lineWords.end(), word) != lineWords.end())
            readShape();
        else
            unknown(word, lineWords);
    }

    // Only notes the mistake. The caller decides with what value it goes on.
    void error(const std::string& text) { plan.errors.push_back(format("{}:{}: {}", name, line, text)); }
    void unknown(const std::string& word, std::span<const std::string> known) {
        std::string near = nearestWord(word, known);
        error(near.empty() ? format("unknown word \"{}\"", word)
                           : format("unknown word \"{}\", did you mean \"{}\"?", word, near));
    }

    // The next word if it is a number.
    bool takeNumber(float& value) {
        // Leaves `value` alone on failure, so callers can set their default beforehand.
        double read;
        if (next >= words.size() || !parseNumber(std::string_view(words[next]), read)) return false;
        // Written as a negation so that NaN is caught, too. Such a number counts as taken, with
        // the value 0.
        if (!(std::abs(read) < 1e5)) {
            error(format("{} is out of range", words[next]));
            read = 0;
        }
        value = float(read);
        next++;
        return true;
    }
    // For a number that must be there. `next - 1` is the keyword just read, so the message can
    // name it.
    float number(float fallback) {
        float value = fallback;
        if (!takeNumber(value)) error(format("\"{}\" needs a number", words[next - 1]));
        return value;
    }
    vec3 vector() {
        vec3 value(0);
        // Remembers the keyword, because `next` moves with each number taken. After `at 1 2` the
        // result is 1 2 0, with an error.
        size_t word = next - 1;
        for (int i = 0; i < 3; i++) {
            if (takeNumber(value[i])) continue;
            error(format("\"{}\" needs three numbers", words[word]));
            break;
        }
        return value;
    }

    void readColor() {
        if (words.size() < 3)
            return error("a colour needs a name and one or two values, as in: color fur #F583BD #FFB0D8");
        ColorPair pair;
        int values = 0;
        for (size_t i = 2; i < words.size(); i++) {
            if (words[i] == "fixed")
                pair.fixed = true;
            else if (Color value; values < 2 && (Color::parse(words[i], value) || known(words[i], value))) {
                (values ? pair.top : pair.foot) = value;
                // Counts the value only after the test, so this copy to the top happens for the
                // first value alone.
                if (!values++) pair.top = value;
            } else
                return error(format("\"{}\" is no colour", words[i]));
        }
        auto old = std::find_if(plan.colors.begin(), plan.colors.end(), [&](auto& c) { return c.name == words[1]; });
        // Replaced in place, because shapes refer to colours by number and those numbers must
        // stay.
        if (old != plan.colors.end())
            old->pair = pair;
        else if (plan.colors.size() < maxColors)
            plan.colors.push_back({words[1], pair});
        else
            error("too many colours");
    }
    // A colour named inside another's line stands for one value, its top.
    bool known(const std::string& word, Color& value) {
        const ColorPair* pair = plan.color(word);
        if (pair) value = pair->top;
        return pair != nullptr;
    }

    // The number of a colour; a value written into a shape's line becomes a colour of that name.
    int colorIndex(const std::string& word) {
        // Names go first, so a value used before finds its own entry again instead of adding
        // another.
        for (size_t i = 0; i < plan.colors.size(); i++)
            if (plan.colors[i].name == word) return int(i);
        Color value;
        // -1 stands for both an unknown word and a full list.
        if (!Color::parse(word, value) || plan.colors.size() >= maxColors) return -1;
        plan.colors.push_back({word, {value, value}});
        return int(plan.colors.size()) - 1;
    }
    // One or two colours.
    bool takeColors(int& foot, int& top) {
        int first = next < words.size() ? colorIndex(words[next]) : -1;
        if (first < 0) {
            std::vector<std::string> names;
            for (const auto& color : plan.colors) names.push_back(color.name);
            if (next < words.size())
                unknown(words[next++], names);
            else
                error("a colour is missing");
            return false;
        }
        next++;
        foot = top = first;
        // The second colour is optional. A word that is neither an option nor a colour stays for
        // the caller to judge.
        if (next < words.size() && std::find(shapeWords.begin(), shapeWords.end(), words[next]) == shapeWords.end()) {
            int second = colorIndex(words[next]);
            if (second >= 0) top = second, next++;
        }
        return true;
    }

    // Makes a joint, or a pair with L and R at the end of the names, and makes it the current one.
    // Parents come before their children in the list, which lets rest placements be worked out in
    // one go.
    void readJoint() {
        if (words.size() < 2) return error("a joint needs a name");
        std::string joint = words[1], parent;
        vec3 at(0), turn(0);
        bool pair = false, placed = false;
        for (next = 2; next < words.size();) {
            const std::string word = words[next++];
            if (word == "in")
                parent = next < words.size() ? words[next++] : "";
            else if (word == "at")
                at = vector(), placed = true;
            else if (word == "rot")
                turn = vector(), placed = true;
            else if (word == "mirror")
                pair = true;
            else
                unknown(word, std::array<std::string, 4>{"in", "at", "rot", "mirror"});
        }
        // A tag holds only until the next joint line.
        tag.clear();
        // Naming a joint again goes on with it.
        if (plan.joint(joint) >= 0 || plan.joint(joint + "L") >= 0) {
            // For a pair both sides become current, the left one first.
            current = find(joint);
            // Without `at` or `rot` the joint keeps its place, so a line can return to it just to
            // add shapes.
            if (placed)
                for (size_t side = 0; side < current.size(); side++)
                    place(plan.joints[current[side]], at, turn, side > 0);
            return;
        }
        // Without a parent the joint hangs on the first one. The very first joint gets -1.
        std::vector<int> parents = parent.empty() ? std::vector<int>{plan.joints.empty() ? -1 : 0} : find(parent);
        if (parents.empty()) {
            std::vector<std::string> names;
            for (const ModelJoint& known : plan.joints) names.push_back(known.name);
            unknown(parent, names);
            parents = {0};
        }
        // Children of a pair become a pair: `joint foot in leg` makes footL under legL and footR
        // under legR.
        pair |= parents.size() > 1;
        // Asks for room for two, as a pair adds both at once.
        if (plan.joints.size() + 2 > maxJoints) return error("too many joints");
        current.clear();
        for (int side = 0; side < (pair ? 2 : 1); side++) {
            ModelJoint added;
            added.name = pair ? joint + (side ? "R" : "L") : joint;
            // With one parent both sides hang on it, with two each side takes its own.
            added.parent = parents[std::min(size_t(side), parents.size() - 1)];
            place(added, at, turn, side > 0);
            current.push_back(int(plan.joints.size()));
            plan.joints.push_back(added);
        }
    }
    // The other side has x negated, along with its turns about y and z, which is what a mirror at
    // the middle plane does.
    static void place(ModelJoint& joint, vec3 at, vec3 turn, bool otherSide) {
        joint.position = otherSide ? at * vec3(-1, 1, 1) : at;
        joint.rotation = fromEuler(otherSide ? turn * vec3(1, -1, -1) : turn);
    }
    // One joint for an exact name, left and right for the name of a pair, and an empty list
    // otherwise.
    std::vector<int> find(const std::string& joint) const {
        if (int one = plan.joint(joint); one >= 0) return {one};
        int left = plan.joint(joint + "L"), right = plan.joint(joint + "R");
        return left >= 0 && right >= 0 ? std::vector<int>{left, right} : std::vector<int>{};
    }
    // Shapes written before any joint need something to hang on: a root is made if there is none,
    // and the first joint becomes current.
    void needJoint() {
        if (plan.joints.empty()) plan.joints.push_back({"root"});
        if (current.empty()) current = {0};
    }

    // Two ways to take in another model: the bare name continues this plan with its joints and
    // colours, and a name with a placement melts it down to loose shapes on the current joint.
    void readUse() {
        if (words.size() < 2) return error("use what?");
        // Each reader within another counts one deeper, so models that use each other end here
        // instead of running on.
        if (depth >= maxDepth) return error("models use each other in a circle");
        std::string other = words[1];
        if (words.size() == 2) {
            // The inner reader has its own tag and current joint, so this file goes on where it
            // was.
            if (!Reader(source, plan, depth + 1).read(other)) error(format("there is no model \"{}\"", other));
            return;
        }
        // Placed like one shape: its joints don't move any more.
        Placement placement;
        vec3 turn(0);
        for (next = 2; next < words.size();) {
            const std::string word = words[next++];
            if (word == "at")
                placement.at = vector();
            else if (word == "rot")
                turn = vector();
            else if (word == "scale")
                placement.scale = std::clamp(number(1), 0.001f, 1000.0f);
            else
                unknown(word, std::array<std::string, 3>{"at", "rot", "scale"});
        }
        placement.turn = glm::mat3_cast(fromEuler(turn));
        ModelPlan part;
        // Starts from the colours known here, so the other model may name them.
        part.colors = plan.colors;
        if (!Reader(source, part, depth + 1).read(other)) return error(format("there is no model \"{}\"", other));
        // Before the shapes are moved in, as they go to current[0].
        needJoint();
        std::vector<Placement> rest;
        for (const ModelJoint& joint : part.joints) {
            Placement own{glm::mat3_cast(joint.rotation), joint.position};
            // Each joint's placement builds on its parent's, which is already in the list because
            // parents stand first.
            rest.push_back(joint.parent < 0 ? own : rest[joint.parent] * own);
        }
        // Colours that the other model changed get a name of their own.
        std::vector<int> colors;
        for (const ModelPlan::NamedColor& color : part.colors) {
            const ColorPair* mine = plan.color(color.name);
            // Compares values, not just names, because the other model may have given a colour of
            // the same name another value.
            bool same = mine && mine->foot == color.pair.foot && mine->top == color.pair.top;
            // A model `hat` with its own `fur` brings it in as `hat.fur`. A colour that is new
            // here keeps its plain name.
            std::string name = same || !mine ? color.name : other + "." + color.name;
            int index = same ? colorIndex(name) : -1;
            // Finds the renamed colour if the same model was used before, so repeated uses don't
            // fill the list.
            for (size_t i = 0; i < plan.colors.size() && index < 0; i++)
                if (plan.colors[i].name == name) index = int(i);
            if (index < 0 && plan.colors.size() < maxColors) {
                index = int(plan.colors.size());
                plan.colors.push_back({name, color.pair});
            }
            // With a full list the first colour steps in, so the numbers below stay within range.
            colors.push_back(std::max(index, 0));
        }
        for (ModelShape shape : part.shapes) {
            // From the shape's place on its joint, through that joint's rest pose, to the place
            // given on the `use` line.
            shape.place = placement * rest[shape.joint] * shape.place;
            // The numbers counted in the other plan's list and are translated into this one's.
            shape.footColor = colors[shape.footColor], shape.topColor = colors[shape.topColor];
            // Takes this file's tag in place of its own, so `drop` can remove the whole piece at
            // once.
            shape.tag = tag;
            shape.joint = current[0];
            addShape(shape);
        }
        // The placed line itself is in the form already. With the other file's lines behind it, a
        // change there changes this form as well.
        plan.form += part.form;
        plan.errors.insert(plan.errors.end(), part.errors.begin(), part.errors.end());
    }

    // Removes shapes by tag or by joint. The joints themselves stay, so children and later shapes
    // can still hang on them.
    void drop() {
        for (size_t i = 1; i < words.size(); i++) {
            std::vector<int> joints = find(words[i]);
            size_t before = plan.shapes.size();
            std::erase_if(plan.shapes, [&](const ModelShape& shape) {
                // The name of a pair finds both sides, so one word clears left and right.
                return shape.tag == words[i] || std::find(joints.begin(), joints.end(), shape.joint) != joints.end();
            });
            if (before == plan.shapes.size()) error(format("nothing here is called \"{}\"", words[i]));
        }
    }

    // Everything so far gets larger or smaller.
    void scale(float factor) {
        for (ModelJoint& joint : plan.joints) joint.position *= factor;
        for (ModelShape& shape : plan.shapes) {
            shape.place.at *= factor, shape.place.scale *= factor;
            shape.lift *= factor, shape.fuse *= factor;
        }
    }

    void addShape(const ModelShape& shape) {
        if (plan.shapes.size() < maxShapes)
            plan.shapes.push_back(shape);
        else if (plan.shapes.size() == maxShapes)
            error("too many shapes");
    }

    void readShape() {
        using Kind = ModelShape::Kind;
        // Must come before the copies are made, since these go over `current`.
        needJoint();
        // Gathers all options first and makes the copies at the end, so most options may stand in
        // any order.
        ModelShape shape;
        shape.tag = tag;
        const std::string kind = words[0];
        // These three are only short ways to write other kinds: cyl and cone become a lathe and
        // capsule a tube, with points worked out from `r` and `h`.
        bool pillar = kind == "cyl" || kind == "cone" || kind == "capsule";
        shape.kind = kind == "ball"              ? Kind::Ball
                     : kind == "box"             ? Kind::Box
                     : kind == "lathe"           ? Kind::Lathe
                     : kind == "ring"            ? Kind::Ring
                     : kind == "star"            ? Kind::Star
                     : kind == "heart"           ? Kind::Heart
                     : kind == "tube" || !pillar ? Kind::Tube
                     : kind == "capsule"         ? Kind::Tube
                                                 : Kind::Lathe;
        vec3 at(0), turn(0), step(0), stepTurn(0);
        int count = 1;
        // A second radius below 0 means that none was given.
        float radius = 0.1f, radius2 = -1, height = 0.2f;
        bool mirror = false;
        std::vector<std::pair<int, int>> colors;
        for (next = 1; next < words.size();) {
            const std::string word = words[next++];
            if (word == "size")
                shape.size = vector();
            else if (word == "at")
                at = vector();
            else if (word == "rot")
                turn = vector();
            else if (word == "scale")
                shape.place.scale = std::clamp(number(1), 0.001f, 1000.0f);
            else if (word == "r") {
                radius = number(radius);
                // Optional: `r .1 .05` narrows from bottom to top, `r .1` leaves the choice to the
                // kind.
                takeNumber(radius2);
            } else if (word == "h")
                height = number(height);
            else if (word == "color" || word == "alt") {
                // `color` starts the list afresh, while `alt` adds to it.
                if (word == "color") colors.clear();
                do {
                    int foot = 0, top = 0;
                    if (!takeColors(foot, top)) break;
                    // takeColors reads in pairs, but here each colour is for a copy of its own.
                    // `alt red blue green` gives three entries, and the fourth copy is red again.
                    if (word == "alt" && foot != top) colors.push_back({foot, foot}), foot = top; // one colour a copy
                    colors.push_back({foot, top});
                } while (word == "alt" && next < words.size() &&
                         std::find(shapeWords.begin(), shapeWords.end(), words[next]) == shapeWords.end());
            } else if (word == "mat")
                readSurface(shape.surface);
            else if (word == "mirror")
                mirror = true;
            else if (word == "stick" || word == "over")
                shape.stick = true, shape.over = word == "over", takeNumber(shape.lift);
            else if (word == "fuse")
                shape.fuse = std::clamp(number(0.05f), 0.0f, 10.0f);
            else if (word == "repeat")
                count = std::clamp(int(number(1)), 1, 200);
            else if (word == "step")
                step = vector();
            else if (word == "turn")
                stepTurn = vector();
            else if (word == "square")
                shape.square = std::clamp(number(2), 0.5f, 20.0f);
            else if (word == "round")
                shape.round = std::max(0.0f, number(0.03f));
            else if (word == "flat")
                shape.flat = std::clamp(number(1), 0.02f, 20.0f);
            else if (word == "sides")
                shape.sides = std::clamp(int(number(0)), 0, 48);
            else if (word == "inner")
                shape.inner = std::clamp(number(0.5f), 0.05f, 1.0f);
            else if (word == "jag")
                shape.jag = std::max(0.0f, number(0.05f));
            else if (word == "smooth")
                shape.smooth = true;
            else if (word == "facet")
                shape.facet = true;
            else if (word == "detail")
                shape.detail = std::clamp(number(1), 0.05f, 8.0f);
            else if (word == "gloss")
                shape.surface.gloss = clamp01(number(0));
            else if (word == "glow")
                shape.surface.glow = clamp01(number(0));
            else if (word == "see")
                shape.surface.opacity = clamp01(number(1));
            else if (word == "above" || word == "below") {
                // One word for each side of the cut, then its height and, if another number
                // follows, its tilt.
                shape.keep = word == "above" ? ModelShape::Keep::Above : ModelShape::Keep::Below;
                shape.cutHeight = number(0);
                takeNumber(shape.cutTilt);
            } else if (word == "pts") {
                // Takes numbers until another word comes, at most 800, which is 200 points of a
                // tube.
                for (float value; shape.points.size() < 800 && takeNumber(value);) shape.points.push_back(value);
            } else
                unknown(word, shapeWords);
        }
        // Negative sizes lose their sign, and the lower limit keeps each side above zero.
        shape.size = glm::clamp(glm::abs(shape.size), vec3(0.001f), vec3(10000));
        if (pillar) {
            // Without a second radius a cone ends in a point, and the others stay as wide as
            // below.
            float top = radius2 >= 0 ? radius2 : kind == "cone" ? 0 : radius;
            if (kind == "capsule")
                shape.points = {0, -height / 2, 0, radius, 0, height / 2, 0, top};
            else
                shape.points = {radius, -height / 2, top, height / 2};
        }
        // Two points at least: four numbers each for a tube, two for a lathe. The other kinds need
        // none.
        size_t needed = shape.kind == Kind::Tube    ? 8
                        : shape.kind == Kind::Lathe ? 4
                                                    : 0,
               each = shape.kind == Kind::Tube ? 4 : 2;
        // An incomplete last point is refused too, so nothing later reads past the end of the
        // list.
        if (shape.points.size() < needed || (needed && shape.points.size() % each))
            return error(format("\"pts\" of a {} needs two or more points of {} numbers", kind, each));
        // White by default. It takes an entry among the plan's colours like any value written into
        // a line.
        if (colors.empty()) colors.push_back({colorIndex("#FFFFFF"), colorIndex("#FFFFFF")});

        Placement place{glm::mat3_cast(fromEuler(turn)), at, shape.place.scale};
        // What has been added up for the current copy. It begins without movement, so the first
        // copy stands exactly where the line puts it.
        Placement moved;
        for (int copy = 0; copy < count; copy++) {
            // Goes round the list, so two colours alternate over any number of copies.
            auto [foot, top] = colors[size_t(copy) % colors.size()];
            // colorIndex gives -1 when the list is full, and the first colour then stands in.
            shape.footColor = std::max(foot, 0), shape.topColor = std::max(top, 0);
            for (int side = 0; side < (mirror ? 2 : 1); side++) {
                shape.place = moved * place;
                // Mirrors after the copy was moved, so a whole row appears on the other side,
                // running the opposite way.
                if (side) shape.place = mirrored(shape.place);
                // On a mirrored joint the second twin gets the mirrored shape. With `mirror` as
                // well, each copy becomes four shapes.
                for (size_t twin = 0; twin < current.size(); twin++) {
                    // A copy, so that the twin's joint and mirrored place don't reach the next
                    // round.
                    ModelShape own = shape;
                    own.joint = current[twin];
                    if (twin) own.place = mirrored(own.place);
                    addShape(own);
                }
            }
            // Turns go round the joint, steps then move on.
            moved = Placement{glm::mat3_cast(fromEuler(stepTurn)), vec3(0)} * moved;
            // The step is added unturned, in the joint's axes: with a step of .1 0 0 and no turn
            // the copies stand at 0, .1 and .2.
            moved.at += step;
        }
    }

    void readSurface(Surface& surface) {
        std::string word = next < words.size() ? words[next++] : "";
        std::vector<std::string> names;
        for (const NamedSurface& known : surfaces) {
            if (word == known.name) {
                // Replaces the whole surface, so `gloss`, `glow` and `see` have to follow `mat` on
                // the line to have an effect.
                surface = known.surface;
                return;
            }
            names.push_back(known.name);
        }
        unknown(word, names);
    }

    const ModelSource& source;
    ModelPlan& plan;
    int depth;
    // The file's name for messages, and the tag that new shapes get.
    std::string name, tag;
    int line = 0;
    std::vector<std::string> words;
    size_t next = 1;
    std::vector<int> current; // the joint that shapes go to; two when it is mirrored
};
} // namespace

// Names are compared exactly. The first match counts, and -1 means none.
int ModelPlan::joint(std::string_view name) const {
    for (size_t i = 0; i < joints.size(); i++)
        if (joints[i].name == name) return int(i);
    return -1;
}

// The pointer leads into `colors` and holds only until that list grows.
const ColorPair* ModelPlan::color(std::string_view name) const {
    for (const NamedColor& color : colors)
        if (color.name == name) return &color.pair;
    return nullptr;
}

ModelPlan readModelPlan(const std::string& name, const ModelSource& source) {
    ModelPlan plan;
    // Its result isn't looked at, so a source without such a file is no error.
    Reader(source, plan, 0).read("colors"); // the colours that every model may name
    // Forgets the form of the common colours, so that it describes the model alone.
    plan.form.clear();
    if (!Reader(source, plan, 0).read(name)) plan.errors.push_back(format("{}: there is no such model", name));
    // Even an empty or missing model has a root, so whoever uses the plan finds at least one
    // joint.
    if (plan.joints.empty()) plan.joints.push_back({"root"});
    return plan;
}
