#!/bin/bash
# Kills first starts of the game: one after each step that it prints, then 20 at random moments (or as many as the first
# argument says), each with a new device folder and a new server. Fails unless the next start from that folder reaches
# the hangar, with the account that the device already knew.
set -euo pipefail
cd "$(dirname "$0")/.."
source scripts/setup.sh

say "Building the game"
build release gathmor

work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
ln -s "$PWD"/{build,content,settings} "$work"
cd "$work" # the game's own server keeps its accounts in the current folder

start=(build/release/gathmor --headless --until hangar --data device)
device_id() { grep -o '"GUID_.*"' device/prefs.json 2>/dev/null || true; }

# A first start whose steps can be read from descriptor 3.
begin() {
    rm -rf device server-data
    exec 3< <(exec "${start[@]}" 2>/dev/null)
    pid=$!
}

failures=0
end() {
    kill -9 $pid 2>/dev/null || true # it may have ended by itself
    wait $pid 2>/dev/null || true
    exec 3<&-
    local known result=ok
    known=$(device_id)
    timeout 30 "${start[@]}" >steps 2>log || result=FAILED
    [[ -z $known || $known == "$(device_id)" ]] || result="FAILED (another account)"
    echo "$result: killed $1"
    [ "$result" = ok ] && return
    failures=$((failures + 1))
    cat steps log
}

say "A whole first start"
"${start[@]}" 2>/dev/null | tee steps
steps=$(($(wc -l <steps) - 1))
milliseconds=$(awk 'END { print int($3 * 1000) }' steps)

say "Killed after each step"
for ((step = 1; step <= steps; ++step)); do
    begin
    for ((i = 0; i < step; ++i)); do read -r line <&3; done
    end "after: $line"
done

say "Killed at random moments"
for ((i = 0; i < ${1:-20}; ++i)); do
    begin
    moment=$(printf '0.%03d' $((RANDOM % milliseconds)))
    sleep "$moment"
    end "after $moment s"
done

say "$failures of $((steps + ${1:-20})) next starts failed"
[ "$failures" = 0 ]
