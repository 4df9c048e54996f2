"""The faults that stop the build, each made in one text of an otherwise sound language."""
import json
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
TOOL = ROOT / "tools" / "texts" / "texts.py"
ENGLISH = json.loads((ROOT / "assets" / "texts" / "en.json").read_text(encoding="utf-8"))


def english_with(**texts):
    """The English texts, some of them replaced."""
    return {topic: own | {key: text for key, text in texts.items() if key in own} for topic, own in ENGLISH.items()}

FAULTS = [
    ("welcometo", "Hoş geldin!", "lacks $name"),
    ("notenough", "$num kaynak eksik", "has $num, which English does not have"),
    ("during", "$h saat boyunca $p %.", "lacks $p%"),
    ("q37", "Parça deposunu geliştir", "has the numbers none in place of 2"),
    ("findplayer", "Oyuncu bul", "has 0 line breaks in place of 1"),
    ("players", "Oyuncular:", 'ends in ":" in place of ": "'),
    ("hst4", "Asker karıncaları hızlandırır", 'ends in "" in place of "."'),
    ("hst2", "İşçiler hızlanır. Hem de çok.", "may hold one full stop only"),
    ("resetconfirm", "Her şey silinecek.\nEmin misin?\nOnaylamak için 'evet' yaz.", "'yes'"),
    ("clan", "<b>Klan</b>", 'holds a "<"'),
    ("german", "Almanca", "is not a text of the game"),
    ("deutsch", "Almanca", 'must be "Deutsch"'),
    ("color", "", "is empty"),
]


def english_without(left_out):
    return {topic: {key: own[key] for key in own if key != left_out} for topic, own in ENGLISH.items()}


def check(texts, name="tr.json"):
    with tempfile.TemporaryDirectory() as folder:
        path = Path(folder) / name
        path.write_text(texts if isinstance(texts, str) else json.dumps(texts), encoding="utf-8")
        run = subprocess.run([sys.executable, TOOL, "check", path], capture_output=True, encoding="utf-8")
        return run.returncode, run.stderr


class Checks(unittest.TestCase):
    def test_a_sound_file_passes(self):
        self.assertEqual(check(ENGLISH), (0, ""))
        self.assertEqual(check(english_with(logout="Cerrar\nsesión"), "es.json")[0], 0)

    def test_faults_name_file_key_and_reason(self):
        for key, text, reason in FAULTS:
            with self.subTest(key):
                code, said = check(english_with(**{key: text}) if key != "german" else ENGLISH | {"more": {key: text}})
                self.assertEqual(code, 1)
                self.assertRegex(said, rf"tr\.json: {key}: ")
                self.assertIn(reason, said)

    def test_keys_missing_or_twice(self):
        self.assertIn("guest: is missing", check(english_without("guest"))[1])
        self.assertIn("ok: appears twice", check('{"common": {"ok": "Tamam", "ok": "Peki"}}')[1])
        moved = english_without("guest")
        moved["army"]["guest"] = "Misafir"
        self.assertIn("guest: is in army instead of", check(moved)[1])
        self.assertIn("no valid JSON", check('{"ok": ')[1])


if __name__ == "__main__":
    unittest.main()
