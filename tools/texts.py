#!/usr/bin/env python3
"""texts.py [--long] [LOCALE ...]   compares each language with the English texts: missing and unknown keys, differing placeholders and tags and, with --long, much longer texts."""
import glob, os, re, sys

FOLDER = os.path.join(os.path.dirname(__file__), "../assets/resources/Localization")
LOCALES = os.path.join(os.path.dirname(__file__), "../src/Quorvel.Core/Localization/Locale.cs")


def read(locale):
    group, texts = "", {}
    for line in open(f"{FOLDER}/{locale}.txt", encoding="utf-8"):
        line = line.rstrip("\n")
        if line.startswith("["):
            group = line.strip("[]")
        elif " = " in line and not line.startswith("#"):
            key, text = line.split(" = ", 1)
            if f"{group}.{key}" in texts:
                print(f"{locale} duplicate: {group}.{key}")
            texts[f"{group}.{key}"] = text
    return texts


def marks(form):
    return sorted(re.findall(r"\{[^}]*\}|<[^>]*>", form))


if {"-h", "--help"} & set(sys.argv):
    print(__doc__)
    sys.exit()
english = read("en_DK")
wanted = [a for a in sys.argv[1:] if a != "--long"] or sorted(os.path.basename(f)[:-4] for f in glob.glob(FOLDER + "/*[_-]*.txt"))
configured = re.findall(r"^ +(\w+) = \d+,", open(LOCALES, encoding="utf-8").read(), re.M)
faults = 0
for locale in wanted:
    if not os.path.exists(f"{FOLDER}/{locale}.txt"):
        sys.exit(f"Localization file {locale} does not exist")
    if locale not in configured:
        print(f"Localization file {locale} is not matching any configured language. Add it to Locale.cs.")
        faults += 1
    texts = read(locale)
    lines = [f"missing: {key} = {english[key]}" for key in english if key not in texts]
    lines += [f"unknown: {key}" for key in texts if key not in english]
    for key in english.keys() & texts.keys():
        first, *_, last = 2 * [marks(form) for form in english[key].split(" | ")]
        if any(marks(form) not in (first, last) for form in texts[key].split(" | ")):
            lines.append(f"placeholders or tags differ: {key}: {texts[key][:70]}")
    faults += len(lines)
    if "--long" in sys.argv:
        for key in english.keys() & texts.keys():
            a, b = english[key].split(" | ")[0], texts[key].split(" | ")[0]
            if len(b) > 12 and len(b) > 1.45 * len(a) + 4:
                lines.append(f"long: {key}: {len(a)} -> {len(b)}: {b[:70]}")
    for line in lines:
        print(locale, line)
print(f"{len(english)} texts, {faults} faults")
sys.exit(faults > 0)
