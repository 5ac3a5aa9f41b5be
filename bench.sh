#!/bin/bash
# Builds and runs the benchmarks; arguments go to Google Benchmark (--benchmark_filter=frame).
# Prints "ratio NAME VALUE" for each pair NAME/ours and NAME/yardstick, and "report NAME VALUE UNIT" for each report/NAME.
set -euo pipefail
cd "$(dirname "$0")"
source scripts/setup.sh

say "Building the benchmarks"
build release benchmarks

say "Running each benchmark several times"
results=build/release/benchmarks.json
build/release/bench/benchmarks --benchmark_repetitions=9 --benchmark_min_time=0.1 \
    --benchmark_enable_random_interleaving=true --benchmark_display_aggregates_only=true \
    --benchmark_out=$results --benchmark_out_format=json "$@"

if grep '"error_message"' $results | sort -u >&2; then exit 1; fi # each stands above, behind its benchmark's name

say "Medians of CPU time"
awk -F'": "?|"?,?$' '
    BEGIN { nanoseconds["ns"] = 1; nanoseconds["us"] = 1e3; nanoseconds["ms"] = 1e6; nanoseconds["s"] = 1e9 }
    /"name"/ { name = $2; figure = "" }
    /"cpu_time"/ { time = $2 }
    /"time_unit"/ { unit = $2 }
    /"figure"/ { figure = $2 }
    /"label"/ { label = $2 }
    !/^ *}/ || !sub(/(\/iterations:[0-9]+)?(\/repeats:[0-9]+)?_median$/, "", name) { next }
    sub(/^report\//, "", name) { printf "report %s %.4g %s\n", name, figure == "" ? time : figure, figure == "" ? unit : label; next }
    sub(/\/ours$/, "", name) { ours[name] = time * nanoseconds[unit] }
    sub(/\/yardstick$/, "", name) { yardstick[name] = time * nanoseconds[unit] }
    END { for (name in ours) if (name in yardstick) printf "ratio %s %.2f\n", name, ours[name] / yardstick[name] }
' $results | sort
