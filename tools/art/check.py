#!/usr/bin/env python3
"""Checks pictures against the rules of the engine and of the style guide: unnamed parts, duplicate ids, forbidden
elements, missing attributes, paint outside the picture, undefined gradients. Prints one line per fault.

check.py [PICTURE.svg ...]      checks every picture below assets/ by default; needs rsvg-convert
"""
import collections, pathlib, re, struct, subprocess, sys, zlib
import xml.etree.ElementTree as ET

ASSETS = pathlib.Path(__file__).parents[2] / "assets"
ON_HEAD = {"eyes", "brows", "beard", "hair", "hat", "ears", "feelers"}
HERO_PARTS = "shadow back feet body head mouth eyes brows beard hair hat hand aim".split()
FORBIDDEN = {"text", "filter", "style", "image"}


def name(element):
    return element.tag.rpartition("}")[2]


def alpha_rows(png):
    """Returns the alpha values of an RGBA picture, row by row."""
    width, height = struct.unpack(">II", png[16:24])
    data, at = b"", 8
    while at < len(png):
        size, kind = struct.unpack(">I4s", png[at:at + 8])
        data += png[at + 8:at + 8 + size] if kind == b"IDAT" else b""
        at += size + 12
    data, before, rows = zlib.decompress(data), bytearray(width * 4), []
    for y in range(height):
        start = y * (width * 4 + 1)
        kind, row = data[start], bytearray(data[start + 1:start + 1 + width * 4])
        for i in range(len(row)):
            a, b, c = row[i - 4] if i > 3 else 0, before[i], before[i - 4] if i > 3 else 0
            if kind == 4:
                p = a + b - c
                guess = min((a, b, c), key=lambda v: abs(p - v))
            else:
                guess = (0, a, b, (a + b) // 2)[kind]
            row[i] = row[i] + guess & 255
        rows.append(list(row[3::4]))
        before = row
    return rows


def extent(text, edge=32):
    """Returns the bounds of the drawing, even outside its view box: left, top, right, bottom."""
    x, y, w, h = [int(v) for v in re.search(r'viewBox="([^"]*)"', text)[1].split()]
    wide = re.sub(r'viewBox="[^"]*"', f'viewBox="{x - edge} {y - edge} {w + 2 * edge} {h + 2 * edge}"', text, count=1)
    wide = re.sub(r'(<svg[^>]*?) width="[^"]*" height="[^"]*"', rf'\1 width="{w + 2 * edge}" height="{h + 2 * edge}"', wide, count=1)
    rows = alpha_rows(subprocess.run(["rsvg-convert"], input=wide.encode(), capture_output=True, check=True).stdout)
    filled = [i for i, row in enumerate(rows) if max(row) > 40]
    columns = [i for i, column in enumerate(zip(*rows)) if max(column) > 40]
    return x - edge + columns[0], y - edge + filled[0], x - edge + columns[-1] + 1, y - edge + filled[-1] + 1


def overhang(text):
    """Returns how many units the drawing extends beyond each side of its view box: left, top, right, bottom."""
    x, y, w, h = [int(v) for v in re.search(r'viewBox="([^"]*)"', text)[1].split()]
    left, top, right, bottom = extent(text)
    return x - left, y - top, right - x - w, bottom - y - h


def faults(path):
    text = path.read_text()
    root = ET.fromstring(text)
    figure, hero = path.parent.name == "figures", re.fullmatch(r"unit_[a-zA-Z]+(_ascended2?)?", path.stem)
    ids = collections.Counter(e.get("id") for e in root.iter() if e.get("id"))
    yield from (f'id "{i}" is used {n} times' for i, n in ids.items() if n > 1)
    yield from (f"<{name(e)}> is not allowed" for e in root.iter() if name(e) in FORBIDDEN)
    if "paint-order" in text or "transform-origin" in text:
        yield "paint-order and transform-origin are not supported"
    yield from (f"#{i} does not exist" for i in set(re.findall(r"url\(#([^)]+)\)", text)) | set(re.findall(r'href="#([^"]+)"', text)) if i not in ids)
    used = set(re.findall(r"url\(#([^)]+)\)", text)) | set(re.findall(r'href="#([^"]+)"', text))
    yield from (f'"{d.get("id")}" is never used' for defs in root if name(defs) == "defs" for d in defs if d.get("id") not in used)
    if (root.get("width"), root.get("height")) != tuple(root.get("viewBox").split()[2:]):
        yield "width and height differ from the view box"
    if figure:
        parts = [e for e in root if name(e) != "defs"]
        yield from (f"a <{name(e)}> below the root has no id" for e in parts if not e.get("id"))
        yield from (f'data-parent="head" is missing on {e.get("id")}' for e in parts if e.get("id") in ON_HEAD and e.get("data-parent") != "head")
        yield from (f'a gradient has the same id as a part: {e.get("id")}' for d in root if name(d) == "defs" for e in d if e.get("id") in HERO_PARTS or e.get("data-parent"))
        if not root.get("data-ppu"):
            yield "data-ppu is missing"
    if figure and hero:
        order = [e.get("id") for e in parts]
        if order != [p for p in HERO_PARTS if p in order]:
            yield f"parts out of order or unknown: {' '.join(map(str, order))}"
        yield from (f"{p} is missing" for p in ("shadow", "feet", "body", "head", "eyes", "hand", "aim") if p not in order)
        if root.get("data-origin") != "128 234":
            yield "data-origin is not the ground under the feet"
        if not next((e.get("data-pivot") for e in parts if e.get("id") == "aim"), None):
            yield "aim has no data-pivot"
    if path.parent.name in ("figures", "Units", "Heroes", "PlayerIcons"):
        yield from (f"extends {n} units beyond the {side} edge" for side, n in zip(("left", "top", "right", "bottom"), overhang(text)) if n > 0)


def main():
    pictures = [pathlib.Path(p).resolve() for p in sys.argv[1:]] or sorted(ASSETS.rglob("*.svg"))
    found = [f"{p.name}: {fault}" for p in pictures for fault in faults(p)]
    print("\n".join(found) or f"{len(pictures)} pictures, no faults")
    sys.exit(bool(found))


if __name__ == "__main__":
    main()
