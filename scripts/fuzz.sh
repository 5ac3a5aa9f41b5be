#!/bin/bash
# Feeds a fuzz target for some seconds: scripts/fuzz.sh NAME [SECONDS], NAME being a file of fuzz/ without its ending.
# New inputs are kept in build/fuzz/corpus/NAME; an input that fails is written to the current folder.
set -euo pipefail
cd "$(dirname "$0")/.."
name=${1:?usage: scripts/fuzz.sh NAME [SECONDS]}
seconds=${2:-60}
source scripts/setup.sh

say "Building the fuzz target $name"
build fuzz "fuzz_$name"

say "Fuzzing for $seconds seconds"
corpus=build/fuzz/corpus/$name
mkdir -p "$corpus" "fuzz/seeds/$name"
options=(-timeout=5)
# Whole games: few inputs fit into a minute, so each is long; and the thread that watches memory would block a fork.
if grep -q WholeGames.h "fuzz/$name.cpp"; then
    options=(-timeout=200 -report_slow_units=200 -max_len=2500 -len_control=0 -rss_limit_mb=0 -malloc_limit_mb=2048)
fi
"build/fuzz/fuzz/fuzz_$name" "$corpus" "fuzz/seeds/$name" -max_total_time="$seconds" "${options[@]}" -print_final_stats=1
