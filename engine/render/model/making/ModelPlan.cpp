/*
 * Reads a model's text line by line into joints, shapes and colours, and notes in `errors` what it
 * can't understand. One Reader takes the common colours and a fresh one the model, both into the
 * same plan. Each line's first word picks its handler from a table, and later lines change what
 * earlier ones left. Shapes name joints and colours by number, so those two lists only grow while
 * reading. A plain `use` writes into the same plan; a placed one fills a plan of its own, which is
 * then flattened into this one.
 */
#include "engine/render/model/making/ModelPlan.h"

#include <algorithm>
#include <map>

#include "engine/base/Format.h"
#include "engine/render/model/making/ShapeLine.h"
#include "engine/render/model/making/WordLine.h"

namespace {
constexpr size_t maxShapes = 2000, maxJoints = 250, maxColors = 250;
constexpr int maxDepth = 8; // of models that use models

// Works through one file. `tag` and `current` belong to that file alone, while the plan may be
// shared with the file that uses it.
class Reader {
public:
    Reader(const ModelSource& source, ModelPlan& plan, int depth = 0) : source(source), plan(plan), depth(depth) {}

    // False only when the source has no such text; lines with mistakes are reported in the plan
    // and still give true.
    bool read(const std::string& name) {
        std::string text;
        if (!source(name, text)) return false;
        WordLine::each(name, text, plan.errors, [&](WordLine& line) { readLine(line); });
        return true;
    }

private:
    using LineWord = void (*)(Reader&, WordLine&);
    static const std::map<std::string, LineWord> lineWords;

    void readLine(WordLine& line) {
        std::string form = line.whole(), word = line.word();
        auto known = lineWords.find(word);
        if (known == lineWords.end()) return line.unknown(word, wordsOf(lineWords));
        // Colours are no part of the form, and a plain "use" leaves the lines of the other file in its place.
        if (word != "color" && !(word == "use" && line.left() == 1)) (plan.form += form) += '\n';
        known->second(*this, line);
    }

    // ---- colours ----
    void readColor(WordLine& line) {
        std::string name = line.word();
        ColorPair pair;
        int values = 0;
        while (!line.isDone()) {
            std::string word = line.word();
            // Known names go before values, and a named colour lends its top: "color paw fur"
            // makes both ends of paw the top of fur.
            const ColorPair* named = plan.color(word);
            Color value = named ? named->top : Color();
            if (word == "fixed")
                pair.fixed = true;
            else if (values < 2 && (named || Color::parse(word, value))) {
                // The first value sets both ends, a second one only the top. A third falls through
                // to the error, and the whole line is dropped.
                if (!values++) pair.foot = value;
                pair.top = value;
            } else
                return line.error(format("\"{}\" is no colour", word));
        }
        if (!values) return line.error("a colour needs a name and one or two values, as in: color fur #F583BD #FFB0D8");
        setColor(name, pair);
    }
    // Giving a known name again changes its pair in place. The number stays, so shapes read
    // earlier take the new colour too.
    int setColor(const std::string& name, const ColorPair& pair) {
        size_t i = 0;
        while (i < plan.colors.size() && plan.colors[i].name != name) i++;
        if (i == plan.colors.size()) {
            // When the list is full, a new colour is not added and colour 0 stands in for it.
            if (i == maxColors) return 0;
            plan.colors.push_back({name, pair});
        }
        plan.colors[i].pair = pair;
        return int(i);
    }
    // The number of a colour, or -1; a value written into a shape's line becomes a colour of that name.
    int colorNumber(const std::string& word) {
        for (size_t i = 0; i < plan.colors.size(); i++)
            if (plan.colors[i].name == word) return int(i);
        Color value;
        return Color::parse(word, value) ? setColor(word, {value, value}) : -1;
    }
    // An unknown name is reported together with the known ones for a hint, and the shape goes on
    // with colour 0.
    int takeColor(WordLine& line) {
        std::string word = line.word();
        int color = colorNumber(word);
        if (color >= 0) return color;
        std::vector<std::string> names;
        for (const ModelPlan::NamedColor& known : plan.colors) names.push_back(known.name);
        line.unknown(word, names);
        return 0;
    }

    // ---- joints ----
    void readJoint(WordLine& line) {
        std::string name = line.word(), parent;
        if (name.empty()) return line.error("a joint needs a name");
        vec3 at(0), turn(0);
        // `placed` remembers whether a place was given, so that naming a joint again without one
        // leaves it where it is.
        bool pair = false, placed = false;
        while (!line.isDone()) {
            std::string word = line.word();
            if (word == "in")
                parent = line.word();
            else if (word == "at")
                at = line.vector(), placed = true;
            else if (word == "rot")
                turn = line.vector(), placed = true;
            else if (word == "mirror")
                pair = true;
            else
                line.unknown(word, std::vector<std::string>{"in", "at", "rot", "mirror"});
        }
        // A tag lasts only up to the next joint line, whether that joint is new or not.
        tag.clear();
        current = find(name);
        if (current.empty()) {
            // Without `in`, the very first joint has no parent and later ones hang from joint 0.
            std::vector<int> parents{plan.joints.empty() ? -1 : 0};
            if (!parent.empty()) parents = findParent(line, parent);
            // A child of a mirrored joint is mirrored without saying so: "joint foot in leg" makes
            // footL in legL and footR in legR.
            pair |= parents.size() > 1;
            // Leaves room for a pair. When refused, `current` stays empty, and needJoint sends the
            // shapes that follow to joint 0.
            if (plan.joints.size() + 2 > maxJoints)
                line.error("too many joints");
            else
                for (int side = 0; side < (pair ? 2 : 1); side++) {
                    current.push_back(int(plan.joints.size()));
                    // The left one comes first; find returns them in the same order, and the
                    // mirroring below counts on it.
                    plan.joints.push_back(
                        {pair ? name + (side ? "R" : "L") : name, side ? parents.back() : parents.front()});
                }
            placed = true;
        }
        // Naming a joint again goes on with it, perhaps at another place.
        for (size_t side = 0; placed && side < current.size(); side++) {
            // For the right one x changes sign, and so do the turns about y and z, while the turn
            // about x stays: .12 0 .1 becomes -.12 0 .1. A joint named as legR is a single one and
            // takes the numbers as written.
            ModelJoint& joint = plan.joints[size_t(current[side])];
            joint.position = side ? at * vec3(-1, 1, 1) : at;
            joint.rotation = fromEuler(side ? turn * vec3(1, -1, -1) : turn);
        }
    }
    // One joint, or the two that a mirrored one became; none when there is no such joint.
    std::vector<int> find(const std::string& joint) const {
        // The exact name wins; otherwise "leg" stands for legL and legR, if both are there.
        if (int one = plan.joint(joint); one >= 0) return {one};
        int left = plan.joint(joint + "L"), right = plan.joint(joint + "R");
        return left >= 0 && right >= 0 ? std::vector<int>{left, right} : std::vector<int>{};
    }
    // Always gives at least one valid number: an unknown parent is reported and replaced by joint
    // 0, which is made if need be.
    std::vector<int> findParent(WordLine& line, const std::string& parent) {
        std::vector<int> found = find(parent);
        if (!found.empty()) return found;
        std::vector<std::string> names;
        for (const ModelJoint& known : plan.joints) names.push_back(known.name);
        line.unknown(parent, names);
        if (plan.joints.empty()) plan.joints.push_back({"root"});
        return {0};
    }
    // Must run before shapes are added, so that `current` has a joint in it; shapes ahead of any
    // joint line go to joint 0.
    void needJoint() {
        if (plan.joints.empty()) plan.joints.push_back({"root"});
        if (current.empty()) current = {0};
    }

