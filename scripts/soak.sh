#!/bin/bash
# Plays rough battles with new seeds under the sanitizers, on all cores: scripts/soak.sh MINUTES [FIRST-SEED]
# A bad one is repeated by: build/sanitize/playtest rough --seed SEED
set -euo pipefail
cd "$(dirname "$0")/.."
minutes=${1:?usage: scripts/soak.sh MINUTES [FIRST-SEED]}
first=${2:-$((RANDOM * 10000))}
source scripts/setup.sh

say "Building"
for preset in release sanitize; do
    build $preset playtest
done

say "Twenty battles in a row"
build/release/playtest in-a-row

say "A monkey in the hangar, for an hour of the game's time"
build/release/playtest monkey --seed $first

say "Rough battles for $minutes minutes, from seed $first"
results=build/sanitize/soak.txt
end=$((SECONDS + minutes * 60))
cores=$(nproc)
for ((core = 0; core < cores; ++core)); do
    for ((seed = first + core; SECONDS < end; seed += cores)); do
        build/sanitize/playtest rough --seed $seed || echo "FAILED seed $seed"
    done &
done | tee $results

failed=$(grep -c ^FAILED $results || true)
say "$(grep -c '^good\|^bad' $results) battles were played to their end; $failed failed"
[ "$failed" = 0 ]
