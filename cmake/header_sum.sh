#!/usr/bin/env bash
# header_sum.sh COMPILER HEADER SUM: writes a digest of the header and all of ours that it includes.
set -euo pipefail
"$1" -std=c++20 -Isrc -MM -MG "$2" | tr -d '\\' | tr -s ' ' '\n' | grep -E '^(cmake|src)/' | sort -u |
  xargs sha256sum >"$3"