    // ---- other models ----
    void readUse(WordLine& line) {
        std::string other = line.word();
        // Circles are noticed by depth alone: the model itself is at 0, and a file at depth 8 may
        // not use another.
        if (depth >= maxDepth) return line.error("models use each other in a circle");
        if (line.isDone()) {
            // The nested Reader starts without tag or joint and leaves those here as they were, so
            // shapes after this line go on at the same joint as before.
            if (!Reader(source, plan, depth + 1).read(other)) line.error(format("there is no model \"{}\"", other));
            return;
        }
        Placement placement;
        while (!line.isDone()) {
            std::string word = line.word();
            if (word == "at")
                placement.at = line.vector();
            else if (word == "rot")
                placement.turn = glm::mat3_cast(fromEuler(line.vector()));
            else if (word == "scale")
                placement.scale = line.number(1, ShapeLine::tiny, ShapeLine::huge);
            else
                line.unknown(word, std::vector<std::string>{"at", "rot", "scale"});
        }
        ModelPlan part;
        // The other model may name the colours known here, but works on a copy, so its changes
        // don't reach this plan by themselves.
        part.colors = plan.colors;
        if (!Reader(source, part, depth + 1).read(other)) return line.error(format("there is no model \"{}\"", other));
        // The line itself is in the form already; the other file's lines must follow, or a change
        // in them would leave the form equal.
        plan.form += part.form;
        plan.errors.insert(plan.errors.end(), part.errors.begin(), part.errors.end());
        place(line, part, placement, other);
    }
    // Adds a whole model like one shape: its joints don't move any more.
    void place(WordLine& line, const ModelPlan& part, const Placement& placement, const std::string& name) {
        needJoint();
        // Entry i is the number here of the other plan's colour i. If the model cat repaints fur,
        // its shapes get "cat.fur" and the fur here stays as it was; a colour unknown here keeps
        // its plain name.
        std::vector<int> colors; // those that the other model changed get a name of their own
        for (const ModelPlan::NamedColor& color : part.colors) {
            const ColorPair* mine = plan.color(color.name);
            bool same = mine && mine->foot == color.pair.foot && mine->top == color.pair.top;
            colors.push_back(same ? colorNumber(color.name)
                                  : setColor(mine ? name + "." + color.name : color.name, color.pair));
        }
        std::vector<Placement> rest = part.restPlacements();
        for (ModelShape shape : part.shapes) {
            // Read from right to left: from the shape to its old joint, on to the other model, and
            // from there to the joint here.
            shape.place = placement * rest[size_t(shape.joint)] * shape.place;
            shape.footColor = colors[size_t(shape.footColor)], shape.topColor = colors[size_t(shape.topColor)];
            // The tags of the other file are replaced, so a later `drop` takes the whole model by
            // the tag that holds here.
            shape.tag = tag;
            shape.joint = current[0];
            addShape(line, shape);
        }
    }

    // A word can mean a tag, a joint or both. Only shapes go: the joint stays, as others may hang
    // from it and numbers must not shift, and shapes of its child joints stay too. The name of a
    // mirrored joint empties both sides.
    void drop(WordLine& line) {
        while (!line.isDone()) {
            std::string word = line.word();
            std::vector<int> joints = find(word);
            size_t dropped = std::erase_if(plan.shapes, [&](const ModelShape& shape) {
                return shape.tag == word || std::find(joints.begin(), joints.end(), shape.joint) != joints.end();
            });
            if (!dropped) line.error(format("nothing here is called \"{}\"", word));
        }
    }

    // Everything so far gets larger or smaller.
    void scale(float factor) {
        // Joint positions count from the parent, so each is scaled just once and the whole grows
        // evenly. Lines that follow are not affected.
        for (ModelJoint& joint : plan.joints) joint.position *= factor;
        for (ModelShape& shape : plan.shapes) {
            // `lift` and `fuse` are lengths as well and would no longer suit the shape if left
            // alone.
            shape.place.at *= factor, shape.place.scale *= factor;
            shape.lift *= factor, shape.fuse *= factor;
        }
    }

    // ---- shapes ----
    void readShape(WordLine& line, ModelShape::Kind kind) { addShapes(line, wordsFor(line, kind)); }
    // Pillars are no kind of their own: their radius and height become the points of a lathe or a
    // tube.
    void readPillar(WordLine& line, ModelShape::Kind kind, bool pointed) {
        addShapes(line, wordsFor(line, kind).pillar(pointed));
    }
    ShapeLine wordsFor(WordLine& line, ModelShape::Kind kind) {
        ShapeLine said;
        // Has to be set before read, which may meet colours in the line; only the Reader knows the
        // plan they are numbered in.
        said.takeColor = [this](WordLine& from) { return takeColor(from); };
        said.shape.kind = kind;
        said.read(line);
        return said;
    }
    void addShapes(WordLine& line, ShapeLine said) {
        if (!said.hasPoints(line)) return;
        // White by default, and never an empty list, since the copies below divide by its size.
        if (said.colors.empty()) said.colors.push_back({colorNumber("#FFFFFF"), colorNumber("#FFFFFF")});
        needJoint();
        ModelShape& shape = said.shape;
        shape.tag = tag;

        // `first` puts the shape in its joint, `moved` carries it on from copy to copy. With
        // "repeat 4 step 0 .1 0 turn 0 90 0" the copies stand at 0, 90, 180 and 270 degrees round
        // the joint's y axis, each .1 higher.
        const Placement first{glm::mat3_cast(fromEuler(said.turn)), said.at, shape.place.scale};
        const Placement turn{glm::mat3_cast(fromEuler(said.stepTurn))};
        Placement moved;
        for (int copy = 0; copy < said.copies; copy++) {
            // With two pairs, copies 0 and 2 take the first and copies 1 and 3 the second.
            const ShapeLine::Colors& colors = said.colors[size_t(copy) % said.colors.size()];
            shape.footColor = colors.foot, shape.topColor = colors.top;
            for (int side = 0; side < (said.bothSides ? 2 : 1); side++) {
                for (size_t twin = 0; twin < current.size(); twin++) { // of a mirrored joint
                    shape.joint = current[twin];
                    shape.place = moved * first;
                    // Mirrored for the other side or for the right twin, but not for both, as two
                    // flips cancel out. A mirrored shape on a mirrored joint makes four: as
                    // written and flipped on the left, flipped and as written on the right. The
                    // steps are flipped along with the place.
                    if ((side + twin) % 2) shape.place = mirrored(shape.place);
                    addShape(line, shape);
                }
            }
            moved = turn * moved; // round the joint, then on
            moved.at += said.step;
        }
    }
    // Every shape comes through here, those of other models too, so the limit holds for the whole
    // plan.
    void addShape(WordLine& line, const ModelShape& shape) {
        if (plan.shapes.size() < maxShapes)
            plan.shapes.push_back(shape);
        else
            line.error("too many shapes");
    }

