#!/usr/bin/env bash
# How long the message catalogue takes to compile: the CPU time of all its sources, without ccache.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/../build/fast"
export CCACHE_DISABLE=1
allowed=90

# Each source as the build compiles it, but into nothing.
commands() {
  ninja -t commands JSONStruct | grep -- ' -c .*/JSONStruct/' |
    sed -E 's| -MD -MT [^ ]+ -MF [^ ]+||; s| -o [^ ]+| -o /dev/null|'
}

TIMEFORMAT='%U %S'
seconds=$({ time commands | xargs -P 2 -d '\n' -n 1 sh -c; } 2>&1 | awk 'END { printf "%.0f", $1 + $2 }')
verdict=PASS
[ "$seconds" -le "$allowed" ] || verdict=FAIL
echo "$verdict  message catalogue compiled in $seconds CPU seconds (at most $allowed)"
[ $verdict = PASS ]
