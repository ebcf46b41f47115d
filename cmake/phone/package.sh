# Puts the page together, and the Android package that brings it along.

page=build/phone

game_fonts() { sed -n 's|.*"\(/usr/share/fonts/.*\)".*|\1|p' engine/ui/paint/Fonts.cpp; }

# The letters and emoji that the game uses, of the fonts that it uses: 0.3 MB instead of 11.
cut_fonts() {
    letters=$(python3 cmake/phone/letters.py content engine game)
    for font in $(game_fonts); do
        mkdir -p "$1/${font%/*}"
        pyftsubset "$font" --unicodes="$letters" --layout-features= --output-file="$1/$font" >>build/phone.log 2>&1 || return 1
    done
}

# Ready-made models, in the place where the game looks for them: those of the yard for the start, a pack for each minigame,
# together with the ways that a first visit finds there.
make_models() {
    made=build/browser/ahead
    rm -rf "$made"
    mkdir -p "$made"
    for scene in hub $(ls content/ahead | grep -v hub); do
        cache=$PWD/$made/$scene/player/.cache
        XDG_CACHE_HOME=$cache build/play/wobbleyard --ahead "$scene" || return 1
        [ "$scene" != hub ] || continue
        if [ -e "content/scenes/$scene" ]; then
            printf 'scene %s\nwait 0.1\n' "$scene" >"$made/visit.play"
            XDG_CACHE_HOME=$cache build/play/wobbleyard --undrawn "$made/visit.play" || return 1
        fi
        (cd "$made/hub" && find . -type f) | (cd "$made/$scene" && xargs rm -f)
        node cmake/phone/pack.mjs "$whole/$scene.models" "$made/$scene" || return 1
    done
}

# The licences of all that goes along.
gather_licences() {
    for package in $(sed -n 's/^| `\([^`]*\)` .*/\1/p' docs/LICENCES.md); do
        printf '\n======== %s ========\n\n' "$package"
        cat "/usr/share/doc/$package/copyright" || return 1
    done
}

# What belongs together lies in a folder that is named after it, so that no page gets a part of another version.
make_page() {
    stage=build/browser/files whole=build/browser/page
    rm -rf "$stage" "$whole"
    mkdir -p "$stage" "$whole"
    cp -r content build/browser/wobbleyard.js "$stage"
    cut_fonts "$stage" || return 1
    make_models || return 1
    cp -r "$made/hub/." "$stage"
    node cmake/phone/pack.mjs "$whole/start.pack" "$stage" || return 1
    # Not called .gz: aapt would unpack it and take the ending away, and some servers have browsers unpack it.
    gzip -9 -n -c build/browser/wobbleyard.wasm >"$whole/program.pack"
    cp cmake/phone/page/page.* cmake/phone/page/cover.jpg "$whole"
    /usr/bin/python3 cmake/phone/webfont.py "$(game_fonts | head -n 1)" "$whole/letters.woff" || return 1
    (
        cd "$whole" || exit
        printf '{ "start.pack": %s, "program.pack": %s }\n' "$(stat -c %s start.pack)" "$(stat -c %s program.pack)" >sizes.json
    )
    version=$(cat "$whole"/* | cksum | cut -d' ' -f1)
    rm -rf "$page"
    mkdir -p "$page"
    cp cmake/phone/page/icon.png cmake/phone/page/manifest.webmanifest "$page"
    gather_licences >"$page/licences.txt" || return 1
    kept="'./', 'index.html', 'icon.png', 'manifest.webmanifest'$(for file in "$whole"/*; do case $file in *.models) ;; *) printf ", '%s'" "$version/${file##*/}" ;; esac; done)"
    sed "s/VERSION/$version/" cmake/phone/page/index.html >"$page/index.html"
    sed "s/VERSION'/$version'/; s|FILES|[$kept]|" cmake/phone/page/offline.js >"$page/offline.js"
    mv "$whole" "$page/$version"
}

make_apk() {
    parts=build/browser/apk
    rm -rf "$parts"
    mkdir -p "$parts/assets"
    cp -r cmake/phone/android/res "$parts"
    mkdir "$parts/res/drawable"
    cp "$page/icon.png" "$parts/res/drawable"
    cp -r "$page/index.html" "$page/icon.png" "$page/licences.txt" "$page/$version" "$parts/assets"
    jars=/usr/share/java
    java -cp "$jars/smali.jar:$jars/smali-util.jar:$jars/dexlib2.jar:$jars/jcommander.jar:$jars/antlr3-runtime.jar:$jars/guava.jar" \
        org.jf.smali.Main assemble --api 24 --output "$parts/classes.dex" cmake/phone/android/*.smali || return 1
    aapt package -f -M cmake/phone/android/AndroidManifest.xml -S "$parts/res" -A "$parts/assets" -0 pack -0 models \
        -I /usr/share/android-framework-res/framework-res.apk -F "$parts/game.apk" || return 1
    (cd "$parts" && aapt add game.apk classes.dex) || return 1
    zipalign -f 4 "$parts/game.apk" "$parts/aligned.apk" || return 1
    # Phones take a new version only when the same key has signed it.
    key=${XDG_DATA_HOME:-$HOME/.local/share}/com.wobbleyard.phone/key
    if [ ! -e "$key" ]; then
        mkdir -p "${key%/*}"
        keytool -genkeypair -keystore "$key" -storepass wobbleyard -alias game -keyalg RSA -keysize 2048 -validity 20000 -dname CN=Wobbleyard || return 1
    fi
    apksigner sign --ks "$key" --ks-pass pass:wobbleyard --out "$page/wobbleyard.apk" "$parts/aligned.apk" || return 1
    rm -f "$page/wobbleyard.apk.idsig"
    apksigner verify "$page/wobbleyard.apk"
}
