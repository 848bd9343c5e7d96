#!/usr/bin/env bash
# tools/check-layout.sh   Names the places in the code that .clang-format lays out otherwise.
# With --mend it lays them out.
set -euo pipefail
cd "$(dirname "$0")/.."
how="--dry-run --Werror"
if [ "${1:-}" = --mend ]; then how=-i; fi
find src extras tests benchmarks \( -name '*.h' -o -name '*.cpp' \) -print0 | xargs -0 -n 100 -P 4 clang-format $how
