#!/usr/bin/env python3
"""Creates pictures from the figures: icons of heroes (head and hat) and of monsters (the whole figure) with heavier
outlines, heroes for their cards, and round portraits for players. Run it again after changing a figure.

icons.py      writes assets/sheets/Units, UnitCards, Heroes, Monsters and PlayerIcons
"""
import re
import xml.etree.ElementTree as ET
from check import ASSETS, extent

ET.register_namespace("", "http://www.w3.org/2000/svg")
INK = 'stroke="#3B1E15"'
HEAD = "head mouth eyes brows beard hair hat".split()
# Heroes who wear something behind the head: the number of drawings of the part "back" to include, all if None.
BEHIND = {"unit_crystalmancer": None, "unit_frost": None, "unit_lightningMage": None, "unit_poisoner": None, "unit_portalMage": None, "unit_priestess": None, "unit_vampire": 2}
# Long hair and beards would leave no room for the face: a pattern of the figure's drawing, and its shorter replacement.
ROUND_HAIR = "M74 104 C50 128 50 158 70 170 C86 180 170 180 186 170 C206 158 206 128 182 104 Z"
SHORTER = {
    "unit_crystalmancer": [("M74 104 C56 132[^Z]*Z", ROUND_HAIR)],
    "unit_frost": [("M74 104 C58 130[^Z]*Z", ROUND_HAIR)],
    "unit_priestess": [("M66 96 C44 120[^Z]*Z", "M66 96 C40 118 40 158 62 172 C82 184 174 184 194 172 C216 158 216 118 190 96 Z")],
    "unit_mushroomMage": [("M72 138 C66 176[^Z]*Z", "M72 138 C68 166 92 186 126 192 C160 190 188 166 184 138 C168 150 154 146 138 150 C122 146 92 152 72 138 Z"),
                          (r'\s*<path d="M(179 154|98 170)[^>]*>', "")],
    "unit_alchemist": [('r="23" stroke="#3B1E15" stroke-width="11"', 'r="23" stroke="#3B1E15" stroke-width="10"'), ('stroke="#FFD24A" stroke-width="4"', 'stroke="#FFD24A" stroke-width="7"')],
}
# Enlarges the eyes, which make a face look alive even in a tiny icon.
EYES = '<g transform="translate(-20.7 -19.5) scale(1.15)">{}</g>\n'
PORTRAITS = [("unit_archer", "#FFF0B8", "#F5BE5A"), ("unit_fireMage", "#FFE7A0", "#F58A4A"), ("unit_lightningMage", "#E4D6FF", "#8F6AF0"), ("unit_sentry", "#DDF0FF", "#7FAEDC"),
             ("unit_frost", "#FFF3DC", "#F2A8B8"), ("unit_priestess", "#D6F4E6", "#63BFA0"), ("unit_alchemist", "#FFF1C4", "#F0B23E"), ("unit_bombardier", "#FFE1D2", "#F58A72"),
             ("unit_mushroomMage", "#E9F9BE", "#8FC94A"), ("unit_portalMage", "#FFE3F0", "#F08ABC"), ("unit_trickster", "#FFF0A8", "#F2B02E"), ("unit_vampire", "#FFD9C4", "#E8705A"),
             ("hero_trainer", "#D3F0FF", "#5FB4EC"), ("monster_ratRegular", "#FFF3C4", "#E8B04A"), ("monster_waspRegular", "#D8F5FF", "#6FC0E8"), ("monster_spiderRegular", "#FFE6F0", "#EE8FB4")]


def parts_of(figure, names, behind=None, larger_eyes=None):
    """Returns the drawing of these parts, and the definitions it uses."""
    root = ET.parse(ASSETS / "figures" / f"{figure}.svg").getroot()
    drawing = ""
    for part in root:
        if part.get("id") in names:
            if part.get("id") == "back" and behind:
                part[behind:] = []
            open_wide = part.get("id") == "eyes" and larger_eyes
            drawing += EYES.format(text_of(part)) if open_wide else text_of(part) + "\n"
    for old, short in SHORTER.get(figure, []) if larger_eyes is not None else []:
        drawing, changed = re.subn(old, short, drawing)
        if not changed:
            raise SystemExit(f"{figure} no longer contains {old}")
    used = set(re.findall(r"url\(#(\w+)\)", drawing))
    defs = "".join(f"    {text_of(d, True)}\n" for d in root.iter() if d.get("id") in used)
    return drawing, defs


def text_of(element, named=False):
    """Returns the text of an element, without the attributes that only figures need."""
    for e in element.iter():
        e.tail = None if e is element or named else e.tail
        e.text = None if named else e.text
        for key in [k for k in e.attrib if k.startswith("data-") or k == "id" and not named]:
            del e.attrib[key]
    return re.sub(r' xmlns(:\w+)?="[^"]*"', "", ET.tostring(element, "unicode")).replace(" />", "/>")


