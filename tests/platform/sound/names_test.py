"""Checks that every sound named in the code under SOURCES is listed in NAMES: names_test.py SOURCES NAMES."""
import re
import sys
from pathlib import Path

PLAYED = re.compile(r'\b(?:Sound::(?:Play|Loop|From)|Music::Play|SoundFxs::From)\(([^;]*)|"(music/\w+)"')

made = {line.split()[0] for line in Path(sys.argv[2]).read_text().splitlines() if line and line[0] != "#"}
missing = []
for source in sorted(Path(sys.argv[1]).rglob("*.cpp")):
    for call, tune in PLAYED.findall(source.read_text()):
        names = [tune] if tune else re.findall(r'"([\w/]+)"', call)
        missing += [f'{source}: nobody makes "{name}"' for name in names if name not in made]
print("\n".join(missing))
sys.exit(bool(missing))
