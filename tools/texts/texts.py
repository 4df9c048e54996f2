#!/usr/bin/env python3
"""Checks the game's texts in all languages and turns them into C++.

    tools/texts/texts.py build DIR    check assets/texts and write a header for each topic and words.inc into DIR
    tools/texts/texts.py check FILE   check one language's file (de.json, or a draft such as ~/de.json) against English

Translators keep to the words of assets/texts/terms.json, so that the tutorial calls each button what is written on it.
"""
import json
import re
import sys
import unicodedata
from pathlib import Path

HERE = Path(__file__).resolve().parent
TEXTS = HERE.parents[1] / "assets" / "texts"
MOST = 512  # texts in one topic
LANGUAGES = ["en", "es", "ru", "pt", "fr", "tr", "en", "de", "it"]  # by language number; the seventh is never chosen

OWN_NAMES = {"english", "spanish", "russian", "portuguese", "french", "turkish", "deutsch", "italian"}
ONE_MORE_LINE = {("es", "logout"), ("ru", "retry"), ("pt", "retry")}
ABBREVIATED = {"hs", "level", "nextlv", "tbeetleshort"}  # "Lv." may be a whole word elsewhere
ONE_SENTENCE = {"hst2", "hst3", "rst6"}  # the garden shows them without their full stop
TYPED_YES = {"resetconfirm", "suretransfer", "suredisband"}


def read(path):
    """The texts of a file by topic, and a list of what is wrong with it."""
    faults = []

    def unique(pairs):
        texts = {}
        for key, text in pairs:
            if key in texts:
                faults.append(f"{key}: appears twice")
            texts[key] = text
        return texts

    try:
        topics = json.loads(path.read_text(encoding="utf-8"), object_pairs_hook=unique)
    except ValueError as error:
        return {}, [f"no valid JSON: {error}"]
    seen = set()
    for topic, texts in topics.items():
        if not isinstance(texts, dict):
            return {}, [f"{topic}: is in no topic"]
        faults += [f"{key}: is in two topics" for key in texts.keys() & seen]
        seen |= texts.keys()
    return topics, faults


def flat(topics):
    return {key: text for texts in topics.values() for key, text in texts.items()}


def topic_of(topics):
    return {key: topic for topic, texts in topics.items() for key in texts}


def placeholders(text):
    return set(re.findall(r"\$p%|\$[a-z]+", text))


def ending(text):
    closing = re.search(r"[.:…]*\s*$", text).group()
    return closing.replace("…", "...")


def faults_of(key, text, english, language):
    """What is wrong with one text, in words that help to mend it."""
    if not isinstance(text, str) or not text.strip():
        yield "is empty"
        return
    if "<" in text:
        yield 'holds a "<", which labels would take for a tag'
    if any(unicodedata.category(letter) == "Cc" and letter != "\n" for letter in text):
        yield "holds a control character"
    if not unicodedata.is_normalized("NFC", text):
        yield "holds letters and accents apart (not NFC)"
    if key in TYPED_YES and "'yes'" not in text:
        yield "must ask for the English word 'yes'"
    if key in ONE_SENTENCE and "." in text.removesuffix("."):
        yield "may hold one full stop only, at its end"
    if key in OWN_NAMES and text != english:
        yield f'must be "{english}" in every language'

    for missing in sorted(placeholders(english) - placeholders(text)):
        yield f"lacks {missing}"
    for unknown in sorted(placeholders(text) - placeholders(english)):
        yield f"has {unknown}, which English does not have"

    numbers, wanted = sorted(re.findall(r"\d+", text)), sorted(re.findall(r"\d+", english))
    if numbers != wanted:
        yield f"has the numbers {', '.join(numbers) or 'none'} in place of {', '.join(wanted) or 'none'}"

    lines = text.count("\n") - english.count("\n")
    if lines != 0 and not (lines == 1 and (language, key) in ONE_MORE_LINE):
        yield f"has {text.count(chr(10))} line breaks in place of {english.count(chr(10))}"

    if key not in ABBREVIATED and ending(text) != ending(english):
        yield f'ends in "{ending(text)}" in place of "{ending(english)}"'
    if key in ABBREVIATED and text != text.rstrip():
        yield "ends in a space"


