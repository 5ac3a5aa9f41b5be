# Sourced by the scripts of this project: installs the Debian packages that are missing and sets up the compiler cache.
# With the argument "play" only the game is set up to be built, unless the tests already are in this folder.
cd -P . # reached through a symbolic link, the folder would be another one to CMake, and built anew
PACKAGES=(
    pkg-config clang lld cmake ninja-build ccache
    libboost1.81-dev libboost-json1.81-dev libglm-dev libfmt-dev libcurl4-openssl-dev libssl-dev libicu-dev
    xdg-utils # opens web pages for SDL
    libbullet-dev librecast-dev libenet-dev libpugixml-dev libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev
    libopenal-dev libasound2-dev libvorbis-dev libsqlite3-dev fonts-dejavu-core fonts-wqy-microhei
)
cache=build/release/CMakeCache.txt
tests=ON
if [ "${1-}" = play ] && { [ ! -e $cache ] || grep -q '^TESTS:.*=OFF' $cache; }; then tests=OFF; fi
[ $tests = OFF ] || PACKAGES+=(
    git clang-format clang-tidy libclang-rt-14-dev libgtest-dev libgmock-dev libbenchmark-dev libsigc++-2.0-dev
    sqlite3 debootstrap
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

installed=$(dpkg-query -W -f='${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p')
missing=$(printf '%s\n' "${PACKAGES[@]}" | grep -vxF "$installed" || true)
if [ -n "$missing" ]; then
    say "Installing" $missing
    sudo=$([ "$(id -u)" = 0 ] || echo sudo)
    $sudo apt-get update -q
    $sudo env DEBIAN_FRONTEND=noninteractive apt-get install -yq --no-install-recommends $missing
fi

# Lets every clone on this machine reuse what another one has compiled.
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros
