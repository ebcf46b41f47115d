# Reads lines of "root folder below...": a source of the folder may include only from the folders of its line.
{
    root = $1; folder = $2; delete allowed
    for (i = 2; i <= NF; i++) allowed[$i] = 1
    command = "grep -rnoE '^#include \"(engine|game)/[^\"]*' " root "/" folder " 2>/dev/null"
    while ((command | getline line) > 0) {
        target = line; sub(/.*#include "/, "", target)
        good = 0; path = target
        while (sub(/\/[^\/]*$/, "", path)) if (path in allowed) { good = 1; break }
        if (!good) { print line ": error: " folder " may not include from there; see the list in CMakeLists.txt"; bad = 1 }
    }
    close(command)
}
END { exit bad }
