# Reads lines of "root folder below...": a source of the folder may include only from the folders of its line, and has to
# include something from those with a "!".
{
    root = $1; folder = $2; delete allowed; delete idle
    for (i = 2; i <= NF; i++) {
        if (sub(/!$/, "", $i)) idle[$i] = 1
        allowed[$i] = 1
    }
    command = "grep -rnoE '^#include \"(engine|game)/[^\"]*' " root "/" folder " 2>/dev/null"
    while ((command | getline line) > 0) {
        target = line; sub(/.*#include "/, "", target)
        good = 0; path = target
        while (sub(/\/[^\/]*$/, "", path)) {
            if (path in allowed) good = 1
            delete idle[path]
        }
        if (!good) { print line ": error: " folder " may not include from there; see the list in CMakeLists.txt"; bad = 1 }
    }
    close(command)
    for (room in idle) { print root "/CMakeLists.txt: error: " folder " includes nothing from " room; bad = 1 }
}
END { exit bad }
