"""Checks that the game's layouts name every behaviour that the code offers, or no player could meet it:
behaviours_test.py SOURCES LAYOUTS"""
import re
import sys
import xml.etree.ElementTree as xml
from pathlib import Path

OFFER = re.compile(r'"(\w+)",\s*(?:Behaviour::Adds<|\[\]\(Object&)')

sources, layouts = map(Path, sys.argv[1:])
offered = {name for source in sources.rglob("*.cpp") for name in OFFER.findall(source.read_text())}
elements = (element for layout in layouts.rglob("*.xml") for element in xml.parse(layout).iter())
named = {name for element in elements for name in element.get("does", "").split()}
faults = [f"No layout names {name}." for name in sorted(offered - named)]
faults += [f"Layouts name {name}, which this test doesn't find in the code." for name in sorted(named - offered)]
print("\n".join(faults))
sys.exit(bool(faults))
