#!/bin/bash
# Runs clang-tidy over the sources of src/ that differ from the main branch, since a full run takes minutes; --all takes all.
set -euo pipefail
cd "$(dirname "$0")/.."
source scripts/setup.sh

if [ "${1-}" = --all ]; then
    files=$(git ls-files 'src/*.cpp')
else
    files=$(git diff --name-only --diff-filter=d "$(git merge-base HEAD main)" -- 'src/*.cpp')
fi
say "Linting $(wc -w <<<"$files") files"
[ -n "$files" ] || exit 0
cmake --preset lint >/dev/null
cmake --build build/lint --target CMakeFiles/engine.dir/cmake_pch.hxx.pch >/dev/null
xargs -n 1 -P "$(nproc)" clang-tidy -p build/lint --quiet <<<"$files" 2> >(grep -v 'warnings\? generated' >&2)
