#!/bin/bash
# Three players in processes of their own join one room of room_server; the first, its master, is killed on the way.
# Fails unless the other two see each other walk before and after.
set -euo pipefail
cd "$(dirname "$0")/.."
source scripts/setup.sh

say "Building the room server and the walker"
build release room_server room_walker

say "Walking"
address=127.0.0.1:${1:-17901}
log=$(mktemp -d)
build/release/room_server "$address" >"$log/server" &
server=$!
trap 'kill $server; rm -rf "$log"' EXIT
sleep 0.3
build/release/room_walker Anna 60 "$address" >"$log/anna" &
anna=$!
sleep 0.5
build/release/room_walker Boris 22 "$address" >"$log/boris" &
boris=$!
build/release/room_walker Clara 22 "$address" >"$log/clara" &
clara=$!
sleep 5
kill -9 $anna
wait $boris $clara
cat "$log/server"
for name in boris clara; do
    say "What $name saw"
    cat "$log/$name"
    grep -q "Anna at" "$log/$name"
    grep -q "Anna is gone" "$log/$name"
    grep -q "is master now" "$log/$name"
    sed '1,/Anna is gone/d' "$log/$name" | grep -q " at "
done
