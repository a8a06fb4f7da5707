"""groups.py FOLDER SOURCE...: writes files into the folder that include several sources each, and
prints what to compile in place of the sources, separated by semicolons.

Most of what a source costs is what it includes, so eight as one take as long as three alone. A source
that changes later leaves its group for good: whoever works on it waits for it only.
"""
import os
import re
import sys
from pathlib import Path

MOST_IN_A_GROUP = 8
MOST_CHARACTERS = 30_000  # so that none takes more memory than a small machine has for it

# g++ warns of types that headers should not have.
FIRST_LINES = '''#ifndef __clang__
#pragma GCC diagnostic ignored "-Wsubobject-linkage"
#endif
'''

# What a source has for itself: functions that lie in a namespace without a name, constants and types.
# Functions and types outside of classes start their line.
OWN_PART = re.compile(r'^namespace \{$.*?^\}  // namespace$', re.M | re.S)
FUNCTIONS = re.compile(r'^\w[^(\n]* [*&]?(\w+)\(', re.M)
OTHERS = re.compile(r'\b(k[A-Z]\w*)(?:\[\w*\])?(?: =|\{)'
                    r'|^(?:struct|class|enum|enum class) (\w+)|^using (\w+) =', re.M)
# Nobody can say what names these bring in, and commands are called like their records: such sources
# stand last in their group.
OPEN = re.compile(r'^\s*using namespace\b|^using enum (?:\w*Command|EM_NeedLevel)\b|^#define\b', re.M)


def own_names(code):
    functions = [name for part in OWN_PART.findall(code) for name in FUNCTIONS.findall(part)]
    others = [name for names in OTHERS.findall(code) for name in names if name]
    return set(functions + others)


def new_groups(sources):
    """In none of them a source uses a name that an earlier one has for itself: the compiler would not
    always notice."""
    groups = []  # sources, their names, whether another one may follow, their characters
    codes = {source: source.read_text(encoding='utf-8') for source in sources}
    for source in sorted(sources, key=lambda source: OPEN.search(codes[source]) is not None):
        words = set(re.findall(r'\w+', codes[source]))
        fitting = next((group for group in groups if group[2] and len(group[0]) < MOST_IN_A_GROUP
                        and group[3] + len(codes[source]) <= MOST_CHARACTERS
                        and not group[1] & words), None)
        if fitting is None:
            groups.append(fitting := [[], set(), True, 0])
        fitting[0].append(source)
        fitting[1] |= own_names(codes[source])
        fitting[2] = not OPEN.search(codes[source])
        fitting[3] += len(codes[source])
    return [group[0] for group in groups]


def write_group(file, sources):
    lines = [f'#include "{os.path.relpath(source, file.parent)}"\n' for source in sources]
    file.write_text(FIRST_LINES + ''.join(lines))


def read_group(file):
    names = re.findall('#include "(.*)"', file.read_text())
    return [Path(os.path.relpath(file.parent / name)) for name in names]


def main(folder, *sources):
    folder = Path(folder)
    sources = sorted(Path(os.path.relpath(source)) for source in sources)
    if not folder.exists():
        groups = new_groups(sources)
        folder.mkdir(parents=True)
        for number, group in enumerate(groups):
            write_group(folder / f'{number}.cpp', group)
    compiled = set(sources)
    for file in folder.iterdir():
        written = file.stat().st_mtime
        group = read_group(file)
        unchanged = [s for s in group if s in compiled and s.stat().st_mtime < written]
        if unchanged != group:
            write_group(file, unchanged)
        if len(unchanged) > 1:
            compiled = compiled.difference(unchanged) | {file}
    print(';'.join(str(file.absolute()) for file in sorted(compiled)), end='')


main(*sys.argv[1:])
