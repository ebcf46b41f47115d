/*
 * Checks values that come from content and turns them into whole numbers, floats, enums, colours,
 * ids, curves and classes. The Kind templates in the header pass their values here, so that the
 * checks exist once for many types. A reader that can't use a value complains to the Reading with
 * that value, which ties the message to its place, and then returns false or null. The named
 * colours are the one table that changes at run time: a name has to be defined before a value that
 * uses it is read.
 */
#include "engine/describe/Kinds.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"

bool readWhole(const Value& v, Reading& reading, int64_t lowest, int64_t highest, int64_t& out) {
    // A float without a fraction counts as whole: 3.0 reads as 3, while 3.5 is refused. NaN equals
    // nothing, itself included, so it is refused here too.
    if (v.kind() != Value::Kind::Whole &&
        !(v.kind() == Value::Kind::Number && v.asNumber() == std::floor(v.asNumber()))) {
        reading.complain(v, "a whole number belongs here");
        return false;
    }
    // Numbers beyond 64 bits have no whole form at all.
    int64_t whole = v.asWhole(lowest);
    // The comparison back as a double catches 1e30, which no int64_t equals, whatever asWhole gave
    // for it.
    if (whole < lowest || whole > highest || (v.kind() == Value::Kind::Number && double(whole) != v.asNumber())) {
        reading.complain(v, format("{} is outside {} to {}", v.asText(), lowest, highest));
        return false;
    }
    out = whole;
    return true;
}

bool readNumber(const Value& v, Reading& reading, double& out) {
    if (v.isNumber())
        out = v.asNumber();
    else
        reading.complain(v, "a number belongs here");
    return v.isNumber();
}

// With a count of 3 the single number 2 gives 2, 2, 2, but a list has to hold exactly three.
bool readNumbers(const Value& v, Reading& reading, float* out, int count) {
    if (v.isNumber()) {
        std::fill(out, out + count, float(v.asNumber()));
        return true;
    }
    bool good = v.isList() && int(v.items().size()) == count;
    // All items are checked before the first write, so a list with one bad entry leaves `out` as
    // it was.
    for (const Value& item : v.items()) good = good && item.isNumber();
    if (!good) {
        reading.complain(v, format("{} numbers in [] belong here", count));
        return false;
    }
    for (int i = 0; i < count; i++) out[i] = float(v.items()[size_t(i)].asNumber());
    return true;
}

Value writeNumbers(const float* numbers, int count) {
    Value list = Value::list();
    list.items().reserve(size_t(count)); // clips write some in each frame
    for (int i = 0; i < count; i++) list.add(numbers[i]);
    return list;
}

bool readEnum(const Value& v, Reading& reading, const EnumInfo& info, int64_t& out) {
    // Names in a list are joined bit by bit: values 1 and 4 give 5, and an empty list gives 0. One
    // unknown name refuses the whole list.
    if (v.isList()) { // flags
        int64_t all = 0;
        for (const Value& item : v.items()) {
            int64_t one;
            if (!readEnum(item, reading, info, one)) return false;
            all |= one;
        }
        out = all;
        return true;
    }
    std::string text = v.asText();
    if (v.isScalar() && info.parse(text, out)) return true;
    std::vector<std::string> names;
    for (auto& member : info.members) names.push_back(member.first);
    reading.complain(v, format("'{}' is no {}", text, info.name) + didYouMean(text, names));
    return false;
}

static std::map<std::string, Color, std::less<>>& namedColors() {
    // Built on the first call, so it is ready even for a colour defined while other files still
    // set up their statics.
    static std::map<std::string, Color, std::less<>> colors;
    return colors;
}
// Defining a name again replaces its colour, but values read before keep the old one, because
// readColor hands out copies.
void defineColor(const std::string& name, Color color) { namedColors()[name] = color; }

