#!/usr/bin/env python3
"""build.py [name ...]  renders all sounds, or those whose names begin with one of the arguments, into assets/sounds."""
import os, sys
from multiprocessing import Pool
from effects import EFFECTS
from music import MUSIC
from soundkit import save

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "assets", "sounds")


def make(name):
    takes = [MUSIC[name]().master()] if name in MUSIC else EFFECTS[name]()
    for i, x in enumerate(takes if isinstance(takes, list) else [takes]):
        save(os.path.join(OUT, name + (f"_{i + 1}" if isinstance(takes, list) and len(takes) > 1 else "") + ".ogg"), x, 4)
    return name


if __name__ == "__main__":
    names = [n for n in [*MUSIC, *EFFECTS] if len(sys.argv) < 2 or n.startswith(tuple(sys.argv[1:]))]
    with Pool() as pool:
        for n in pool.imap_unordered(make, names, 1):
            print(n)
