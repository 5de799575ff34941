#!/usr/bin/env python3
"""measure.py [file.ogg ...]  measures finished sounds, all by default, and reports what violates the rules of the README."""
import glob, io, os, subprocess, sys
import numpy as np
from scipy.io import wavfile
from soundkit import SR, band, db, loudness

HERE = os.path.dirname(os.path.abspath(__file__))


def read(path):
    rate, x = wavfile.read(io.BytesIO(subprocess.run(["oggdec", "-Q", "-o", "-", path], capture_output=True, check=True).stdout))
    assert rate == SR, f"{path}: {rate} Hz"
    return x.astype(float) / 32768


def level(v):
    return 20 * np.log10(max(float(v), 1e-6))


def check(path):
    x, name = read(path), os.path.basename(path)[:-4]
    mono, music, jingle = x if x.ndim == 1 else x.mean(axis=1), "BackgroundMusic" in name, name in ("Battle_Match_Win", "Battle_Match_Defeat")
    s, f = np.abs(np.fft.rfft(mono)) ** 2, np.fft.rfftfreq(len(mono), 1 / SR)
    peak, lufs, dc = level(np.abs(x).max()), loudness(x), level(abs(mono.mean()))
    start, end = int(np.argmax(np.abs(mono) > db(-46))) / SR * 1000, level(np.abs(x[-int(.003 * SR):]).max())
    small = loudness(band(x, 350)) - lufs  # the loss of loudness on small speakers without bass
    centre, sharp = np.sqrt((s * f ** 2).sum() / s.sum()), 10 * np.log10(s[f > 5000].sum() / s.sum() + 1e-9)
    bad = []
    if peak > (-2 if music else -3.5): bad.append("peak")
    if dc > -55: bad.append("DC")
    if sharp > (-9 if not music else -15): bad.append("sharp")
    if small < -7: bad.append("dull")
    if music:
        if not -20.7 < lufs < -19.3: bad.append("loudness")
        step = np.abs(np.diff(x, axis=0))  # the step from the last sample to the first must not exceed its neighbours
        near = np.concatenate([step[-441:], step[:441]])
        seam = level(np.abs(x[0] - x[-1]).max() / near.max())
        if seam > 0: bad.append("seam")
        if not 60 <= len(x) / SR <= 120: bad.append("length")
    else:
        seam = 0
        if start > 12: bad.append("late")
        if end > -50: bad.append("cut end")
        if (x.ndim == 2) != jingle: bad.append("channels")
    print(f"{name:38}{len(x) / SR:7.2f} s {x.ndim} ch  peak {peak:6.1f}  {lufs:6.1f} LUFS  DC {dc:5.0f}  start {start:4.1f} ms  end {end:5.0f} dB  "
          f"centre {centre:5.0f} Hz  >5k {sharp:4.0f} dB  small {small:5.1f} dB" + (f"  seam {seam:4.0f} dB" if music else "") + ("   <-- " + ", ".join(bad) if bad else ""))
    return not bad


if __name__ == "__main__":
    files = sys.argv[1:] or sorted(glob.glob(os.path.join(HERE, "..", "..", "assets", "sounds", "*.ogg")))
    good = sum([check(p) for p in files])
    print(f"{good} good, {len(files) - good} to fix, {sum(map(os.path.getsize, files)) / 1e6:.2f} MB")
    sys.exit(good != len(files))
