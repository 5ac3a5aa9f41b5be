#!/bin/bash
# Builds and runs the benchmarks; arguments go to Google Benchmark (--benchmark_filter=frame).
# Prints "ratio NAME VALUE" for each pair NAME/ours and NAME/yardstick, and "report NAME VALUE UNIT" for each report/NAME.
set -euo pipefail
cd "$(dirname "$0")"
source scripts/setup.sh

say "Building the benchmarks"
cmake --preset release >/dev/null
cmake --build --preset release --target benchmarks

say "Running each benchmark several times"
results=build/release/benchmarks.csv
build/release/bench/benchmarks --benchmark_repetitions=9 --benchmark_min_time=0.1 \
    --benchmark_enable_random_interleaving=true --benchmark_display_aggregates_only=true \
    --benchmark_out=$results --benchmark_out_format=csv "$@"

say "Medians of CPU time"
awk -F, '
    BEGIN { nanoseconds["ns"] = 1; nanoseconds["us"] = 1e3; nanoseconds["ms"] = 1e6; nanoseconds["s"] = 1e9 }
    { gsub(/"/, "", $1) }
    !sub(/_median$/, "", $1) { next }
    sub(/^report\//, "", $1) { printf "report %s %.4g %s\n", $1, $4, $5; next }
    sub(/\/ours$/, "", $1) { ours[$1] = $4 * nanoseconds[$5] }
    sub(/\/yardstick$/, "", $1) { yardstick[$1] = $4 * nanoseconds[$5] }
    END { for (name in ours) if (name in yardstick) printf "ratio %s %.2f\n", name, ours[name] / yardstick[name] }
' $results | sort