    const ModelSource& source;
    ModelPlan& plan;
    int depth;
    std::string tag;
    std::vector<int> current; // the joint that shapes go to; two when it is mirrored
};

using Kind = ModelShape::Kind;

// As the definition of a member, this lets the lambdas call the Reader's private methods.
const std::map<std::string, Reader::LineWord> Reader::lineWords = {
    {"color", [](Reader& r, WordLine& line) { r.readColor(line); }},
    {"joint", [](Reader& r, WordLine& line) { r.readJoint(line); }},
    {"use", [](Reader& r, WordLine& line) { r.readUse(line); }},
    {"tag", [](Reader& r, WordLine& line) { r.tag = line.word(); }},
    {"drop", [](Reader& r, WordLine& line) { r.drop(line); }},
    {"scale", [](Reader& r, WordLine& line) { r.scale(line.number(1, 0.01f, 100)); }},
    {"detail", [](Reader& r, WordLine& line) { r.plan.detail = line.number(1, 0.1f, 4); }},
    {"clips", [](Reader& r, WordLine& line) { r.plan.clips = line.word(); }},
    {"ball", [](Reader& r, WordLine& line) { r.readShape(line, Kind::Ball); }},
    {"box", [](Reader& r, WordLine& line) { r.readShape(line, Kind::Box); }},
    {"lathe", [](Reader& r, WordLine& line) { r.readShape(line, Kind::Lathe); }},
    {"tube", [](Reader& r, WordLine& line) { r.readShape(line, Kind::Tube); }},
    {"ring", [](Reader& r, WordLine& line) { r.readShape(line, Kind::Ring); }},
    {"star", [](Reader& r, WordLine& line) { r.readShape(line, Kind::Star); }},
    {"heart", [](Reader& r, WordLine& line) { r.readShape(line, Kind::Heart); }},
    {"cyl", [](Reader& r, WordLine& line) { r.readPillar(line, Kind::Lathe, false); }},
    {"cone", [](Reader& r, WordLine& line) { r.readPillar(line, Kind::Lathe, true); }},
    {"capsule", [](Reader& r, WordLine& line) { r.readPillar(line, Kind::Tube, false); }},
};

} // namespace

int ModelPlan::joint(std::string_view name) const {
    for (size_t i = 0; i < joints.size(); i++)
        if (joints[i].name == name) return int(i);
    return -1;
}

// Points into `colors`, so the result holds only until a colour is added.
const ColorPair* ModelPlan::color(std::string_view name) const {
    for (const NamedColor& color : colors)
        if (color.name == name) return &color.pair;
    return nullptr;
}

// One pass is enough, because a parent always stands before its children. A head .3 above a body
// that is .2 above the root comes out at .5.
std::vector<Placement> ModelPlan::restPlacements() const {
    std::vector<Placement> rest;
    for (const ModelJoint& joint : joints) {
        Placement own{glm::mat3_cast(joint.rotation), joint.position};
        rest.push_back(joint.parent < 0 ? own : rest[size_t(joint.parent)] * own);
    }
    return rest;
}

ModelPlan readModelPlan(const std::string& name, const ModelSource& source) {
    ModelPlan plan;
    // May fail without harm: the model then has only its own colours.
    Reader(source, plan).read("colors"); // those that every model may name
    // The common file must not count towards whether two models have equal forms.
    plan.form.clear();
    if (!Reader(source, plan).read(name)) plan.errors.push_back(format("{}: there is no such model", name));
    // Even a missing or empty model has joint 0, so there is always one to refer to.
    if (plan.joints.empty()) plan.joints.push_back({"root"});
    return plan;
}