def heavier(drawing, by):
    """Thickens the outlines for an icon: those of the silhouette by this factor, finer lines less, so that the face
    stays clear. Rods, which are drawn as one thick line beneath a coloured one, only grow at their edges."""
    def grow(tag):
        width = float(re.search(r'stroke-width="([^"]*)"', tag[0])[1])
        wide = width * by if 5.9 < width < 9 else width * (1 + (by - 1) * .45) if width < 9 else width + 7 * (by - 1)
        return re.sub(r'stroke-width="[^"]*"', f'stroke-width="{wide:.1f}"', tag[0])
    return re.sub(rf'<[^>]*{INK}[^>]*stroke-width="[^>]*>', grow, drawing)


def picture(size, inside, defs, what, more=""):
    return (f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {size} {size}" width="{size}" height="{size}"{more}>\n  <!-- {what} -->\n'
            f"  <defs>\n{defs}  </defs>\n{inside}</svg>\n")


def icon(figure, names, size=128, ink=7, drawn=6.5, larger_eyes=False, what="Head and hat", detail=1):
    """Draws the parts as large as the icon allows. Icons larger than 128 are shown at the same size, but sharper."""
    behind = BEHIND.get(figure, 0)
    drawing, defs = parts_of(figure, (["back"] if behind != 0 else []) + names, behind, larger_eyes)
    scale = .62 * 6.5 / drawn
    fill, ink = 120 * size / 128, ink * size / 128
    for _ in range(3):
        bold = heavier(drawing, ink / drawn / scale)
        left, top, right, bottom = extent(picture(512, bold, defs, ""))
        scale = fill / max(right - left, bottom - top)
    x, y = size / 2 - scale * (left + right) / 2, size / 2 - scale * (top + bottom) / 2
    return picture(size, f'  <g transform="translate({x:.1f} {y:.1f}) scale({scale:.3f})">\n{bold}  </g>\n', defs, f"{what}, cut from the figure.",
                   (f' data-ppu="{100 * size // 128}"' if size != 128 else "") + (f' data-detail="{detail}"' if detail != 1 else ""))


def portrait(figure, light, dark):
    """Draws head and shoulders in a round picture of 256 pixels."""
    names = "tail wing_back wing_front legs legs_back back legs_front body ears feelers".split() + HEAD
    drawing, defs = parts_of(figure, names)
    left, top, right, bottom = extent(picture(512, drawing, defs, ""))
    scale = 1.12 if figure.startswith("unit") else .56 if figure.startswith("hero") else .98
    x, y = 128 - scale * (left + right) / 2, 24 - scale * top
    if figure.startswith("monster"):
        y = 134 - scale * (top + bottom) / 2
    else:
        x = 128 - scale * (128 if figure.startswith("unit") else 256)
    defs += (f'    <radialGradient id="ground" cx="0.4" cy="0.3" r="0.8"><stop offset="0" stop-color="{light}"/><stop offset="1" stop-color="{dark}"/></radialGradient>\n'
             '    <clipPath id="round"><circle cx="128" cy="128" r="120"/></clipPath>\n')
    return picture(256, '  <circle cx="128" cy="128" r="120" fill="url(#ground)"/>\n'
                   f'  <g clip-path="url(#round)"><g transform="translate({x:.1f} {y:.1f}) scale({scale})">\n{drawing}  </g></g>\n'
                   f'  <circle cx="128" cy="128" r="120" fill="none" {INK} stroke-width="9"/>\n', defs, "A player's portrait, cut from the figure.")


def write(sheet, name, text):
    folder = ASSETS / "sheets" / sheet
    folder.mkdir(exist_ok=True)
    (folder / f"{name}.svg").write_text(text)


for file in sorted((ASSETS / "figures").glob("unit_*.svg")):
    if re.fullmatch(r"unit_[a-zA-Z]+", file.stem):
        write("Units", f"icon_{file.stem}", icon(file.stem, HEAD, larger_eyes=file.stem != "unit_alchemist", detail=2))
        parts = [part.get("id") for part in ET.parse(file).getroot() if part.get("id") not in (None, "glow")]
        write("UnitCards", f"icon_{file.stem}", icon(file.stem, parts, size=192, ink=4.6, larger_eyes=None, what="Hero", detail=1.5))
for file in sorted((ASSETS / "figures").glob("monster_*.svg")):
    parts = [part.get("id") for part in ET.parse(file).getroot() if part.get("id") not in (None, "shadow", "glow")]
    boss = "_boss" in file.stem
    # The announcement of a boss fills half the screen with its icon.
    write("Monsters", f"icon_{file.stem}", icon(file.stem, parts, **(dict(size=256, ink=4.5, drawn=9) if boss else dict(ink=5)), what="Monster"))
write("Heroes", "icon_hero_trainer", icon("hero_trainer", HEAD, drawn=11))
for number, (figure, light, dark) in enumerate(PORTRAITS):
    write("PlayerIcons", f"PlayerIcon_{number}", portrait(figure, light, dark))
