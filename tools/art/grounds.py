#!/usr/bin/env python3
"""Combines the tiles in tools/art/grounds into the ground beneath the boards: drawing one opaque picture costs less per frame than
135 tiles. Run it again after changing a tile.

grounds.py    writes assets/pictures/grounds
"""
import pathlib
import random
import re
from check import ASSETS

TILES = pathlib.Path(__file__).with_suffix("")
TILE = 160
COLUMNS = 9                     # 13.1 units: as wide as the widest screen
WHOLE, HALF = 15, 8             # rows: 21.8 units for the tallest screen; the two halves of a duel meet between the boards
FLOWER = ('<g transform="translate({x} {y}) scale({s})">' + "".join(f'<circle cx="{x}" cy="{y}" r="5.5" fill="{{c}}"/>' for x, y in ((0, -7), (7, 0), (0, 7), (-7, 0)))
          + '<circle r="4.5" fill="#FFD24A"/></g>')
LEAF = '<path transform="translate({x} {y}) rotate({r}) scale({s})" d="M-12 0 C-5 -9 6 -8 12 0 C6 8 -5 9 -12 0 Z" fill="{c}"/>'
# The garden is dry and full of leaves while the castle is in ruins, and in full flower at the last stage.
STAGES = {
    "KitchenStage0": ('<rect width="100%" height="100%" fill="#E0B85A" fill-opacity=".2"/>', LEAF, ("#D9A24A", "#C98B3E", "#E5BE62"), 26),
    "KitchenStage1": ("", FLOWER, ("#FFFDF0", "#FFFDF0", "#FFE3EC"), 18),
    "KitchenStage2": ("", FLOWER, ("#FFFDF0", "#FF9FB8", "#FFD98A", "#B9A2F5"), 46),
}


def tile(look, kind):
    text = (TILES / f"{look}_ground_{kind}.svg").read_text()
    return re.sub(r"<!--.*?-->|</?svg[^>]*>", "", text, flags=re.S).strip()


def write(name, look, rows, first=0, over="", scattered=""):
    """Writes a ground. With `first`, the checkerboard continues from the other half of a duel."""
    places = "".join(f'<use href="#{"ab"[(x + y + first) % 2]}" x="{x * TILE}" y="{y * TILE}"/>' for y in range(rows) for x in range(COLUMNS))
    width, height = COLUMNS * TILE, rows * TILE
    tiles = "".join(f'<g id="{k}">{tile(look, k)}</g>' for k in "ab")
    # Visible through the hairline gaps between the tiles.
    behind = re.search('fill="(#[0-9A-F]+)"', tile(look, "b")).group(1)
    text = (f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {width} {height}" width="{width}" height="{height}" data-ppu="110">\n'
            f'<!-- Made by tools/art/grounds.py -->\n<defs>{tiles}</defs>\n<rect width="100%" height="100%" fill="{behind}"/>{places}\n{over}{scattered}\n</svg>\n')
    (ASSETS / "pictures/grounds" / f"{name}.svg").write_text(text)


def scatter(shape, colours, count, rows, seed):
    luck = random.Random(seed)
    return "".join(shape.format(x=luck.randrange(20, COLUMNS * TILE - 20), y=luck.randrange(20, rows * TILE - 20), r=luck.randrange(360),
                                s=luck.choice((0.8, 1, 1.15)), c=luck.choice(colours)) for _ in range(count))


(ASSETS / "pictures/grounds").mkdir(exist_ok=True)
for look in ("cellar", "lair"):
    write(f"ground_{look}", look, WHOLE)
write("ground_garden", "garden", WHOLE, scattered=scatter(FLOWER, ("#FFFDF0",), 34, WHOLE, 7))
for stage, (over, shape, colours, count) in STAGES.items():
    write(f"Background_{stage}_Enemy", "garden", HALF, 0, over, scatter(shape, colours, count, HALF, stage))
    write(f"Background_{stage}_Own", "garden", HALF, HALF, over, scatter(shape, colours, count, HALF, stage + "own"))
