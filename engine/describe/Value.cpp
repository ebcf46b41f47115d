/*
 * Holds the tree that readers fill and writers walk: one kind per Value, with lookups,
 * conversions, comparison and merging. Conversions don't fail but give the caller's fallback when
 * the kind doesn't fit. Maps keep their entries in the order they were added, and large ones get
 * an index beside them that find() uses.
 */
#include "engine/describe/Value.h"

#include "engine/base/Format.h"

std::string Place::text() const { return file ? format("{}:{}:{}", *file, line, column) : std::string(); }

Value::Value(std::string v) : kind_(Kind::Text), text_(std::move(v)) {}
Value::Value(std::string_view v) : kind_(Kind::Text), text_(v) {}
Value::Value(const char* v) : kind_(Kind::Text), text_(v) {}

Value Value::list() {
    Value v;
    v.kind_ = Kind::List;
    return v;
}
Value Value::map() {
    Value v;
    v.kind_ = Kind::Map;
    return v;
}

Value Value::word(std::string_view text) {
    Value v;
    double number;
    if (text == "null") return v;
    if (text == "true" || text == "false")
        v = Value(text == "true");
    else if (parseNumber(text, v.whole))
        v.kind_ = Kind::Whole;
    else if (parseNumber(text, number))
        v = Value(number);
    else
        v.kind_ = Kind::Text;
    // Set last, because the assignments above replace the whole Value. A number keeps its spelling
    // this way, and asText() gives 1.50 back as 1.50.
    v.text_ = text;
    return v;
}

bool Value::asBool(bool otherwise) const {
    if (kind_ == Kind::Bool || kind_ == Kind::Whole) return whole != 0;
    return otherwise;
}
int64_t Value::asWhole(int64_t otherwise) const {
    if (kind_ == Kind::Whole) return whole;
    // The bounds lie just inside the range of 64 bits, as converting a larger number is undefined.
    // NaN fails both comparisons. Fractions are cut off: -2.7 gives -2.
    if (kind_ == Kind::Number && number > -9.2e18 && number < 9.2e18) return int64_t(number);
    return otherwise;
}
double Value::asNumber(double otherwise) const {
    return kind_ == Kind::Number ? number : kind_ == Kind::Whole ? double(whole) : otherwise;
}
std::string Value::asText() const {
    if (!text_.empty() || kind_ == Kind::Text) return text_;
    switch (kind_) {
    case Kind::Bool: return whole ? "true" : "false";
    case Kind::Whole: return formatNumber(whole);
    case Kind::Number: return digits();
    default: return {};
    }
}

// 0.1 stored as a float and widened would show as 0.10000000149011612; formatted as a float it is
// short again.
std::string Value::digits() const { return single ? formatNumber(float(number)) : formatNumber(asNumber()); }

void Value::add(Value v) { items_.push_back(std::move(v)); }

const Value* Value::find(std::string_view key) const {
    if (places) {
        auto place = places->find(key);
        return place == places->end() ? nullptr : &entries_[place->second].second;
    }
    auto found = std::ranges::find(entries_, key, &Entry::first);
    return found == entries_.end() ? nullptr : &found->second;
}
const Value& Value::operator[](std::string_view key) const {
    // One shared empty Value answers for whatever is missing, so lookups can be chained without a
    // check between them.
    static const Value none{};
    const Value* found = find(key);
    return found ? *found : none;
}
void Value::set(std::string key, Value v) {
    if (Value* known = find(key))
        *known = std::move(v);
    else
        add(std::move(key), std::move(v));
}
// Doesn't look for an equal name; set() does, and other callers have to check first.
void Value::add(std::string key, Value v) {
    constexpr size_t large = 32;
    entries_.emplace_back(std::move(key), std::move(v));
    if (entries_.size() < large) return;
    // The 32nd entry builds the index over all, and later ones add only themselves. An index that
    // another Value also holds is left alone and replaced by a new one here.
    if (!places || places.use_count() > 1) {
        places = std::make_shared<Places>();
        for (size_t i = 0; i < entries_.size(); i++) places->emplace(entries_[i].first, i);
    } else
        places->emplace(entries_.back().first, entries_.size() - 1);
}

bool Value::operator==(const Value& o) const {
    // A whole 2 equals a 2.0, though their kinds differ.
    if (kind_ != o.kind_) return isNumber() && o.isNumber() && asNumber() == o.asNumber();
    switch (kind_) {
    case Kind::None: return true;
    case Kind::Number: return number == o.number;
    case Kind::Text: return text_ == o.text_;
    case Kind::List: return items() == o.items();
    // The order of entries counts: the same entries in another order are not equal.
    case Kind::Map: return entries() == o.entries();
    default: return whole == o.whole;
    }
}

// Merging {a: null, b: {c: 5}} into {a: 1, b: {c: 2, d: 3}} leaves {b: {c: 5, d: 3}}: null
// removes, maps merge by name, anything else, lists too, is replaced whole. The second Value must
// not be part of the first, which changes during the walk.
void mergeValue(Value& base, const Value& over) {
    if (!base.isMap() || !over.isMap()) {
        base = over;
        return;
    }
    for (auto& [key, value] : over.entries()) {
        Value* known = base.find(key);
        if (known && value.isNone())
            std::erase_if(base.entries(), [&](auto& entry) { return &entry.second == known; });
        else if (known)
            mergeValue(*known, value);
        else if (!value.isNone())
            base.add(key, value);
    }
}
