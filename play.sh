#!/bin/bash
# Builds the game and starts it; all arguments go to the game. With --ground first: the test ground of the engine instead.
set -euo pipefail
cd "$(dirname "$0")"
source scripts/setup.sh play

program=gathmor
if [ "${1-}" = --ground ]; then
    program=ground
    shift
fi
say "Building the game"
build release $program bundles gathmor_server room_server # an older server could not read what this game stores

say "Starting the game"
exec build/release/$program "$@"
