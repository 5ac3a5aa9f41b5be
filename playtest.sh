#!/bin/bash
# Builds and starts the tool that plays whole games by script; ./playtest.sh --help says what it can do.
set -euo pipefail
cd "$(dirname "$0")"
source scripts/setup.sh play

say "Building the playtest" >&2
build release playtest >&2
exec build/release/playtest "$@"
