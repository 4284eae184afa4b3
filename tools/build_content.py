#!/usr/bin/python3
"""Makes what the game reads out of content/: build_content.py OUT. docs/content.md says what comes out.

Each step runs only when one of its sources, or its own code, has changed. A mistake in a source stops the build with
`file:line: what is wrong`."""
import os, sys
from concurrent.futures.process import BrokenProcessPool

sys.dont_write_bytecode = True
sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from content.steps import Builder, Mistake


# Name, module of tools/content that does it, sources (files or folders, from the repository's top). Steps run in this
# order; `after` names the steps whose result a step reads.
STEPS = [
    ("art", "art.build", ["content/art", "tools/art"], []),
    ("sounds", "sounds.build", ["content/sounds", "tools/sounds"], []),
    ("fonts", "fonts", ["content/fonts"], []),
    ("scenes", "copies", ["content/scenes", "content/templates", "content/animations"], []),
    ("texts", "texts", ["content/texts", "content/master"], []),
    ("stages", "stages", ["content/stages"], []),
    ("master", "master", ["content/master", "content/texts", "content/stages"], []),
    ("locks", "locks", ["src", "content/templates", "content/master", "content/stages", "server/replies"], []),
    ("names", "references", ["src", "content/scenes", "content/templates"], ["texts", "sounds", "master", "art"]),
    ("packages", "packages", [], ["art", "sounds", "master"]),
]


def main():
    if len(sys.argv) != 2:
        sys.exit("usage: build_content.py OUT")
    try:
        with Builder(sys.argv[1]) as builder:
            for step in STEPS:
                builder.Run(*step)
    except Mistake as mistake:
        sys.exit(str(mistake))
    except BrokenProcessPool:
        sys.exit("content: a process that drew or played for the build has ended before it was done; was there too little memory?")


if __name__ == "__main__":                      # the build's own processes may read this file again when they begin
    main()
