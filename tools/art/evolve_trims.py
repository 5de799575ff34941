"""The gold that each hero gets by evolving, for evolve.py.

Each part has a list of drawings to add on top, or of (old text, new text) to replace in the existing drawing.
"glow" is the light of the weapon: x, y, radius, colour; "sparks" are highlights on it: x, y, size.
"laurel in front" draws the laurel in front of what the hero wears behind the head, instead of behind it.
"""
import math

GOLD = ('<linearGradient id="trim" x1="0.2" y1="0" x2="0.7" y2="1"><stop offset="0" stop-color="#FFF08A"/>'
        '<stop offset="0.5" stop-color="#FFC832"/><stop offset="1" stop-color="#E8920F"/></linearGradient>')
BRIGHT, INK = "#FFCB38", "#3B1E15"


def plate(d, ink=5):
    """A piece of gold."""
    return f'<path d="{d}" fill="url(#trim)" stroke="{INK}" stroke-width="{ink}" stroke-linejoin="round"/>'


def band(d, width=6):
    """A gold band along a line, with an outline."""
    return (f'<path d="{d}" fill="none" stroke="{INK}" stroke-width="{width + 10}" stroke-linecap="round" stroke-linejoin="round"/>'
            f'<path d="{d}" fill="none" stroke="{BRIGHT}" stroke-width="{width}" stroke-linecap="round" stroke-linejoin="round"/>')


def line(d, width=5, colour=BRIGHT):
    """Gold embroidery, without an outline."""
    return f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round" stroke-linejoin="round"/>'


def gem(x, y, r, colour):
    return (f'<circle cx="{x}" cy="{y}" r="{r}" fill="{colour}" stroke="{INK}" stroke-width="5"/>'
            f'<circle cx="{x - r * .3:.1f}" cy="{y - r * .35:.1f}" r="{max(2.2, r * .28):.1f}" fill="#FFF"/>')


def star(x, y, r, fill="url(#trim)", ink=5):
    points = [(x + q * math.sin(k * math.pi / 5), y - q * math.cos(k * math.pi / 5)) for k in range(10) for q in [(r, r * .5)[k % 2]]]
    return f'<path d="M{" L".join(f"{a:.1f} {b:.1f}" for a, b in points)} Z" fill="{fill}" stroke="{INK}" stroke-width="{ink}" stroke-linejoin="round"/>'


HEM = plate("M84 211 C112 221 144 221 172 211 L172 224 C172 231 84 231 84 224 Z")
ROUND_HEM = plate("M89 210 C112 220 144 220 167 210 C168 226 148 230 128 230 C108 230 88 226 89 210 Z")
COLLAR = plate("M97 164 C112 180 144 180 159 164 L165 178 C147 194 109 194 91 178 Z")
SHOULDERS = plate("M85 192 C86 174 98 164 110 166 C111 180 102 192 85 192 Z M171 192 C170 174 158 164 146 166 C145 180 154 192 171 192 Z")
WHITE_HEM = ('fill="#FFF" stroke="#3B1E15" stroke-width="5"', 'fill="url(#trim)" stroke="#3B1E15" stroke-width="5"')