def check(language, topics, english_topics):
    texts, english = flat(topics), flat(english_topics)
    stands, belongs = topic_of(topics), topic_of(english_topics)
    misplaced = [key for key in stands.keys() & belongs.keys() if stands[key] != belongs[key]]
    faults = [f"{key}: is in {stands[key]} instead of {belongs[key]}" for key in misplaced]
    faults += [f"{key}: is missing" for key in english if key not in texts]
    faults += [f"{key}: is not a text of the game" for key in texts if key not in english]
    for key in texts.keys() & english.keys():
        faults += [f"{key}: {fault}" for fault in faults_of(key, texts[key], english[key], language)]
    return faults


def report(path, faults):
    for fault in sorted(faults):
        print(f"{path}: {fault}", file=sys.stderr)


def write(path, content):
    """Doesn't touch a file whose content stays the same, so that nothing is compiled again."""
    if not path.exists() or path.read_text(encoding="utf-8") != content:
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(content, encoding="utf-8")


def numbered(topics):
    """Keys with their numbers. Each topic has numbers of its own, so that a new text leaves the other headers alone."""
    for number, texts in enumerate(topics.values(), 1):
        if len(texts) > MOST:
            sys.exit(f"More than {MOST} texts in one topic")
        yield from ((key, number * MOST + place) for place, key in enumerate(texts))


def header(topics, topic):
    numbers = dict(numbered(topics))
    texts = "".join(f"inline constexpr Text {key}{{{numbers[key]}}};\n" for key in topics[topic])
    return f'#pragma once\n\n#include "texts/text.h"\n\nnamespace Lang {{\n\n{texts}\n}}  // namespace Lang\n'


def words(languages):
    """C++ tables of the texts by language and topic, and of the keys in alphabetical order. Topics are numbered from 1:
    topic 0 is empty, for a `Text` without a key."""
    english = languages["en"]
    parts = [f"constexpr size_t mostInTopic = {MOST};\n"]
    for name, topics in languages.items():
        for topic, texts in english.items():
            rows = "".join(f"    {json.dumps(topics[topic][key], ensure_ascii=False)},\n" for key in texts)
            parts.append(f"constexpr std::string_view {name}_{topic}[] = {{\n{rows}}};\n")
        all_topics = ", ".join(f"{name}_{topic}" for topic in english)
        parts.append(f"constexpr std::span<const std::string_view> {name}[] = {{{{}}, {all_topics}}};\n")
    parts.append(f"constexpr const std::span<const std::string_view>* words[] = {{{', '.join(LANGUAGES)}}};\n")
    rows = "".join(f'    {{"{key}", {{{number}}}}},\n' for key, number in sorted(numbered(english)))
    parts.append(f"constexpr std::pair<std::string_view, Text> keys[] = {{\n{rows}}};\n")
    return "\n".join(parts)


def build(out):
    languages, sound = {}, True
    for name in dict.fromkeys(LANGUAGES):
        path = TEXTS / f"{name}.json"
        languages[name], faults = read(path) if path.exists() else ({}, ["is missing"])
        if not faults:
            faults = check(name, languages[name], languages["en"])
        report(path, faults)
        sound = sound and not faults
    if not sound:
        return 1
    for topic in languages["en"]:
        write(out / f"{topic}.h", header(languages["en"], topic))
    write(out / "words.inc", words(languages))
    return 0


def check_file(path):
    english, _ = read(TEXTS / "en.json")
    texts, faults = read(path)
    faults = faults or check(path.name.split(".")[0], texts, english)
    report(path, faults)
    print(f"{path}: {len(flat(texts))} texts, {len(faults)} faults")
    return 1 if faults else 0


if __name__ == "__main__":
    if sys.argv[1:2] == ["build"] and len(sys.argv) == 3:
        sys.exit(build(Path(sys.argv[2])))
    if sys.argv[1:2] == ["check"] and len(sys.argv) == 3:
        sys.exit(check_file(Path(sys.argv[2])))
    sys.exit(__doc__)
