#!/bin/bash
# What a newcomer meets: the last commit's ./play.sh to the hangar on a bare Debian 12 and 13, and again where libraries of
# the tests are installed already. Takes root and 4 GB. Where no bare system can be made, it says why and ends well.
set -euo pipefail
cd "$(dirname "$0")/.."
system=$PWD/build/newcomer

skip() {
    echo "Not tried, as no bare system can be made here: $*" >&2
    exit 0
}

[ "$(id -u)" = 0 ] || skip "that takes root"
source scripts/setup.sh

if [ "${1-}" != --inside ]; then
    private=(unshare --mount --pid --mount-proc --fork --kill-child)
    "${private[@]}" true || skip "this machine allows no mounts"
    # All mounts lie in a namespace that ends with its processes, and those end with this script, however it does.
    remove() { rm -rf --one-file-system "$system" "$system.log"; }
    trap 'kill -KILL $inside 2>/dev/null && wait; remove || { sleep 1; remove; }' EXIT
    for release in bookworm trixie; do
        remove
        setpriv --pdeathsig KILL "${private[@]}" "$0" --inside $release &
        inside=$!
        wait $inside
    done
    exit
fi

# The compiler cache is this machine's own, so its size is too.
environment=(HOME=/root PATH=/usr/sbin:/usr/bin:/sbin:/bin LANG=C.UTF-8 CCACHE_MAXSIZE="$(ccache -k max_size)")
bare() { env -i "${environment[@]}" chroot "$system" "$@" </dev/null; }

release=$2
say "Making a bare system ($release)"
own=$(. /etc/os-release && echo "$VERSION_CODENAME")
sources=$(apt-get indextargets --format 'deb $(REPO_URI) $(RELEASE) $(COMPONENT)' 'Identifier: Packages' |
    grep -E " $own(-updates|-security)? main$" | sed "s/ $own/ $release/" | sort -u) || skip "this machine knows no package server"
mkdir -p "$system/etc/dpkg/dpkg.cfg.d"
echo force-unsafe-io >"$system/etc/dpkg/dpkg.cfg.d/fast" # it need not outlive a power cut
server=$(awk '/ '$release' main/ { print $2 }' <<<"$sources")
timeout 900 debootstrap --variant=minbase $release "$system" "$server" >"$system.log" 2>&1 ||
    skip "$(tail -n 3 "$system.log")"
echo "$sources" >"$system/etc/apt/sources.list"
apt-config dump | grep -E '^Acquire::(http|https|Check|Retries|Languages)' >"$system/etc/apt/apt.conf.d/machine" || true
cp /etc/resolv.conf "$system/etc/"
bare apt-get update -q -o APT::Update::Error-Mode=any || skip "the package server doesn't answer"

mount -t proc proc "$system/proc"
mount --rbind /dev "$system/dev"
mkdir -p "$system/root/.cache/ccache"
mount --bind "$(ccache -k cache_dir)" "$system/root/.cache/ccache"

play() {
    rm -rf "$system/root/gathmor"
    mkdir "$system/root/gathmor"
    git archive HEAD | tar -x -C "$system/root/gathmor"
    bare /root/gathmor/play.sh --headless --until hangar
}
say "Playing on it"
play
say "Playing where libraries of the tests are installed"
bare apt-get install -yq --no-install-recommends libgtest-dev libbenchmark-dev >/dev/null
play
