# What turns the game into a page: clang 19 compiles, emscripten links. Emscripten's own C++ library is too old for the
# game, so it gets that of clang 19; the other libraries come from Debian's source packages too. All of it is made once
# a machine, outside of the project.

tools=${XDG_CACHE_HOME:-$HOME/.cache}/com.wobbleyard.phone/tools-2 # another number makes them anew
sysroot=/usr/share/emscripten/cache/sysroot
target="--target=wasm32-unknown-emscripten --sysroot=$sysroot -DEMSCRIPTEN -msimd128 -fno-threadsafe-statics -iwithsysroot/include/compat \
-mllvm -combiner-global-alias-analysis=false -mllvm -enable-emscripten-sjlj -mllvm -disable-lsr"
target_cxx="$target -nostdinc++ -isystem $tools/include/c++ -D_LIBCPP_ABI_VERSION=2 -fwasm-exceptions"

# fetch NAME FILES...: unpacks these files of a source package into $work/NAME.
fetch() {
    package=$1
    shift
    mkdir -p "$work/$package" "$work/lists/partial"
    site=$(apt-get indextargets --format '$(SITE)' 'Codename: bookworm' | head -n 1)
    # A mirror may lack a source; the newest one does as well.
    for suite in bookworm sid; do
        echo "deb-src ${site:-http://deb.debian.org/debian} $suite main" >"$work/sources.list"
        apt="apt-get -q -o Dir::Etc::sourcelist=$work/sources.list -o Dir::Etc::sourceparts=/dev/null -o Dir::State::lists=$work/lists-$suite"
        [ -d "$work/lists-$suite" ] || { mkdir -p "$work/lists-$suite/partial"; $apt update; }
        (cd "$work/$package" && $apt source --download-only "$package") || true
        archive=$(find "$work/$package" -name '*.orig.tar.*' ! -name '*.asc' | head -n 1)
        [ -z "$archive" ] || break
    done
    tar xf "$archive" -C "$work/$package" --strip-components=1 --wildcards "$@"
}

# library NAME "FLAGS" SOURCE...: compiles the sources side by side into lib/libNAME.a.
library() {
    name=$1 flags=$2
    shift 2
    mkdir -p "$work/objects/$name"
    for source in "$@"; do
        case $source in
            *.c) compiler="clang-19 $target" ;;
            *) compiler="clang++-19 -std=c++23 $target_cxx" ;;
        esac
        echo "$compiler -O2 -DNDEBUG -w $flags -c $source -o $work/objects/$name/$(echo "$source" | tr ./ __).o"
    done | xargs -P "$(nproc)" -I{} sh -c '{} || exit 255' || return 1
    llvm-ar-19 rcs "$made/lib/lib$name.a" "$work/objects/$name"/*.o
}

make_cxx() {
    fetch llvm-toolchain-19 '*/libcxx/include' '*/libcxx/src' '*/libcxxabi/include' '*/libcxxabi/src' \
        '*/libunwind/include' '*/libunwind/src' '*/libc/src' '*/libc/include'
    cd "$work/llvm-toolchain-19"
    cp -r libcxx/include/. libcxxabi/include/. "$made/include/c++"
    cp libcxx/vendor/llvm/default_assertion_handler.in "$made/include/c++/__assertion_handler" 2>/dev/null ||
        echo '#define _LIBCPP_ASSERTION_HANDLER(message) __builtin_trap()' >"$made/include/c++/__assertion_handler"
    cat >"$made/include/c++/__config_site" <<'END'
#pragma once
#define _LIBCPP_ABI_NAMESPACE __2
#define _LIBCPP_HAS_THREAD_API_PTHREAD
#define _LIBCPP_HAS_MUSL_LIBC
#define _LIBCPP_HAS_NO_TIME_ZONE_DATABASE
#define _LIBCPP_HAS_NO_VENDOR_AVAILABILITY_ANNOTATIONS
#define _LIBCPP_PSTL_BACKEND_SERIAL
#define _LIBCPP_HARDENING_MODE_DEFAULT 2
END
    library c++ "-D_LIBCPP_BUILDING_LIBRARY -DLIBCXX_BUILDING_LIBCXXABI -Ilibcxx/src -Ilibcxxabi/include -Ilibc" \
        $(ls libcxx/src/*.cpp libcxx/src/filesystem/*.cpp libcxx/src/ryu/*.cpp | grep -vE '/(pstl|new\.|tz|time_zone|chrono_tz)')
    library c++abi "-D_LIBCXXABI_BUILDING_LIBRARY -DLIBCXXABI_NON_DEMANGLING_TERMINATE -D_LIBCPP_BUILDING_LIBRARY -Ilibcxx/src -Ilibcxxabi/include" \
        $(ls libcxxabi/src/*.cpp | grep -v cxa_noexception)
    library unwind "-fwasm-exceptions -D_LIBUNWIND_HIDE_SYMBOLS -D__USING_WASM_EXCEPTIONS__ -Ilibunwind/include" libunwind/src/Unwind-wasm.c
    cp -r libunwind/include/. "$made/include"
}

make_zlib() {
    fetch zlib '*/*.c' '*/*.h'
    cd "$work/zlib"
    cp zlib.h zconf.h "$made/include"
    library z "-DHAVE_UNISTD_H" $(ls ./*.c | grep -v '/gz')
}

make_png() {
    fetch libpng1.6 '*/*.c' '*/*.h' '*/scripts/pnglibconf.h.prebuilt'
    cd "$work/libpng1.6"
    cp scripts/pnglibconf.h.prebuilt pnglibconf.h
    cp png.h pngconf.h pnglibconf.h "$made/include"
    library png "-I$made/include" $(ls png*.c | grep -v pngtest)
}

