"""Tests that the networks of a list are added to those in an app's property list: adnetworks_test.py PROGRAM."""
import plistlib
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

PROGRAM = sys.argv.pop(1)
TYPE = '<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd"%s>'


def network(name):
    return f"<dict><key>SKAdNetworkIdentifier</key><string>{name}</string></dict>"


def plist(items, subset=""):
    return f"""<?xml version="1.0" encoding="UTF-8"?>
{TYPE % subset}
<plist version="1.0"><dict>
  <key>CFBundleName</key><string>Käfer &amp; Co [] </string><key>Blank</key><string> </string>
  {items}
  <key>Schemes</key><array><string>ants</string></array>
</dict></plist>
"""


def items(*networks):
    return f"<key>SKAdNetworkItems</key>\n  <array>{''.join(networks)}</array>"


def read(text):
    return plistlib.loads(text.encode(), fmt=plistlib.FMT_XML)


class AdNetworks(unittest.TestCase):
    def combine(self, listed, app):
        """Runs the program. Returns its exit code, its output, and the property list as it is afterwards."""
        with tempfile.TemporaryDirectory() as folder:
            paths = [Path(folder) / "list.xml", Path(folder) / "Info.plist"]
            for path, text in zip(paths, (listed, app)):
                path.write_text(text, encoding="utf-8")
            run = subprocess.run([PROGRAM, *paths], capture_output=True, encoding="utf-8")
            self.assertEqual(sorted(Path(folder).iterdir()), sorted(paths), "nothing else stays behind")
            return run.returncode, run.stdout + run.stderr, paths[1].read_text(encoding="utf-8")

    def test_each_network_is_named_once_and_the_rest_stays(self):
        app = plist(items(network("b"), "<string>x</string>", network("a"), "<dict/>", network("b")), "[]")
        code, told, after = self.combine(f"<array>{network('c')}{network('a')}<dict/>{network('d')}</array>", app)
        items_after = [{"SKAdNetworkIdentifier": name} for name in "bacd"]
        self.assertEqual((code, read(after)), (0, {**read(app), "SKAdNetworkItems": items_after}))
        self.assertIn("before: 5\nNodes in info.plist after: 4\nDouble-check for duplicates: No duplicates", told)
        self.assertTrue(after.startswith(TYPE % ""), after)

    def test_without_a_place_for_them_only_the_document_type_is_mended(self):
        for name, without in {
            "key": "",
            "array": "<key>SKAdNetworkItems</key><string/>",  # the next array belongs to another key
        }.items():
            code, told, after = self.combine(f"<array>{network('c')}</array>", plist(without, "[]"))
            self.assertEqual((code, after), (1, plist(without)))
            self.assertIn(f"SKAdNetworkItems {name} not found" if name == "key" else f"{name} node not found", told)

    def test_what_cannot_be_read_changes_nothing(self):
        sound = plist(items(network("a")), "[]")
        for listed, app in (("<array><dict>", sound), ("", sound), ("<array/>", sound[:-20])):
            code, told, after = self.combine(listed, app)
            self.assertEqual((code, after), (1, app))
            self.assertIn("at byte", told)


unittest.main()
