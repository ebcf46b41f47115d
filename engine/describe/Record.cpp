/*
 * Packs a Value into bytes and unpacks it again, and fills described objects from such bytes.
 * Writer walks the tree once, collecting names and body separately, because the names go first in
 * the record but are known only after the walk. ByteReader takes bytes off the front of a view and
 * throws Damaged when they don't fit; decodeRecord() turns that into false. loadRecord() hands the
 * decoded map to readFields() and logs what was passed over.
 */
#include "engine/describe/Record.h"

#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/describe/SaveReading.h"

// Layout: "WYR1", a table of names, one value, then 8 bytes of hash over all before them. Lengths and whole numbers
// take 7 bits a byte.
namespace {
constexpr std::string_view magic = "WYR1";
constexpr int maxDepth = 48;
// These numbers are stored in the records, so existing ones must keep their values; a new kind
// goes at the end.
enum Tag : uint8_t { None, False, True, Whole, Single, Double, Text, List, Map };

void writeLength(std::string& out, uint64_t n) {
    // The lowest 7 bits go first, and the high bit says that more follow. 300 becomes the bytes
    // 172 and 2, read back as 44 + 2 * 128.
    for (; n >= 128; n >>= 7) out += char(n | 128);
    out += char(n);
}
template<class T> void writeRaw(std::string& out, T v) { out.append(reinterpret_cast<const char*>(&v), sizeof v); }

struct Writer {
    std::string body, names;
    // The keys are views into the Value being written, which therefore has to stay unchanged while
    // the Writer is in use.
    std::unordered_map<std::string_view, uint64_t> known;

    void write(const Value& v) {
        switch (v.kind()) {
        case Value::Kind::None: body += char(None); break;
        case Value::Kind::Bool: body += char(v.asBool() ? True : False); break;
        case Value::Kind::Whole: {
            body += char(Whole);
            int64_t n = v.asWhole();
            // The sign moves to the lowest bit: -3 becomes -6 ^ -1 = 5, and 3 becomes 6.
            writeLength(body, uint64_t(n) << 1 ^ uint64_t(n >> 63)); // small for negative ones too
            break;
        }
        case Value::Kind::Number: {
            double n = v.asNumber();
            // Four bytes do when a float holds the number exactly, as with 0.5. 0.1 needs all
            // eight, and so does NaN, which equals nothing.
            if (double(float(n)) == n)
                body += char(Single), writeRaw(body, float(n));
            else
                body += char(Double), writeRaw(body, n);
            break;
        }
        case Value::Kind::Text: {
            std::string text = v.asText();
            body += char(Text);
            writeLength(body, text.size());
            body += text;
            break;
        }
        case Value::Kind::List:
            body += char(List);
            writeLength(body, v.items().size());
            for (auto& item : v.items()) write(item);
            break;
        case Value::Kind::Map:
            body += char(Map);
            writeLength(body, v.entries().size());
            for (auto& [key, value] : v.entries()) {
                // A new name gets the count of names so far as its number. It joins the table at
                // that moment, so numbers and table order agree.
                auto [entry, added] = known.try_emplace(key, known.size());
                if (added) writeLength(names, key.size()), names += key;
                writeLength(body, entry->second);
                write(value);
            }
        }
    }
};

struct Damaged {};

struct ByteReader {
    std::string_view left;
    std::vector<std::string_view> names;

    // Every read goes through here, so this one comparison keeps them all inside the bytes.
    std::string_view take(uint64_t count) {
        if (count > left.size()) throw Damaged();
        std::string_view bytes = left.substr(0, count);
        left.remove_prefix(count);
        return bytes;
    }
    template<class T> T raw() {
        T v;
        // Copied, because a number may start at any address, aligned or not.
        std::memcpy(&v, take(sizeof v).data(), sizeof v);
        return v;
    }
    uint64_t length() {
        uint64_t n = 0;
        // Ten bytes are enough for 64 bits; a number that still goes on after them is refused.
        for (int shift = 0; shift < 64; shift += 7) {
            auto byte = uint8_t(take(1)[0]);
            n |= uint64_t(byte & 127) << shift;
            if (byte < 128) return n;
        }
        throw Damaged();
    }
    // Each element takes a byte at least, so a count beyond the rest of the file is a lie.
    uint64_t count() {
        uint64_t n = length();
        if (n > left.size()) throw Damaged();
        return n;
    }
    Value read(int depth) {
        if (depth > maxDepth) throw Damaged();
        switch (raw<uint8_t>()) {
        case None: return {};
        case False: return false;
        case True: return true;
        case Whole: {
            uint64_t n = length();
            // Undoes the Writer's step: 5 gives 2 ^ -1 = -3.
            return int64_t(n >> 1 ^ (~(n & 1) + 1));
        }
        case Single: return double(raw<float>());
        case Double: return raw<double>();
        case Text: return take(length());
        case List: {
            Value list = Value::list();
            for (uint64_t n = count(); n > 0; n--) list.add(read(depth + 1));
            return list;
        }
        case Map: {
            Value map = Value::map();
            for (uint64_t n = count(); n > 0; n--) {
                uint64_t name = length();
                if (name >= names.size()) throw Damaged();
                // Entries are appended directly, without looking for an equal name.
                map.entries().emplace_back(names[name], read(depth + 1));
            }
            return map;
        }
        default: throw Damaged();
        }
    }
};
} // namespace

std::string encodeRecord(const Value& value) {
    Writer writer;
    writer.write(value);
    std::string out(magic);
    writeLength(out, writer.known.size());
    out += writer.names + writer.body;
    // The hash is computed before anything is appended, so it covers just what decodeRecord() has
    // left after cutting off the last 8 bytes.
    writeRaw(out, hashOf(out));
    return out;
}

bool decodeRecord(std::string_view bytes, Value& out) {
    if (!bytes.starts_with(magic) || bytes.size() < magic.size() + 8) return false;
    ByteReader reader{bytes.substr(bytes.size() - 8), {}};
    bytes.remove_suffix(8);
    // Compared before anything is parsed, so a changed file normally ends here.
    if (reader.raw<uint64_t>() != hashOf(bytes)) return false;
    reader.left = bytes.substr(magic.size());
    try {
        for (uint64_t n = reader.count(); n > 0; n--) reader.names.push_back(reader.take(reader.length()));
        Value v = reader.read(0);
        // Bytes left over after the one value mean that this isn't a whole record. The caller's
        // value is set only after this.
        if (!reader.left.empty()) return false;
        out = std::move(v);
        return true;
    } catch (Damaged) {
        return false;
    }
}

bool loadRecord(const ClassInfo& type, void* record, std::string_view bytes) {
    Value all;
    if (!decodeRecord(bytes, all) || !all.isMap()) return false;
    auto isKnown = [&](const auto& entry) { return type.field(entry.first) != nullptr; };
    // Checked before the object is touched. An empty map passes, since an object may have had
    // nothing to save.
    if (!all.entries().empty() && std::ranges::none_of(all.entries(), isKnown)) return false;
    SaveReading reading;
    readFields(type, record, all, reading);
    for (const std::string& problem : reading.problems) logWarning(type.name + ": passed over, " + problem);
    return true;
}
