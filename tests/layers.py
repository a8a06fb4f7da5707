#!/usr/bin/env python3
"""Who may include whom.

The ground knows no feature: the services see what lies below them, player data see the services and what
a player owns, his heroes, gear and line-up. What puts the game together lies on top, and nobody sees it.

State stands below the pages: pools, records and formulas of the game include no page, also not by way of
other headers. One that wants a page opened names it."""
import re
import sys
from pathlib import Path

SOURCES = Path("src")
PAGES = "ui/ui_framwork.h"  # the base of all of them
STATE = re.compile(r"playerdata/.*|.*_(pool|pool_dt|rules|formula)\.(h|cpp)")

BELOW = {"engine", "framework", "net", "tables", "looks"}
SEES = {"engine": set(), "framework": {"engine"}, "looks": {"engine"}, "net": {"engine", "framework"},
        "tables": {"engine", "framework"}, "services": BELOW,
        "playerdata": BELOW | {"services", "cards", "equipment", "team"}}
TOP = "assembly"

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


def folder(name):
    return name.partition("/")[0]


def may_include(name, header):
    own, other = folder(name), folder(header)
    if own in (other, "main.cpp") or "/" not in header:
        return True
    return other != TOP and other in SEES.get(own, {other})


state = [name for name in sorted(files) if STATE.fullmatch(name) and folder(name) != TOP]
faults = [way for way in map(way_to_pages, state) if way]
faults += [(name, header) for name in sorted(files) for header in includes[name]
           if not may_include(name, header)]
for way in faults:
    print(" -> ".join(way))
sys.exit(len(faults) > 0 or not state)