FIRST = {
    "unit_alchemist": {
        "body": [COLLAR, gem(128, 187, 7, "#3FCBA0")],
        "hat": [('stroke="#FFFFFF" stroke-width="6"', f'stroke="{BRIGHT}" stroke-width="6"'), ('stroke="#3FCBA0" stroke-width="8"', f'stroke="{BRIGHT}" stroke-width="8"'),
                ('<circle cx="128" cy="16" r="10" fill="#3FCBA0"', '<circle cx="128" cy="16" r="10" fill="url(#trim)"'), band("M62 50 C92 59 164 59 194 50", 5)]},
    "unit_archer": {
        "body": [ROUND_HEM, gem(128, 176, 7, "#FF7A2E")],
        "hat": [band("M62 98 C86 66 148 64 188 84"), gem(106, 74, 9, "#FF7A2E")]},
    "unit_banner": {
        "body": [HEM, ('fill="#FFF3DC"', 'fill="url(#trim)"')],
        "hat": [('fill="#98203F"', 'fill="url(#trim)"'), gem(100, 92, 6, "#F25C7A"), gem(128, 89, 7, "#FFFDF0"), gem(156, 92, 6, "#F25C7A")]},
    "unit_bombardier": {
        "body": [HEM, SHOULDERS],
        "hat": [('fill="#FFF3DC"', 'fill="url(#trim)"'), star(128, 58, 19)]},
    "unit_catapult": {
        "body": [HEM, SHOULDERS],
        "hat": [('fill="#3B2A2E"', 'fill="url(#trim)"'), line("M84 94 C112 100 144 100 172 94", 5, "#B8322A")]},
    "unit_chemist": {
        "body": [HEM, ('fill="#2F97DF"', 'fill="url(#trim)"'), gem(128, 172, 6, "#2F97DF")],
        "hat": ['<g transform="rotate(-7 128 70)">' + band("M61 80 C64 88 70 94 77 98 C104 83 152 83 179 98 C186 94 192 88 195 80") + gem(128, 87, 8, "#2F97DF") + "</g>"]},
    "unit_coldMage": {
        "body": [WHITE_HEM],
        "hat": [band("M78 148 L78 110 C86 92 106 85 128 85 C150 85 170 92 178 110 L178 148"), star(128, 80, 17, "#FFFDF0"), ('fill="#F0584A"', 'fill="url(#trim)"')]},
    "unit_crystalmancer": {
        "body": [('fill="#FFE9FF"', 'fill="url(#trim)"'), COLLAR, gem(128, 187, 7, "#7FC0F5")],
        "hat": [plate("M66 97 C62 84 70 78 76 88 L88 74 L100 84 L114 70 L128 84 L142 70 L156 84 L168 74 L180 88 C186 78 194 84 190 97 C192 110 182 112 176 107 C152 95 104 95 80 107 C74 112 64 110 66 97 Z", 6),
                gem(128, 94, 7, "#FF7AC8"), gem(100, 96, 5.5, "#7FC0F5"), gem(156, 96, 5.5, "#7FC0F5")]},
    "unit_engineer": {
        "body": [HEM, SHOULDERS],
        "hat": [('fill="#3B2A2E"', 'fill="url(#trim)"'), ('fill="#5A3322"', 'fill="url(#trim)"'), plate("M226 37 L234 32 L242 50 L232 56 Z"),
                '<circle cx="104" cy="78" r="19" fill="none" stroke="#3B1E15" stroke-width="14"/><circle cx="152" cy="78" r="19" fill="none" stroke="#3B1E15" stroke-width="14"/>'
                f'<circle cx="104" cy="78" r="19" fill="none" stroke="{BRIGHT}" stroke-width="5"/><circle cx="152" cy="78" r="19" fill="none" stroke="{BRIGHT}" stroke-width="5"/>']},
    "unit_fireMage": {
        "body": [('fill="#FFC93C"', 'fill="url(#trim)"'), gem(98, 218, 5, "#E2452F"), gem(128, 220, 5, "#E2452F"), gem(158, 218, 5, "#E2452F")],
        "hat": [band("M70 78 C98 62 158 62 188 78"), gem(129, 66, 10, "#FFE45C")]},
    "unit_frost": {
        "body": [WHITE_HEM, COLLAR, gem(128, 187, 7, "#5FC4F2")],
        "hat": [('fill="url(#waffle)"', 'fill="url(#trim)"'), ('stroke="#A8612A"', 'stroke="#C9780F"'), gem(128, 83, 10, "#5FC4F2")]},
    "unit_hunter": {
        "body": [HEM, SHOULDERS],
        "hat": [band("M70 72 C88 58 168 58 186 72"), star(128, 52, 18, "#FFFDF0")]},
    "unit_lightningMage": {
        "body": [HEM],
        "hair": [band("M72 106 C84 78 106 68 128 68 C150 68 172 78 184 104"), plate("M128 48 L146 68 L128 90 L110 68 Z"), gem(128, 69, 8, "#8B5CF0")]},
    "unit_mushroomMage": {
        "body": [HEM],
        "hat": [band("M42 84 C56 88 62 84 70 82 C106 70 150 70 186 82 C194 84 200 88 214 84"), gem(128, 75, 9, "#8FD04A")]},
    "unit_poisoner": {
        "body": [HEM, ('fill="#FFF1D6"', 'fill="url(#trim)"'), ('stroke="#9DBB3A"', 'stroke="#B9630F"')],
        "hat": [band("M62 104 C74 112 84 108 98 99 C108 93 118 96 128 102 C138 96 148 93 158 99 C172 108 182 112 194 104"), gem(128, 98, 9, "#B6DB3A")]},
    "unit_portalMage": {
        "body": [('fill="#F0B568"', 'fill="url(#trim)"'), SHOULDERS],
        "hair": [band("M74 104 C88 84 168 82 184 104"), star(128, 88, 16)]},
    "unit_priestess": {
        "body": [WHITE_HEM],
        "hat": [band("M74 122 C82 84 106 80 128 80 C150 80 174 84 182 122"), gem(128, 80, 9, "#F0584A")]},
    "unit_sentry": {
        "body": [ROUND_HEM, SHOULDERS],
        "hat": [('stroke="#D99A4A"', f'stroke="{BRIGHT}"'), ('fill="#C9D6E3"', 'fill="url(#trim)"'), star(128, 58, 19)]},
    "unit_sharpShooter": {
        "body": [HEM, ('stroke="#C27B3C"', f'stroke="{BRIGHT}"'), gem(128, 196, 8, "#3E9C8F")],
        "hat": [band("M50 88 C80 97 176 97 206 88"), plate("M116 82 L140 82 L140 106 L116 106 Z"), line("M124 94 L132 94", 5, INK)]},
    "unit_stickySituation": {
        "body": [HEM, COLLAR, gem(128, 187, 7, "#6FC0DE")],
        "hat": [band("M78 92 C106 80 150 80 178 92")]},
    "unit_trickster": {
        "body": [HEM, ('fill="#8FD04A"', 'fill="url(#trim)"')],
        "hat": [band("M111 33 C120 38 136 38 145 33"), gem(106, 44, 7, BRIGHT), gem(150, 44, 7, BRIGHT), band("M76 140 C71 108 84 92 106 92 C116 92 122 94 128 98 C134 94 142 92 150 92 C172 92 185 108 180 140", 5)]},
    "unit_vampire": {
        "back": [line("M38 74 C42 112 56 140 74 156 M218 74 C214 112 200 140 182 156", 6)],
        "body": [HEM, star(128, 184, 15)],
        "hair": [band("M72 108 C80 84 104 78 128 82 C152 78 178 84 185 108"), gem(128, 82, 10, "#F0584A")]},
}

