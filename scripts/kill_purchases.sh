#!/bin/bash
# Kills the game 50 times (or as often as the first argument says), and the server as often, at random moments of
# purchases and of a battle's end. After each kill the game starts anew. Fails unless it then shows the stored account,
# and that has changed by the whole deed, once, or not at all; by the whole deed if the player was told so or charged.
set -euo pipefail
cd "$(dirname "$0")/.."
source scripts/setup.sh

say "Building the game and its server"
build release playtest gathmor_server

KILLS=${1:-50}
DEEDS=(pack gold battle)

work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
cp -r content/server "$work/content"
sed -i -E 's/("battleDuration": )[0-9]+/\14/; s/("refuellingTime": )[0-9]+/\11/' "$work/content/options.json"

# Its replies are late, so that many kills fall between a deed and the word of it.
start_server() {
    : >"$folder/greeting"
    build/release/gathmor_server --port "${port:-0}" --data "$folder/server" --content "$work/content" \
        --test-purchases 1 --misbehave Late=0.1 2>"$folder/greeting" &
    server=$!
    until port=$(sed -n 's/.* answers at .*://p' "$folder/greeting") && [ "$port" ]; do
        kill -0 "$server" || fail "the server did not start: $(cat "$folder/greeting")"
        sleep 0.02
    done
}

# Takes its deed from descriptor 3, and its lines can be read from 4 (src/app/playtest/Customer.h).
start_game() {
    exec 4< <(exec build/release/playtest customer "$folder" --server "127.0.0.1:$port" --seed $RANDOM \
        <"$folder/deeds" 2>>"$folder/log")
    game=$!
    exec 3>"$folder/deeds"
    read -r -u 4 _ shown || fail "the game did not reach the hangar"
}

end() {
    kill -9 "$1"
    wait "$1" 2>/dev/null || true
}

fail() {
    echo "FAILED: $*"
    tail -n 20 "$folder/log"
    exit 1
}

account() { sqlite3 -readonly -separator ' ' -cmd '.timeout 5000' "$folder/server/server.db" "SELECT $1 FROM accounts"; }

# Silver, gold, experience and pieces of the pack's consumable.
stored() {
    account "profile->>'Silver', profile->>'Gold', profile->>'Experience', IFNULL(profile->>'$.Consumables.3.count', 0)"
}

# What the holdings $2 to $5 are after the whole deed $1. A battle pays what the server has written down as its result.
after_whole() {
    local change
    case $1 in
        pack) change=(-500 0 0 5) ;;
        gold) change=(0 100 0 0) ;;
        battle) change=($(account "battle->>'$.result.stats.silverBase',
            battle->>'$.result.stats.gold' + IFNULL(battle->>'$.result.result.award.value', 0),
            battle->>'$.result.stats.experienceBase', 0")) ;;
    esac
    echo $(($2 + ${change[0]-0})) $(($3 + ${change[1]-0})) $(($4 + ${change[2]-0})) $(($5 + ${change[3]-0}))
}

# One deed $2 during which $1 is killed.
round() {
    local victim=$1 deed=$2 before=$shown moment word rest told="" confirmed=""
    moment=$(printf '0.%03d' $(((RANDOM % 100) ** 2 / 25))) # up to 0.4 s, mostly early
    echo "$deed" >&3
    read -r -u 4 word || fail "the game did not get to its $deed"
    sleep "$moment"
    end "${!victim}"
    [ "$victim" = game ] || start_server # and the game goes on with it
    while read -r -u 4 word rest; do
        told+=" $word"
        [ "$word" = charged ] || { confirmed=$rest && break; }
    done
    [ "$victim" = game ] || end "$game"
    start_game

    local now whole owed="" case="$victim killed after $moment s of $deed, told${told:- nothing}"
    now=$(stored)
    whole=$(after_whole "$deed" $before)
    [ "$shown" = "$now" ] || fail "$case: the game shows $shown, stored is $now"
    [ "${confirmed:-$now}" = "$now" ] || fail "$case: confirmed was $confirmed, stored is $now"
    [[ $deed == battle || $told == *charged* ]] && owed=$whole
    if [[ $now == "$before" && ${owed:-$now} == "$now" ]]; then
        echo "absent: $case"
    elif [ "$now" = "$whole" ]; then
        echo "whole: $case"
    else
        fail "$case: $before should have become $whole, stored is $now"
    fi
}

# With a device, an account and a server of its own.
series() {
    folder=$work/$1 port=""
    trap 'kill -9 ${game-} ${server-} 2>/dev/null || true' EXIT
    build/release/playtest customer "$folder"
    mkfifo "$folder/deeds"
    start_server
    start_game
    for ((i = 0; i < KILLS; ++i)); do round "$1" "${DEEDS[i % ${#DEEDS[@]}]}"; done
}

say "Killed at random moments"
{ series game & series server & wait; } | tee "$work/rounds"

say "In all"
sed -nE 's/^(whole|absent)(.*) after .* s of/\1\2 in/p' "$work/rounds" | sort -k 2 | uniq -c
held=$(grep -cE '^(whole|absent):' "$work/rounds" || true)
say "The account held in $held of $((2 * KILLS)) kills"
[ "$held" = $((2 * KILLS)) ]
