#!/usr/bin/env python3
"""Draws the evolved forms of each hero, based on the first one: gold trims on hat and robe (…_ascended), then also a
glowing weapon and a laurel behind the head (…_ascended2). Pose, parts and pivots stay, so the same animations fit.

evolve.py [unit_archer ...]      draws all heroes by default. Run it again after changing a first form.
"""
import math, pathlib, re, sys
from check import overhang
from evolve_trims import FIRST, GOLD, SECOND

FIGURES = pathlib.Path(__file__).parents[2] / "assets" / "figures"
INK = "#3B1E15"
PARTS = "back feet body head eyes brows beard hair hat hand aim".split()
RIM = 9  # how much wider the bright rim of a glowing weapon is than its outline


def group(text, part):
    """Returns the start and the end of a part's content."""
    start = re.search(rf'  <g id="{part}"[^>]*>\n', text)
    if not start:
        sys.exit(f"no part called {part}")
    return start.end(), text.index("\n  </g>\n", start.end()) + 1


def put(text, part, lines, first=False):
    at = group(text, part)[0 if first else 1]
    return text[:at] + "".join(f"    {line}\n" for line in lines) + text[at:]


def swap(text, part, old, new):
    start, end = group(text, part)
    if old not in text[start:end]:
        sys.exit(f"{part} does not contain {old}")
    return text[:start] + text[start:end].replace(old, new) + text[end:]


def dress(text, trims):
    for part, changes in trims.items():
        if part in PARTS:
            for change in changes:
                text = swap(text, part, *change) if isinstance(change, tuple) else put(text, part, [change])
    return text


def rim_of(weapon, colour):
    """Returns the outlines of a weapon, wider and in a bright colour, to be drawn beneath it."""
    out = []
    for tag in re.findall(r"<[^>]+>", weapon):
        tag = re.sub(r' id="[^"]*"| fill-opacity="[^"]*"| stroke-opacity="[^"]*"', "", tag)
        inked = f'stroke="{INK}"' in tag
        if inked:
            width = float(re.search(r'stroke-width="([^"]*)"', tag)[1]) + RIM
            tag = re.sub(r'stroke-width="[^"]*"', f'stroke-width="{width:g}"', tag).replace(INK, colour)
            tag = re.sub(r'fill="(?!none)[^"]*"', f'fill="{colour}"', tag)
        if inked or tag.startswith(("<g", "</g")) or not re.search(r"(fill|stroke)=", tag):
            out.append(tag)
    return re.sub(r"<g[^>]*></g>", "", "".join(out))


def spark(x, y, r):
    """A highlight: a small four-pointed star."""
    q = r * .3
    points = [(x + (r if k % 2 == 0 else q) * math.cos(k * math.pi / 4), y + (r if k % 2 == 0 else q) * math.sin(k * math.pi / 4)) for k in range(8)]
    d = " L".join(f"{a:.1f} {b:.1f}" for a, b in points)
    return f'<path d="M{d} Z" fill="#FFFDF0" stroke="#FFFDF0" stroke-width="3" stroke-linejoin="round"/>'


def laurel(count):
    """Two gold branches on both sides of the head, with `count` leaves each."""
    leaves = ""
    for side in (-1, 1):
        for k in range(count):
            a = math.radians(38 + k * 19)                    # around the head, from the bottom up
            x, y = 128 + side * 74 * math.sin(a), 118 + 66 * math.cos(a)
            turn = math.degrees(math.atan2(74 * math.cos(a), 66 * math.sin(a))) + 38     # along the branch, tilted outwards
            leaves += f'<path d="M0 4 C-12 -5 -12 -22 0 -36 C12 -22 12 -5 0 4 Z" transform="translate({x:.0f} {y:.0f}) rotate({side * turn:.0f})"/>'
    return f'<g id="laurel" fill="url(#trim)" stroke="{INK}" stroke-width="5.5" stroke-linejoin="round">{leaves}</g>'


def evolve(unit):
    base = (FIGURES / f"{unit}.svg").read_text()
    base = base.replace("  </defs>", f"    {GOLD}\n  </defs>", 1)
    first = dress(base, FIRST[unit])
    write(f"{unit}_ascended", first, "Evolved: gold trims.")

    extra = SECOND[unit]
    second = dress(first, extra)
    x, y, r, colour = extra["glow"]
    start, end = group(second, "aim")
    weapon, mitten = second[start:end].rsplit("    <circle", 1)
    light = (f'    <radialGradient id="glow"><stop offset="0" stop-color="{colour}"/><stop offset="0.5" stop-color="{colour}" stop-opacity="0.75"/>'
             f'<stop offset="1" stop-color="{colour}" stop-opacity="0"/></radialGradient>\n')
    glowing = (f'    <g transform="translate(0 0)">\n    <circle cx="{x}" cy="{y}" r="{r}" fill="url(#glow)"/>\n    {rim_of(weapon, colour)}\n' + weapon
               + "".join(f"    {spark(*s)}\n" for s in extra["sparks"]) + "    </g>\n")
    second = (second[:start] + glowing + "    <circle" + mitten + second[end:]).replace("  </defs>", light + "  </defs>", 1)
    # Moves the weapon to the left if its glow exceeds the picture on the right.
    second = second.replace("translate(0 0)", f"translate({-max(0, overhang(second)[2])} 0)").replace(' transform="translate(0 0)"', "")
    if '<g id="back">' not in second:
        second = second.replace('  <g id="feet"', '  <g id="back">\n  </g>\n  <g id="feet"', 1)
    worn = extra.get("laurel in front")
    second = put(second, "back", [laurel(4 if worn else 6)], first=not worn)
    write(f"{unit}_ascended2", second, "Evolved twice: gold trims, glowing weapon, laurel.")


def write(name, text, what):
    for unused in set(re.findall(r'<\w+Gradient id="(\w+)"', text)) - set(re.findall(r"url\(#(\w+)\)", text)):
        text = re.sub(rf'    <(\w+Gradient) id="{unused}".*</\1>\n', "", text)
    (FIGURES / f"{name}.svg").write_text(text.replace(" -->", f" {what} -->", 1))


for name in sys.argv[1:] or FIRST:
    evolve(name)