make_freetype() {
    fetch freetype '*/include' '*/src'
    cd "$work/freetype"
    cat >include/freetype/config/ftmodule.h <<'END'
FT_USE_MODULE( FT_Module_Class, autofit_module_class )
FT_USE_MODULE( FT_Driver_ClassRec, tt_driver_class )
FT_USE_MODULE( FT_Driver_ClassRec, cff_driver_class )
FT_USE_MODULE( FT_Module_Class, psaux_module_class )
FT_USE_MODULE( FT_Module_Class, psnames_module_class )
FT_USE_MODULE( FT_Module_Class, pshinter_module_class )
FT_USE_MODULE( FT_Module_Class, sfnt_module_class )
FT_USE_MODULE( FT_Renderer_Class, ft_smooth_renderer_class )
END
    sed -i 's|^/\* \(#define FT_CONFIG_OPTION_USE_PNG\) \*/|\1|' include/freetype/config/ftoption.h
    cp -r include/. "$made/include"
    library freetype "-DFT2_BUILD_LIBRARY -DFT_CONFIG_OPTION_SYSTEM_ZLIB -Iinclude -I$made/include" src/autofit/autofit.c src/truetype/truetype.c src/cff/cff.c \
        src/psaux/psaux.c src/psnames/psnames.c src/pshinter/pshinter.c src/sfnt/sfnt.c src/smooth/smooth.c \
        src/base/ftbase.c src/base/ftinit.c src/base/ftsystem.c src/base/ftdebug.c src/base/ftbitmap.c src/base/ftglyph.c \
        src/base/ftbbox.c src/base/ftstroke.c src/base/ftsynth.c src/base/ftmm.c src/gzip/ftgzip.c
}

make_bullet() {
    fetch bullet '*/src'
    cd "$work/bullet/src"
    mkdir -p "$made/include/bullet"
    find . -name '*.h' -exec cp --parents -t "$made/include/bullet" {} +
    library bullet "-I." $(find LinearMath BulletCollision BulletDynamics -name '*.cpp')
}

make_recast() {
    fetch recastnavigation '*/Recast' '*/Detour'
    cd "$work/recastnavigation"
    mkdir -p "$made/include/recastnavigation"
    cp Recast/Include/* Detour/Include/* "$made/include/recastnavigation"
    library Recast "-IRecast/Include" Recast/Source/*.cpp
    library Detour "-IDetour/Include" Detour/Source/*.cpp
}

make_sdl() {
    fetch libsdl2 '*/include' '*/src'
    cd "$work/libsdl2"
    mkdir -p "$made/include/SDL2"
    cp include/*.h "$made/include/SDL2"
    library SDL2 "-Iinclude" src/*.c \
        $(for part in atomic audio cpuinfo dynapi events file haptic hidapi joystick libm locale misc power render sensor stdlib \
            thread timer video audio/disk audio/dummy audio/emscripten filesystem/emscripten joystick/emscripten loadso/dlopen \
            locale/emscripten misc/emscripten power/emscripten sensor/dummy thread/generic timer/unix video/emscripten; do ls src/$part/*.c; done)
}

make_rest() {
    ln -sfn /usr/include/glm "$made/include/glm" # headers alone
    cd "$project"
    library bridge "" cmake/phone/bridge.c
}

# Makes what isn't there yet.
make_tools() {
    export EM_CONFIG=$tools/emscripten.py NODE_PATH=/usr/share/nodejs:/usr/lib/nodejs
    [ -e "$tools/emscripten.py" ] && return
    say "Making the libraries for browsers; this is done once a machine"
    made=$tools work=$tools.work project=$PWD
    mkdir -p "$made/lib" "$made/include/c++" "$work" build
    for part in cxx zlib png freetype bullet recast sdl rest; do
        [ -e "$work/$part.done" ] && continue
        (set -e; "make_$part") >"build/tools.log" 2>&1
        [ $? = 0 ] || { grep -v ' warning: ' build/tools.log | tail -n 30 >&2; give_up "The library '$part' can't be made: build/tools.log"; }
        touch "$work/$part.done"
    done
    rm -rf "$work"
    cat >"$tools/emscripten.py" <<END
LLVM_ROOT = '/usr/lib/llvm-19/bin'
BINARYEN_ROOT = '/usr'
NODE_JS = '/usr/bin/node'
LLVM_ADD_VERSION = CLANG_ADD_VERSION = None
FROZEN_CACHE = True
END
}
