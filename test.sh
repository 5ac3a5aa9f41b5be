#!/bin/bash
# Checks the formatting, builds everything and runs all tests. With --sanitize: under AddressSanitizer and UBSan.
set -euo pipefail
cd "$(dirname "$0")"
source scripts/setup.sh

case "${1-}" in
    "") preset=release ;;
    --sanitize) preset=sanitize ;;
    *) echo "usage: ./test.sh [--sanitize]" >&2; exit 2 ;;
esac

say "Checking the formatting"
if is_ours clang-format; then
    git ls-files -z '*.h' '*.cpp' | xargs -0 -r -n 50 -P "$(nproc)" clang-format --dry-run -Werror
fi

say "Building ($preset)"
build $preset

say "Running the tests ($preset)"
ctest --test-dir build/$preset -j "$(nproc)" --output-on-failure --no-tests=error --progress

[ $preset = sanitize ] || scripts/lint.sh
