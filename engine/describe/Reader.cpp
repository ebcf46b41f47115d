/*
 * Turns text into a tree of Values and writes such a tree back as JSON. One recursive reader
 * serves both the relaxed and the strict form, with a flag deciding what is let pass. value()
 * looks at one sign and hands over to entries(), list(), quoted() or bareWord(), and the first two
 * call value() again for what they hold. They share one position that moves only forward. A
 * mistake is noted in the caller's list and reading resumes behind it, except where going on makes
 * no sense and the position jumps to the end.
 */
#include "engine/describe/Reader.h"

#include <mutex>
#include <set>

#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace {
// Brackets within brackets are read by nested calls, so this bounds the stack that a text can use
// up.
constexpr int maxDepth = 64;

// A Place carries a bare pointer to the file name and may outlive the reader. The set is never
// destroyed and its elements don't move when others are added, so the pointer holds until the
// program ends. Equal names share one string, and the lock lets several threads read at once.
const std::string* keepName(const std::string& name) {
    static std::mutex lock;
    static std::set<std::string>& names = *new std::set<std::string>;
    std::lock_guard guard(lock);
    return &*names.insert(name).first;
}

class ContentReader {
public:
    ContentReader(std::string_view text, const std::string& fileName, Problems& problems, bool strict)
        : text(text), file(keepName(fileName)), problems(problems), strict(strict) {}

    Value whole() {
        skipBlanks(true);
        const Place beginning = here();
        // Relaxed text without an opening bracket is the inside of a map. The '\0' tells entries()
        // that the end of the text closes it and no '}' is due.
        Value v = strict || peek() == '{' || peek() == '[' ? value(0) : entries(0, '\0');
        v.place = beginning;
        skipBlanks(true);
        if (at < text.size()) complain("nothing may follow here");
        return v;
    }

private:
    // Past the end this gives '\0', which a text may hold as well, so loops compare the position
    // with the size to know the end.
    char peek(size_t ahead = 0) const { return at + ahead < text.size() ? text[at + ahead] : '\0'; }
    // Needs a sign left to read. Line ends have to be passed through here, or later places come
    // out wrong; a plain at++ is for loops that stop before '\n'.
    char take() {
        char c = text[at++];
        if (c == '\n') line++, lineStart = at;
        return c;
    }
    Place here() const { return {file, line, int(at - lineStart) + 1}; }
    void complain(std::string what) { complain(here(), std::move(what)); }
    void complain(Place place, std::string what) {
        // The limit counts what the list held before, too. Once it is full, reading goes on
        // without further reports.
        if (problems.size() < 100) problems.push_back({place, std::move(what)});
    }

    // Goes on to the next thing to read; tells whether a line ended before it.
    bool skipBlanks(bool overLines) {
        bool ended = false;
        while (at < text.size()) {
            char c = peek();
            if (c == '\n') {
                // The line end stays unread, so that the caller can still see it with peek().
                if (!overLines) return true;
                ended = true;
                take();
            } else if (c == ' ' || c == '\t' || c == '\r')
                take();
            else if (!strict && c == '/' && peek(1) == '/' && (at == 0 || text[at - 1] <= ' ' || text[at - 1] == ','))
                while (at < text.size() && peek() != '\n') at++;
            else
                break;
        }
        return ended;
    }

    // Leaves a mistake behind: to the end of the line, but not over a closing bracket.
    void skipLine() {
        while (at < text.size() && peek() != '\n' && peek() != '}' && peek() != ']') at++;
    }

    Value value(int depth) {
        Place place = here();
        if (depth > maxDepth) {
            complain("too many levels");
            // At the end of the text the loops of all enclosing brackets stop. They may still
            // report their own missing bracket, but this complaint comes first.
            at = text.size();
            return {};
        }
        Value v;
        char c = peek();
        if (c == '{') {
            take();
            v = entries(depth + 1, '}');
        } else if (c == '[') {
            take();
            v = list(depth + 1);
        } else if (c == '"')
            v = Value(quoted());
        else {
            std::string_view word = bareWord(false);
            if (word.empty()) {
                complain(at < text.size() ? format("a value is missing before '{}'", std::string(1, c))
                                          : "a value is missing");
                skipLine();
            }
            v = Value::word(word);
            // Value::word() has already given null, true, false and numbers their own kinds, so
            // what is still text here lacked its quotes.
            if (strict && v.isText()) complain(place, "texts need quotes");
        }
        v.place = place;
        return v;
    }

