# Sourced by the scripts of this project: installs the Debian packages that are missing and sets up the compiler cache.
# With the argument "play" only the game is set up to be built, unless the tests already are in this folder.
cd -P . # reached through a symbolic link, the folder would be another one to CMake, and built anew
PACKAGES=(
    pkg-config clang lld cmake ninja-build ccache
    'libboost-json-dev|libboost-json1.81-dev' # Debian 12 has a newer Boost beside its own, which is too old
    libglm-dev libfmt-dev libcurl4-openssl-dev libssl-dev libicu-dev
    xdg-utils # opens web pages for SDL
    libbullet-dev librecast-dev libenet-dev libpugixml-dev libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev
    libopenal-dev libasound2-dev libvorbis-dev libsqlite3-dev fonts-dejavu-core fonts-wqy-microhei
)
cache=build/release/CMakeCache.txt
tests=ON
if [ "${1-}" = play ] && { [ ! -e $cache ] || grep -q '^TESTS:.*=OFF' $cache; }; then tests=OFF; fi
[ $tests = OFF ] || PACKAGES+=(
    git clang-format clang-tidy libclang-rt-dev libgtest-dev libgmock-dev libbenchmark-dev libsigc++-2.0-dev
    sqlite3 debootstrap netbase # the last one names "localhost"
)

say() { printf '\n== %s\n' "$*"; }
# configure PRESET [OPTION]...: also in a folder that was built elsewhere, and has been moved, renamed or copied since.
configure() {
    local cache=build/$1/CMakeCache.txt
    local home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$cache" 2>/dev/null)
    [ -z "$home" ] || [ "$home" -ef . ] || rm -rf "$cache" "build/$1/CMakeFiles"
    cmake --preset "$@" >/dev/null
}
# build PRESET [TARGET]...: everything when no target is named.
build() {
    configure "$1" -D TESTS=$tests
    cmake --build "build/$1" ${2:+--target "${@:2}"}
}

# is_ours TOOL: other versions format otherwise and find other faults than those for which this tree is written.
is_ours() {
    [[ $("$1" --version) == *" version 14."* ]] || { say "Left out, since it takes $1 14 of Debian 12"; false; }
}

wrong_system() {
    echo "Gathmor runs on Debian 12 and 13, and on systems that offer the same packages; this one doesn't." >&2
    exit 1
}
command -v apt-get >/dev/null || wrong_system
# By their own names and by those for which they stand in.
installed=$(dpkg-query -W -f='${db:Status-Status} ${Package}, ${Provides}\n' | sed -n 's/^installed //p' | tr -s ' ,' '\n')
missing=()
for package in "${PACKAGES[@]}"; do
    grep -qxF "${package//|/$'\n'}" <<<"$installed" || missing+=("$package")
done
if [ ${#missing[@]} != 0 ]; then
    say "Installing ${missing[*]}"
    sudo=$([ "$(id -u)" = 0 ] || echo sudo)
    $sudo apt-get update -q
    satisfy=(apt-get satisfy -yq --no-install-recommends "${missing[@]}")
    # Any other trouble, like a package on hold, is apt's to explain. One from before 2020 doesn't know "satisfy".
    answer=$(LC_ALL=C "${satisfy[@]}" --simulate 2>&1) ||
        [[ ! $answer =~ "not installable"|"Invalid operation" ]] || wrong_system
    $sudo env DEBIAN_FRONTEND=noninteractive "${satisfy[@]}"
fi

# Lets every clone on this machine reuse what another one has compiled.
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros
