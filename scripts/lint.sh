#!/bin/bash
# Checks the rules for includes and the files that comments name, then runs clang-tidy over the sources of src/ that differ
# from the main branch, each alone. --all takes all sources, in the batches in which they are compiled.
set -euo pipefail
cd "$(dirname "$0")/.."
source scripts/setup.sh

say "Checking the includes"
# What nearly every file includes must not drag a subsystem along, or each edit of that one rebuilds the game.
if git grep -n '#include "game/' -- 'src/game/core/*.h' 'src/game/data/*.h' | grep -vE '"game/(core|data)/'; then
    echo "A header of core/ or data/ includes only those two of the game's folders." >&2
    exit 1
fi
if git grep -n '#include ".*/' -- src/rules | grep -v '"engine/' || git grep -nE '#include "(game|app)/' -- src/engine src/server; then
    echo "engine, rules and server include nothing of the game, and rules only the engine." >&2
    exit 1
fi
if git grep -n '#include ".*/GameData.h"' -- 'src/*.h'; then
    echo "No header includes GameData.h." >&2
    exit 1
fi

say "Checking the files that comments and documents name"
lost=$({ git grep -hE '\.(cpp|h)\b' -- 'docs/*.md' README.md 'src/*' 'tests/*' 'content/*.json' | grep -v '#include' |
    grep -oE '\b([A-Za-z0-9_]+/)*[A-Z][A-Za-z0-9_.]*\.(cpp|h)\b'
    git grep -hoE '\b([A-Za-z0-9_]+/)*[A-Za-z0-9_.]+\.json\b' -- 'docs/*.md' README.md 'content/*.json'; } | sort -u |
    awk 'NR == FNR { for (path = $0; path; path = slash ? substr(path, slash + 1) : "") { known[path]; slash = index(path, "/") } next }
         !($0 in known)' <(git ls-files) -)
if [ -n "$lost" ]; then
    echo "There is no such file (any more): $lost" >&2
    exit 1
fi
# In docs/rules.md a figure or function stands behind its file, and no two files have a name that it gives.
lost=$(awk 'NR == FNR { for (path = $0; path; path = slash ? substr(path, slash + 1) : "") { ++files[path]; known[path] = $0; slash = index(path, "/") } next }
            /^\| / {
                count = split($0, parts, "`")
                for (i = 2; i < count; i += 2) {
                    if (parts[i] in known) {
                        file = known[parts[i]]
                        if (files[parts[i]] > 1) print "another " parts[i]
                        if (!(file in text)) while ((getline line < file) > 0) text[file] = text[file] line
                    } else if (!index(text[file], parts[i])) print parts[i] " in " file
                }
            }' <(git ls-files) docs/rules.md)
if [ -n "$lost" ]; then
    echo "docs/rules.md names what is gone or not the only one: $lost" >&2
    exit 1
fi

configure release
if [ "${1-}" = --all ]; then
    files=$(sed -n 's/^ *"file": "\(.*\)",\?$/\1/p' build/release/compile_commands.json |
        xargs -d '\n' realpath --relative-to=. | grep -E '^(build/release/CMakeFiles/.*/Unity|src)/')
else
    files=$(git diff --name-only --diff-filter=d "$(git merge-base HEAD main)" -- 'src/*.cpp')
fi
say "Linting $(wc -w <<<"$files") files"
[ -n "$files" ] && is_ours clang-tidy || exit 0
cmake --build build/release --target $(ninja -C build/release -t targets all | grep -oE '^[^:]*cmake_pch.hxx.pch') -- --quiet
xargs -n 1 -P "$(nproc)" clang-tidy -p build/release --quiet <<<"$files" 2> >(grep -v 'warnings\? generated' >&2)
