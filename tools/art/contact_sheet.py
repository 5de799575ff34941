#!/usr/bin/env python3
"""Draws several pictures on one sheet to compare them: on parchment, on grass, and small on both.

contact_sheet.py OUT.png [-s SIZE] [-c COLUMNS] [-b COLOUR] PICTURE.svg ...      needs rsvg-convert
"""
import argparse, pathlib, re, subprocess, tempfile

ap = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
ap.add_argument("out")
ap.add_argument("pictures", nargs="+")
ap.add_argument("-s", "--size", type=int, default=256, help="width and height of each picture; 96 as on the board")
ap.add_argument("-c", "--columns", type=int, default=6)
ap.add_argument("-b", "--background", default="#FFF5DA", help="parchment by default; #A5D958 for grass")
a = ap.parse_args()

with tempfile.TemporaryDirectory() as folder:
    images = []
    for i, picture in enumerate(a.pictures):
        drawing = pathlib.Path(picture).read_text()
        drawing = re.sub(r'(<svg[^>]*?) width="[^"]*" height="[^"]*"', rf'\1 width="{a.size}" height="{a.size}"', drawing, count=1)
        pathlib.Path(folder, f"{i}.svg").write_text(drawing)
        x, y = i % a.columns * (a.size + 8) + 4, i // a.columns * (a.size + 8) + 4
        images.append(f'<image href="{i}.svg" x="{x}" y="{y}" width="{a.size}" height="{a.size}"/>')
    width = min(len(images), a.columns) * (a.size + 8)
    height = -(-len(images) // a.columns) * (a.size + 8)
    sheet = pathlib.Path(folder, "sheet.svg")
    sheet.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">'
                     f'<rect width="100%" height="100%" fill="{a.background}"/>{"".join(images)}</svg>')
    subprocess.run(["rsvg-convert", sheet, "-o", a.out], check=True)
