// One tree for everything that is written down: content files, save records, JSON.
#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Where a value stands in its file.
struct Place {
    const std::string* file = nullptr; // lives as long as the process
    int line = 0, column = 0;
    std::string text() const; // "popups/buy_pet:3:12"
};

class Value {
public:
    enum class Kind : uint8_t { None, Bool, Whole, Number, Text, List, Map };
    using Entry = std::pair<std::string, Value>;

    Value() = default;
    Value(bool v) : kind_(Kind::Bool), whole(v) {}
    Value(int v) : kind_(Kind::Whole), whole(v) {}
    Value(int64_t v) : kind_(Kind::Whole), whole(v) {}
    Value(double v) : kind_(Kind::Number), number(v) {}
    Value(float v) : kind_(Kind::Number), single(true), number(v) {}
    Value(std::string v);
    Value(std::string_view v);
    Value(const char* v);
    static Value list();
    static Value map();
    // A word without quotes: a number or truth value for whoever wants one, its own letters for all others.
    static Value word(std::string_view text);

    Kind kind() const { return kind_; }
    bool isNone() const { return kind_ == Kind::None; }
    bool isText() const { return kind_ == Kind::Text; }
    bool isList() const { return kind_ == Kind::List; }
    bool isMap() const { return kind_ == Kind::Map; }
    bool isNumber() const { return kind_ == Kind::Whole || kind_ == Kind::Number; }
    bool isScalar() const { return kind_ < Kind::List; }

    // Each answers with the default when the value is of another kind.
    bool asBool(bool otherwise = false) const;
    int64_t asWhole(int64_t otherwise = 0) const;
    double asNumber(double otherwise = 0) const;
    // Any scalar as it was written, or as it would be written.
    std::string asText() const;

    std::string digits() const; // of a number, in its shortest form

    // Elements of a list.
    const std::vector<Value>& items() const { return items_; }
    std::vector<Value>& items() { return items_; }
    void add(Value v);
    // Entries of a map, in the order of writing.
    const std::vector<Entry>& entries() const { return entries_; }
    std::vector<Entry>& entries() {
        places.reset(); // names may change now
        return entries_;
    }
    const Value* find(std::string_view key) const; // null when missing
    Value* find(std::string_view key) { return const_cast<Value*>(std::as_const(*this).find(key)); }
    const Value& operator[](std::string_view key) const; // None when missing
    void set(std::string key, Value v);                  // replaces or appends
    void add(std::string key, Value v);                  // appends what isn't there yet

    bool operator==(const Value& other) const; // by content; places don't count

    Place place;
    int scope = 0;           // for template files: the object that paths in this value start from
    bool nameQuoted = false; // the name of this entry stood in quotes: dots in it are letters like any other

private:
    Kind kind_ = Kind::None;
    bool single = false; // a number of fewer digits: 0.1 and not all that a float adds to it
    union {
        int64_t whole = 0;
        double number;
    };
    std::string text_; // of texts, and the letters of unquoted words
    std::vector<Value> items_;
    std::vector<Entry> entries_;
    using Places = std::map<std::string, size_t, std::less<>>;
    std::shared_ptr<Places> places; // of the names in a large map that grows by add(); shared with copies
};

// Lays `over` on `base`: maps entry by entry, everything else as a whole; an entry that is null is removed.
void mergeValue(Value& base, const Value& over);