    Value entries(int depth, char close) {
        Value map = Value::map();
        for (;;) {
            skipBlanks(true);
            if (at >= text.size()) {
                if (close) complain("a '}' is missing");
                return map;
            }
            if (close && peek() == close) {
                take();
                return map;
            }
            Place place = here();
            bool isQuoted = peek() == '"';
            std::string key = isQuoted ? quoted() : std::string(bareWord(true));
            if (strict && !isQuoted) complain(place, "names need quotes");
            skipBlanks(false);
            if (key.empty() || peek() != ':') {
                complain(place, key.empty() ? "a name is missing" : format("':' is missing after '{}'", key));
                // This may stop at once on a bracket. A '}' that closes this map is left for the
                // next round, but any other bracket has to be taken, or the loop would meet it
                // again forever.
                skipLine();
                // Whoever closes what isn't open is passed over.
                if (at < text.size() && peek() != '\n' && (!close || peek() != close)) take();
                continue;
            }
            take();
            skipBlanks(true);
            Value v = value(depth);
            v.place = place; // the name is where people look
            v.nameQuoted = isQuoted;
            // The first entry of a name stays. A later one is read to get past it, then reported
            // and dropped.
            if (map.find(key))
                complain(place, format("'{}' stands here twice", key));
            else
                map.add(std::move(key), std::move(v));
            endItem(close);
        }
    }

    Value list(int depth) {
        skipBlanks(true);
        if (!strict && peek() == '|') return table(depth);
        Value list = Value::list();
        for (;;) {
            skipBlanks(true);
            if (at >= text.size()) {
                complain("a ']' is missing");
                return list;
            }
            if (peek() == ']') {
                take();
                return list;
            }
            // At a '}' bareWord() finds nothing and skipLine() doesn't move, so only this
            // comparison shows that the round made no progress.
            size_t before = at;
            list.add(value(depth));
            endItem(']');
            if (at == before) take(); // a stray sign was reported; go past it
        }
    }

    // After an item: a comma, the end of the line, or the closing bracket.
    void endItem(char close) {
        // In relaxed text a line end does the work of a comma, and a comma before a closing
        // bracket is let pass. Strict text allows neither, and a missing comma ends its reading,
        // as readJson() reports just the first problem.
        bool ended = skipBlanks(true);
        if (peek() == ',') {
            Place comma = here();
            take();
            skipBlanks(true);
            if (strict && (peek() == '}' || peek() == ']')) complain(comma, "a value is missing after ','");
        } else if (at < text.size() && peek() != close && (strict || !ended)) {
            complain(format("a ',' or a new line is missing before '{}'", std::string(1, peek())));
            if (strict) at = text.size();
        }
    }

    // | id | power |   a head, then a line for each map; empty cells give no entry.
    Value table(int depth) {
        std::vector<std::string> head;
        bool inHead = true;
        Value list = Value::list();
        for (;;) {
            skipBlanks(true);
            if (peek() == ']') {
                take();
                return list;
            }
            if (peek() != '|') {
                complain(at < text.size() ? "each line of a table begins with '|'" : "a ']' is missing");
                if (at >= text.size()) return list;
                skipLine();
                // skipLine() doesn't pass brackets. A ']' ends the table in the next round, but a
                // '}' has to be taken here to get on.
                if (peek() == '}') take();
                continue;
            }
            Value row = Value::map();
            row.place = here();
            // Under a head of id, name and power, the line "| 7 | | 3 |" gives id 7 and power 3:
            // the empty cell only moves the column on. The last bar is followed by the line end
            // and leaves the loop before another column counts.
            size_t column = 0;
            while (peek() == '|') {
                take();
                skipBlanks(false);
                if (peek() == '\n' || at >= text.size()) break;
                if (peek() != '|') {
                    if (inHead)
                        head.emplace_back(peek() == '"' ? quoted() : std::string(bareWord(true)));
                    else if (column >= head.size()) {
                        complain("more cells than the table's head has");
                        skipLine();
                        break;
                    } else
                        row.entries().emplace_back(head[column], value(depth));
                    skipBlanks(false);
                    if (peek() != '|' && peek() != '\n' && at < text.size()) {
                        // The rest of the cell is dropped up to the next bar, so the cells behind
                        // it keep their columns.
                        complain("quotes are needed round texts with blanks");
                        while (at < text.size() && peek() != '|' && peek() != '\n') take();
                    }
                } else if (inHead)
                    complain("a column has no name");
                column++;
            }
            if (inHead)
                inHead = false;
            else
                list.add(std::move(row));
        }
    }

    std::string_view bareWord(bool key) {
        size_t begin = at;
        int round = 0; // inside parentheses commas and blanks belong to the word: Shop.select(Mythic, 2)
        while (at < text.size()) {
            char c = peek();
            // The cast keeps bytes from 128 up, as in UTF-8 letters, from counting as negative and
            // ending the word.
            if (uint8_t(c) < ' ' || (c == ' ' && !round) || c == '{' || c == '}' || c == '[' || c == ']' || c == '"' ||
                c == '|')
                break;
            if (c == ',' && !round) break;
            // A name ends at its first colon, a value only at a colon with a blank or nothing
            // behind it. So 10:30 is one word as a value.
            if (c == ':' && (key || uint8_t(peek(1)) <= ' ')) break;
            round += c == '(' ? 1 : c == ')' ? -1 : 0;
            at++;
        }
        return text.substr(begin, at - begin);
    }

