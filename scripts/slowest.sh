#!/bin/bash
# Builds everything anew without the compiler cache; prints the slowest files and the CPU seconds for each 1,000 lines.
set -euo pipefail
cd "$(dirname "$0")/.."
source scripts/setup.sh
export CCACHE_DISABLE=1 TIMEFORMAT='%U %S'

say "Building everything anew in build/timing"
rm -rf build/timing
cmake --preset release -B build/timing >/dev/null
exec 3>&1
cpu=$({ time cmake --build build/timing >&3 2>&3; } 2>&1)

say "Slowest files (seconds, all cores busy)"
awk '/\.(o|gch)\t/ { printf "%6.1f %s\n", ($2 - $1) / 1000, $4 }' build/timing/.ninja_log | sort -rn | sed -n 1,20p

lines=$(git ls-files -z 'src/*.h' 'src/*.cpp' 'tests/*.h' 'tests/*.cpp' | xargs -0 cat | wc -l)
say "Clean build"
awk -v lines="$lines" '{ cpu = $1 + $2; printf "%.0f CPU seconds, %d lines: %.1f for each 1,000 lines\n", cpu, lines, cpu * 1000 / lines }' <<<"$cpu"
