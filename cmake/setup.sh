# What ./play, ./test and ./bench share: installs missing packages, builds a part of the project.

say() { printf '%s\n' "$*" >&2; }
give_up() { say "$*"; exit 1; }

install_packages() {
    command -v dpkg-query >/dev/null || { say "This isn't Debian: the packages of cmake/packages are up to you."; return; }
    missing=''
    for package in $(cat "${@:-cmake/packages}"); do
        case $(dpkg-query -W -f='${Status}' "$package" 2>/dev/null) in
            'install ok installed') ;;
            *) missing="$missing $package" ;;
        esac
    done
    [ -n "$missing" ] || return 0
    say "Installing:$missing"
    root=''
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || give_up "Only root can install them. As root: apt-get install$missing"
        root='sudo'
    fi
    install="$root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends$missing"
    log=$(mktemp)
    # The lists on the machine may do; they are fetched when they don't.
    $install >"$log" 2>&1 || { $root apt-get update -qq >"$log" 2>&1; $install >"$log" 2>&1; } || {
        tail -n 3 "$log" >&2
        rm -f "$log"
        give_up "The packages can't be installed. Is there a network?"
    }
    rm -f "$log"
}

# build FOLDER TYPE "OPTIONS" TARGET...: quiet when there is nothing to do.
build() {
    folder=build/$1 type=$2 options=$3
    shift 3
    log=build/$type.log
    mkdir -p build
    if [ ! -e "$folder/build.ninja" ]; then
        say "Preparing $folder"
        # shellcheck disable=SC2086
        CXX=clang++-19 cmake -S . -B "$folder" -G Ninja -DCMAKE_BUILD_TYPE="$type" $options >"$log" 2>&1 || { rm -f "$folder/build.ninja"; cat "$log" >&2; exit 1; }
    fi
    if [ -t 2 ]; then
        NINJA_STATUS='[%f/%t] ' ninja -C "$folder" "$@" >&2 && return
    fi
    ninja -C "$folder" "$@" >"$log" 2>&1 && return
    # Updates of the system bring headers that are newer than they look; what was made from the old ones must go.
    if grep -q 'since the precompiled header' "$log"; then
        find "$folder" -name '*.pch' -delete
        ninja -C "$folder" "$@" >"$log" 2>&1 && return
    fi
    grep -vE '^\[[0-9]+/[0-9]+\]' "$log" | head -n 60 >&2
    exit 1
}
