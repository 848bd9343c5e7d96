#!/usr/bin/env bash
# tools/check-texts.sh   Refuses texts in the code whose key, such as "General/OK", is not listed in content/.
set -euo pipefail
cd "$(dirname "$0")/.."
sed -n 's/^ *- "\(.*\)" *$/\1/p' content/localization/keys.yaml | awk '
  FILENAME == "-" {
    split($0, key, "/")
    known[$0] = isCategory[key[1]] = 1
    next
  }
  /^ *(#|\/\/)/ { next }
  {
    count = split($0, quoted, "\"")
    for (i = 2; i <= count; i += 2) {
      split(quoted[i], key, "/")
      if (quoted[i] !~ "^[A-Za-z]+/." || !(key[1] in isCategory) || quoted[i] in known) continue
      printf "%s:%s: error: content/localization/keys has no \"%s\"\n", FILENAME, FNR, quoted[i]
      bad = 1
    }
  }
  END { exit bad }' - $(find src extras -name '*.cpp' -o -name '*.h') >&2
