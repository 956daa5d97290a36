#!/usr/bin/env bash
# How long the message catalogue takes to compile: the CPU time of all its sources, without ccache.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/../build/h16f"

allowed=90
export CCACHE_DISABLE=1

# Each source as the build compiles it, but into nothing.
ninja -t commands JSONStruct | grep -- ' -c .*/JSONStruct/' |
  sed -E 's| -MD -MT [^ ]+ -MF [^ ]+||; s| -o [^ ]+| -o /dev/null|' >compile-bench.sh

# Two at a time: more would slow each other down on the shared halves of a core.
seconds=$(
  TIMEFORMAT='%U %S'
  { time xargs -P 2 -d '\n' -n 1 sh -c <compile-bench.sh; } 2>&1 | awk 'END { printf "%.0f", $1 + $2 }'
)
[ "$seconds" -le "$allowed" ] && verdict=PASS || verdict=FAIL
echo "$verdict  message catalogue compiled in $seconds CPU seconds (at most $allowed)"
[ $verdict = PASS ]