bool readColor(const Value& v, Reading& reading, Color& out) {
    if (v.isList() && (v.items().size() == 3 || v.items().size() == 4)) {
        float parts[4] = {0, 0, 0, 1};
        if (!readNumbers(v, reading, parts, int(v.items().size()))) return false;
        out = {parts[0], parts[1], parts[2], parts[3]};
        return true;
    }
    // "ink", "#35206B", or either with an opacity behind it: "white 50%"
    std::string text = v.asText();
    auto words = split(text, ' ');
    Color color;
    auto named = namedColors().find(words[0]);
    // A defined name wins; Color::parse is tried only when the table lacks the word.
    bool good = v.isText() && words.size() <= 2 && (named != namedColors().end() || Color::parse(words[0], color));
    if (good && named != namedColors().end()) color = named->second;
    if (good && words.size() == 2) {
        double percent = 0;
        good = words[1].ends_with('%') && parseNumber(words[1].substr(0, words[1].size() - 1), percent);
        // The opacity multiplies the colour's own: a named colour with alpha 0.8 and "50%" behind
        // it ends at 0.4.
        color.a *= float(percent / 100);
    }
    if (!good) {
        std::vector<std::string> names;
        for (auto& entry : namedColors()) names.push_back(entry.first);
        reading.complain(v, format("'{}' is no colour", text) + didYouMean(words[0], names));
        return false;
    }
    out = color;
    return true;
}

bool expectList(const Value& v, Reading& reading) {
    if (!v.isList()) reading.complain(v, "a list in [] belongs here");
    return v.isList();
}
bool expectMap(const Value& v, Reading& reading) {
    if (!v.isMap()) reading.complain(v, "entries in {} belong here");
    return v.isMap();
}

// `fields` is set only for the form with a map, so the caller has to start it at null to recognise
// a bare name.
const ClassInfo* readClass(const Value& v, Reading& reading, const ClassInfo& base, const Value*& fields) {
    std::string name = v.asText();
    if (v.isMap() && v.entries().size() == 1) {
        name = v.entries()[0].first;
        fields = &v.entries()[0].second;
    }
    const ClassInfo* type = ClassInfo::find(name, v.place, &base);
    // Abstract classes and those without a default constructor have no `create`, so content can't
    // choose them.
    if (type && type->create && (!fields || fields->isMap())) return type;
    reading.complain(v, format("'{}' is no {}", name, base.shortName) + ClassInfo::hint(name, &base));
    return nullptr;
}

bool Kind<Guid>::read(Guid& f, const Value& v, Reading& r) {
    if (v.isScalar() && Guid::parse(v.asText(), f)) return true;
    r.complain(v, format("'{}' is no id", v.asText()));
    return false;
}
Value Kind<Guid>::write(const Guid& f) { return f.text(); }

bool Kind<Curve>::read(Curve& f, const Value& v, Reading& r) {
    if (!expectList(v, r)) return false;
    Curve curve;
    for (const Value& item : v.items()) {
        size_t count = item.items().size();
        // A key of two numbers leaves the rest at zero: [0.5, 1] is time 0.5, value 1 and both
        // slopes 0.
        float parts[4] = {};
        if (count != 2 && count != 4)
            return r.complain(item, "a key is [time, value] or [time, value, slope in, slope out]"), false;
        if (!readNumbers(item, r, parts, int(count))) return false;
        curve.keys.push_back({parts[0], parts[1], parts[2], parts[3]});
    }
    // Content may list keys in any order. The sort isn't stable, so two keys with the same time
    // may change places.
    std::ranges::sort(curve.keys, {}, &CurveKey::time);
    f = std::move(curve);
    return true;
}
Value Kind<Curve>::write(const Curve& f) {
    Value list = Value::list();
    // Reads four floats in a row from `time` on, so CurveKey has to keep time, value, slope in and
    // slope out side by side.
    for (const CurveKey& key : f.keys) list.add(writeNumbers(&key.time, 4));
    return list;
}

const EnumInfo& enumInfo(Ease*) {
    static const EnumInfo info(
        "Ease", "Linear = 1, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, "
                "InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, "
                "InCirc, OutCirc, InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, "
                "InBounce, OutBounce, InOutBounce");
    return info;
}

// Reading too early is a mistake in the code, not in content, so it throws instead of complaining
// to a Reading.
void throwAbsent(std::string_view typeName) {
    throw std::logic_error(format("a saved {} was read before it had a value", typeName));
}
