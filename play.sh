#!/bin/bash
# Builds the game and starts it; all arguments go to the game.
set -euo pipefail
cd "$(dirname "$0")"
source scripts/setup.sh

say "Building the game"
cmake --preset release >/dev/null
cmake --build --preset release --target gathmor

say "Starting the game"
exec build/release/gathmor "$@"
