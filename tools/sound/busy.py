#!/usr/bin/env python3
"""busy.py [out.ogg]  mixes the sounds of a crowded battle by the rules of the game's sound player (gaps, pools and
volumes from the README's table), and reports whether the mix clips and whether each important sound stands out."""
import glob, os, re, sys
import numpy as np
from measure import HERE, level, read
from soundkit import SR, band, bend, loudness, rng, save

TEXT = open(os.path.join(HERE, "README.md"), encoding="utf-8").read()
ROWS = {c[0]: c for c in ([w.strip() for w in l.strip("| \n").split("|")] for l in TEXT.splitlines() if re.match(r"\| \w+_\w+ \|", l))}
POOLS = {n: int(v) for n, v in re.findall(r"(\w+) (\d+)[,.]", TEXT.split("`MaxSoundsAllowed`")[1].split("A category")[0])}
# Sounds requested per second late in a battle, with fifteen units on each side and a full wave.
RATES = {"Battle_GenericProjectile_Shot": 9, "Battle_GenericMage_Shot": 6, "Battle_Unit_LightningMage_Attack": 3, "Battle_Unit_FireMage_Attack": 3,
         "Battle_Unit_ColdMage_Attack": 5, "Battle_Unit_Poisoner_Attack": 4, "Battle_Shot_Impact": 16, "Battle_Monster_Spawn": 3, "Battle_Monster_Death": 8,
         "Battle_Unit_Placement": .7, "Battle_Unit_Merge": .5, "Battle_Unit_Mana_Power_Up": .2}


def takes(entry):
    return [read(f) for f in sorted(glob.glob(os.path.join(HERE, "..", "..", "assets", "sounds", entry + "*.ogg"))) if re.fullmatch(entry + r"(_\d)?\.ogg", os.path.basename(f))]


def crowd(seconds):
    r, out, busy, last, dropped, played = rng("crowd"), np.zeros(seconds * SR + 5 * SR), {}, {}, 0, 0
    asked = sorted((t, e) for e, n in RATES.items() for t in r.uniform(0, seconds, int(n * seconds)))
    sounds = {e: takes(e) for e in RATES}
    for t, e in asked:
        _, _, _, pitch, gap, volume, _, category, _ = ROWS[e]
        pool = busy[category] = [end for end in busy.get(category, []) if end > t]
        if t < last.get(e, -9) + float(gap) or len(pool) >= POOLS[category]:
            dropped += 1
            continue
        lo, hi = (pitch.split("-") * 2)[:2]
        x = bend(sounds[e][r.integers(len(sounds[e]))], 12 * np.log2(r.uniform(float(lo), float(hi)))) * float(volume)
        i, last[e], played = int(t * SR), t, played + 1
        out[i:i + len(x)] += x
        pool.append(t + len(x) / SR)
    return out[:seconds * SR], played, dropped


def main():
    seconds = 20
    fx, played, dropped = crowd(seconds)
    music = takes("Battle_BackgroundMusic")[0][16 * SR:(16 + seconds) * SR] * float(ROWS["Battle_BackgroundMusic"][5])
    mix = music + fx[:, None]
    print(f"{played} sounds in {seconds} s, {dropped} held back by gaps and pools; music {loudness(music):.1f}, effects {loudness(fx):.1f}, together {loudness(mix):.1f} LUFS, peak {level(np.abs(mix).max()):.1f} dB")
    bands = [(250, 500), (500, 1000), (1000, 2000), (2000, 4000)]

    def frames(x):  # energy in 50 ms steps and four bands
        return np.array([[10 * np.log10((c ** 2).mean() + 1e-10) for c in np.array_split(band(x, a, b), max(1, len(x) // 2205))] for a, b in bands])

    # These play while the board is calm or the music has stopped. All others must stand out from the crowd.
    calm = re.compile("Match_|Round_Start|Roulette|Power_Up_(Reel|Selection)")
    loud, soft, weak, top = *(np.median(frames(x.mean(axis=1)), axis=1) for x in (mix, music)), 0, 0
    for e, row in ROWS.items():
        if "Important" not in row[7] and e not in ("Battle_Unit_Merge", "Battle_Unit_Mana_Power_Up"):
            continue
        x = takes(e)[0]
        x = (x if x.ndim == 1 else x.mean(axis=1)) * float(row[5])
        over = np.sort((frames(x) - (soft if calm.search(e) else loud)[:, None]).max(axis=0))[::-1]
        n = min(len(x), len(mix))
        top = max(top, *(np.abs(mix[i:i + n].mean(axis=1) + x[:n]).max() for i in range(0, len(mix) - n, SR)))
        ok = over[min(2, len(over) - 1)] >= 6
        weak += not ok
        print(f"  {e:36} priority {row[8]}  stands out by {over[min(2, len(over) - 1)]:5.1f} dB{'' if ok else '   <-- drowned out'}")
    print(f"highest peak with one important sound on top: {level(top):.1f} dB")
    if len(sys.argv) > 1:
        save(sys.argv[1], np.clip(mix, -1, 1), 4)
    sys.exit(int(weak > 0 or top > 1))


main()
