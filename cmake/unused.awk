# Names content that the game doesn't use: find content engine game -type f | awk -f cmake/unused.awk
# Its address has to stand in another file. Models and templates are called without their folder; effects, looks and
# parts of sounds by its end.
BEGIN {
    while ((getline file) > 0) {
        address = file; sub(/^content\//, "", address); sub(/\.[a-z]+$/, "", address)
        if (file ~ /^content\/(animations|looks|models|music|sounds|templates)\//) files[file] = address
        while ((getline line < file) > 0) {
            sub(/(^|[ \t])(\/\/|# ).*/, "", line)
            while (match(line, /[A-Za-z0-9_]+(\/[A-Za-z0-9_]+)*/)) {
                word = substr(line, RSTART, RLENGTH)
                line = substr(line, RSTART + RLENGTH)
                if (!(word in user)) user[word] = address
                else if (user[word] != address) user[word] = "several"
            }
        }
        close(file)
    }
    for (file in files) {
        address = end = files[file]
        found = used(address)
        if (address ~ /^(looks|sounds\/parts)\//) while (!found && sub(/^[^\/]+\//, "", end)) found = used(end)
        else if (address ~ /^(models|templates|music\/parts)\//) { sub(/^[a-z]+\//, "", end); found = found || used(end) }
        if (found) continue
        print file ": nothing in the game uses it"
        bad = 1
    }
    exit bad
}
function used(word) { return word in user && user[word] != address }