    std::string quoted() {
        Place place = here();
        std::string result;
        take();
        while (at < text.size() && peek() != '"') {
            char c = take();
            // The line end is already taken, so reading resumes on the next line with the text
            // gathered so far.
            if (c == '\n') {
                complain(place, "the closing quote is missing");
                return result;
            }
            if (strict && uint8_t(c) < ' ') complain("a control character in a text");
            if (c != '\\') {
                result += c;
                continue;
            }
            c = at < text.size() ? take() : '\0';
            // The two strings match position by position: 'n' is at 5 in the first, and the second
            // has the line feed at 5.
            static const std::string_view from = "\"\\/bfnrt", to = "\"\\/\b\f\n\r\t";
            if (size_t i = from.find(c); i != from.npos && c)
                result += to[i];
            else if (c == 'u')
                unicode(result);
            else
                complain("unknown sign after '\\'");
        }
        if (at < text.size())
            take();
        else
            complain(place, "the closing quote is missing");
        return result;
    }

    // Four digits build up from the left: 00e9 gives 0, 0, 14, then 14 * 16 + 9 = 233. A wrong
    // sign stays unread, since it may be the closing quote.
    int hex4() {
        int code = 0;
        for (int i = 0; i < 4; i++) {
            char c = peek();
            int digit = c >= '0' && c <= '9' ? c - '0' : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10 : -1;
            if (digit < 0) {
                complain("four hexadecimal digits belong after '\\u'");
                return 0xFFFD;
            }
            code = code * 16 + digit;
            take();
        }
        return code;
    }
    void unicode(std::string& result) {
        char32_t code = char32_t(hex4());
        // Code points beyond 16 bits come as two halves. D83D and DE00 give 0x10000 + (0x3D << 10)
        // + 0x200 = 0x1F600. A half without its partner becomes the replacement character FFFD.
        if (code >= 0xD800 && code < 0xDC00 && peek() == '\\' && peek(1) == 'u') {
            take(), take();
            char32_t low = char32_t(hex4());
            code = low >= 0xDC00 && low < 0xE000 ? 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00) : 0xFFFD;
        } else if (code >= 0xD800 && code < 0xE000)
            code = 0xFFFD;
        appendCodePoint(result, code);
    }

    std::string_view text;
    const std::string* file;
    Problems& problems;
    bool strict;
    size_t at = 0, lineStart = 0;
    int line = 1;
};

void writeQuoted(std::string& out, std::string_view text) {
    out += '"';
    // Bytes from 128 up are copied unchanged. Control characters without a short form get four
    // digits, so 31 ends in 001f.
    for (char c : text) {
        if (c == '"' || c == '\\')
            out += {'\\', c};
        else if (c == '\n')
            out += "\\n";
        else if (c == '\t')
            out += "\\t";
        else if (uint8_t(c) < ' ')
            out += {'\\', 'u', '0', '0', char('0' + (c >> 4)), "0123456789abcdef"[c & 15]};
        else
            out += c;
    }
    out += '"';
}

void write(std::string& out, const Value& v, int depth, bool indent) {
    // These three share depth by reference: what open() adds, close() takes back before it
    // indents, so the closing bracket lines up with the line that opened it.
    auto open = [&](char bracket) {
        out += bracket;
        depth++;
    };
    auto next = [&](bool first) {
        if (!first) out += ',';
        if (indent) out += '\n', out.append(size_t(depth) * 2, ' ');
    };
    auto close = [&](char bracket, bool empty) {
        depth--;
        if (indent && !empty) out += '\n', out.append(size_t(depth) * 2, ' ');
        out += bracket;
    };
    switch (v.kind()) {
    case Value::Kind::None: out += "null"; break;
    case Value::Kind::Text: writeQuoted(out, v.asText()); break;
    // JSON has no way to write infinity or NaN.
    case Value::Kind::Number: out += std::isfinite(v.asNumber()) ? v.digits() : "null"; break;
    case Value::Kind::List: {
        open('[');
        // The first item is known by its address, and it alone gets no comma before it.
        for (auto& item : v.items()) next(&item == &v.items()[0]), write(out, item, depth, indent);
        close(']', v.items().empty());
        break;
    }
    case Value::Kind::Map: {
        open('{');
        for (auto& entry : v.entries()) {
            next(&entry == &v.entries()[0]);
            writeQuoted(out, entry.first);
            out += indent ? ": " : ":";
            write(out, entry.second, depth, indent);
        }
        close('}', v.entries().empty());
        break;
    }
    default:
        out += v.asBool() && v.kind() == Value::Kind::Bool ? "true"
               : v.kind() == Value::Kind::Bool             ? "false"
                                                           : formatNumber(v.asWhole());
    }
}
} // namespace

std::string Problem::line() const {
    std::string at = place.text();
    return at.empty() ? text : at + ": " + text;
}

Value readContent(std::string_view text, const std::string& fileName, Problems& problems) {
    return ContentReader(text, fileName, problems, false).whole();
}

bool readJson(std::string_view text, Value& out, std::string* reason) {
    Problems problems;
    Value v = ContentReader(text, "JSON", problems, true).whole();
    if (!problems.empty()) {
        if (reason) *reason = problems[0].line();
        return false;
    }
    // Reached only without problems, so a failed reading leaves the caller's value as it was.
    out = std::move(v);
    return true;
}

std::string writeJson(const Value& value, bool indent) {
    std::string out;
    write(out, value, 0, indent);
    return out;
}
