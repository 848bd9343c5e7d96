#!/usr/bin/env python3
"""tools/unreached.py   Names the files under src/ that neither a program nor content/ reaches: they belong into extras/.

A class is reached by an #include, by its tag or name in content/, or by its name in a string."""
import collections
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parent.parent
source = root / "src"


def name_of(path):
    """Header and source file are one thing: app/world/World."""
    return str(path.relative_to(source).with_suffix(""))


texts = collections.defaultdict(str)
headers = set()
for path in source.rglob("*.*"):
    if path.suffix in (".h", ".cpp"):
        texts[name_of(path)] += path.read_text() + "\n"
        if path.suffix == ".h":
            headers.add(name_of(path))

uses = {name: set(re.findall(r'^#include "(.+)\.h"', text, re.M)) for name, text in texts.items()}
for name in texts.keys() - headers - {"main", "server"}:
    # It is one more source file of a class: whoever reaches the class needs it.
    for header in uses[name]:
        if header in headers and header.rpartition("/")[0] == name.rpartition("/")[0]:
            uses[header] = uses[header] | {name}

homes = collections.defaultdict(set)  # of the types that are known by name
for name, text in texts.items():
    spaces = [(found.start(), found[1].replace("::", ".") + ".") for found in re.finditer(r"^namespace ([\w:]+) {", text, re.M)]
    for found in re.finditer(r"\bDESCRIBED(?:_\w+)?\((?:\w+::)*(\w+)", text):
        space = [space for start, space in spaces if start < found.start()]
        homes[(space[-1] if space else "") + found[1]].add(name)


def homes_of(called):
    """As the game looks types up: the full name counts first, and what may mean two of them means none."""
    if called in homes:
        return homes[called]
    names = [full for full in homes if full.endswith("." + called)]
    return homes[names[0]] if len(names) == 1 else set()


content = "\n".join(path.read_text() for path in (root / "content").rglob("*.yaml"))
content = re.sub(r"(^|\s)#\s.*", "", content)
open_names = ["main", "server"]
for tag in set(re.findall(r"!([A-Za-z][\w.]+)", content)):
    open_names += homes_of(tag)
for word in set(re.findall(r"\b[A-Z]\w+\b", content)):
    open_names += [home for home in homes_of(word) if home.endswith("/" + word)]

reached = set()
while open_names:
    name = open_names.pop()
    if name in reached or name not in texts:
        continue
    reached.add(name)
    open_names += uses[name]
    for word in re.findall(r'"([A-Z]\w+)"', texts[name]):
        open_names += [home for home in homes_of(word) if home.endswith("/" + word)]

left = sorted(texts.keys() - reached)
for name in left:
    print(f"src/{name} is reached by nobody: move it to extras/{name}")
sys.exit(bool(left))