SECOND = {
    "unit_alchemist": {"aim": [('fill="url(#steel)"', 'fill="url(#trim)"'), ('stroke="#C9D6E3"', f'stroke="{BRIGHT}"')], "glow": (216, 132, 40, "#9CFF4A"), "sparks": [(200, 142, 13)]},
    "unit_archer": {"aim": [("#CF8340", BRIGHT)], "glow": (222, 172, 33, "#FFD23A"), "sparks": [(220, 134, 13)]},
    "unit_banner": {"aim": [('stroke="#D99A55"', f'stroke="{BRIGHT}"'), band("M184 104 L215 90 L246 104", 5)], "glow": (212, 72, 43, "#FFD23A"), "sparks": [(192, 48, 14)]},
    "unit_bombardier": {"aim": [('stroke="#E0A05A"', f'stroke="{BRIGHT}"')], "glow": (212, 150, 43, "#FFB02E"), "sparks": [(190, 140, 15)]},
    "unit_catapult": {"aim": [('stroke="#E0A05A"', f'stroke="{BRIGHT}"')], "glow": (216, 128, 39, "#FFD23A"), "sparks": [(206, 104, 13)]},
    "unit_chemist": {"aim": [('fill="#FFF3DC"', 'fill="url(#trim)"')], "glow": (222, 136, 33, "#FFE23A"), "sparks": [(212, 146, 13)]},
    "unit_coldMage": {"aim": [('stroke="#E0A05A"', f'stroke="{BRIGHT}"')], "glow": (214, 124, 41, "#5CE4FF"), "sparks": [(206, 132, 14)]},
    "unit_crystalmancer": {"glow": (214, 104, 41, "#FF8AF0"), "sparks": [(204, 92, 15)], "laurel in front": True},
    "unit_engineer": {"aim": [('stroke="#FFD24A" stroke-width="6"', 'stroke="#FFF3DC" stroke-width="6"'), ('138 C222 148 198 148 194 138 Z" fill="url(#mill)"', '138 C222 148 198 148 194 138 Z" fill="url(#trim)"')], "glow": (212, 160, 42, "#FFC23A"), "sparks": [(202, 180, 12)]},
    "unit_fireMage": {"glow": (212, 146, 42, "#FF9A2E"), "sparks": [(198, 158, 12)]},
    "unit_frost": {"aim": [('stroke="#E0A05A"', f'stroke="{BRIGHT}"')], "glow": (214, 116, 41, "#6FD8FF"), "sparks": [(208, 106, 14)]},
    "unit_hunter": {"aim": [('stroke="#E0A050"', f'stroke="{BRIGHT}"')], "glow": (214, 160, 41, "#FFD23A"), "sparks": [(230, 142, 13)]},
    "unit_lightningMage": {"aim": [('stroke="#8B5CF0"', f'stroke="{BRIGHT}"')], "glow": (216, 134, 40, "#FFF03A"), "sparks": [(206, 114, 14)], "laurel in front": True},
    "unit_mushroomMage": {"aim": [('stroke="#A8632F"', f'stroke="{BRIGHT}"'), ('fill="#E0A05A"', 'fill="url(#trim)"')], "glow": (228, 142, 28, "#C8FF5A"), "sparks": [(218, 132, 12)]},
    "unit_poisoner": {"aim": [('fill="#C98548"', 'fill="url(#trim)"')], "glow": (213, 156, 42, "#CFFF3A"), "sparks": [(192, 150, 14)]},
    "unit_portalMage": {"glow": (214, 146, 42, "#6FD8FF"), "sparks": [(198, 128, 15)], "laurel in front": True},
    "unit_priestess": {"aim": [plate("M188 212 L232 212 L229 226 L191 226 Z")], "glow": (216, 126, 38, "#FFE45C"), "sparks": [(201, 166, 13)], "laurel in front": True},
    "unit_sentry": {"aim": [('stroke="#C67A3A"', f'stroke="{BRIGHT}"')], "glow": (214, 138, 42, "#FFC23A"), "sparks": [(198, 118, 14)]},
    "unit_sharpShooter": {"aim": [plate("M206 146 L218 146 L218 180 L206 180 Z")], "glow": (220, 163, 36, "#B4FF4A"), "sparks": [(238, 152, 13)]},
    "unit_stickySituation": {"aim": [('stroke="#D99A55"', f'stroke="{BRIGHT}"')], "glow": (214, 124, 42, "#FFD83A"), "sparks": [(206, 102, 15)]},
    "unit_trickster": {"glow": (222, 106, 34, "#D8A8FF"), "sparks": [(212, 100, 14)]},
    "unit_vampire": {"aim": [('stroke="#DCEFF6"', f'stroke="{BRIGHT}"'), ('fill="#DCEFF6"', 'fill="url(#trim)"')], "glow": (212, 138, 42, "#FF6A4A"), "sparks": [(198, 126, 14)], "laurel in front": True},
}
