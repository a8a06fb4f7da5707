#!/usr/bin/env python3
"""State stands below the pages: pools, records and formulas of the game include no page, also not
by way of other headers. One that wants a page opened names it."""
import re
import sys
from pathlib import Path

SOURCES = Path("src")
PAGES = "ui/ui_framwork.h"  # the base of all of them
STATE = re.compile(r"playerdata/.*|.*_(pool|pool_dt|rules|formula)\.(h|cpp)")
LISTS_OF_PAGES = {"ui/ui_profab_pool.h", "ui/ui_profab_pool.cpp"}

files = {str(p.relative_to(SOURCES)): p for p in SOURCES.rglob("*") if p.suffix in (".h", ".cpp")}
includes = {name: re.findall(r'^#include "([^"]+)"', path.read_text(), re.M)
            for name, path in files.items()}


def way_to_pages(name):
    """The includes that lead from a file to the pages, or nothing."""
    ways, seen = [[name]], {name}
    for way in ways:
        if way[-1] == PAGES:
            return way
        for header in includes.get(way[-1], []):
            if header not in seen:
                seen.add(header)
                ways.append([*way, header])
    return None


state = [name for name in sorted(files) if STATE.fullmatch(name) and name not in LISTS_OF_PAGES]
faults = [way for way in map(way_to_pages, state) if way]
for way in faults:
    print(" -> ".join(way))
sys.exit(len(faults) > 0 or not state)
