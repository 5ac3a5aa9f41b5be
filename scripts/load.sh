#!/bin/bash
# scripts/load.sh [SECONDS [FOLDER]]: delay, processor and memory of both servers with 100 and with 1,000 players.
# FOLDER holds programs that are built already.
set -euo pipefail
cd "$(dirname "$0")/.."

seconds=${1:-20}
programs=${2:-build/release}
if [ $# -lt 2 ]; then
    source scripts/setup.sh
    say "Building the servers and their load"
    build release room_server gathmor_server load
fi

ulimit -n "$(ulimit -Hn)"
folder=$(mktemp -d -p "$programs") # on a real disk, which /tmp need not be
server=
trap '[ -z "$server" ] || kill $server; rm -rf "$folder"' EXIT

# measure KIND PLAYERS SERVER...: the server says its address in its first line
measure() {
    : >"$folder/log"
    "${@:3}" --per-address "$2" >>"$folder/log" 2>&1 &
    server=$!
    until address=$(grep -m1 -oE '127\.0\.0\.1:[0-9]+' "$folder/log"); do
        kill -0 $server
        sleep 0.1
    done
    "$programs/load" "$1" --players "$2" --seconds "$seconds" --server "$address" --process $server
    kill $server
    wait $server
    server=
}

for players in 100 1000; do
    measure rooms $players "$programs/room_server" 127.0.0.1:0
done
for players in 100 1000; do
    measure requests $players "$programs/gathmor_server" --port 0 --data "$folder/$players" --bundles "$folder"
done
