"""Finds three things that GCC 12 compiles wrongly: `co_await` in a condition (it crashes, or evaluates an operand twice),
a choice with `?` among the arguments of an awaited call (it frees what was chosen twice), and a struct that is built in
braces behind `co_await` (likewise)."""
import re
import sys
from pathlib import Path

CONTROL = re.compile(r"\s*(?:else\s+)?(?:if|while|for|switch)\s*(?:constexpr\s*)?\(")

ARGUMENTS = re.compile(r"\((?:(?!co_await)[^()])*\)")


def without_control(statement):
    """The statement behind `if (...)`, or None if the `co_await` is inside those brackets."""
    while control := CONTROL.match(statement):
        depth, end = 1, control.end()
        while depth and end < len(statement):
            depth += {"(": 1, ")": -1}.get(statement[end], 0)
            end += 1
        if "co_await" in statement[control.end() : end]:
            return None
        statement = statement[end:]
    return statement


found = []
for source in sorted(source for folder in sys.argv[1:] for source in Path(folder).rglob("*.*")):
    if source.suffix not in (".cpp", ".h"):
        continue
    code = re.sub(r"//[^\n]*", "", source.read_text())
    for wait in re.finditer(r"\bco_await\b", code):
        start = max(code.rfind(mark, 0, wait.start()) for mark in ";{}") + 1
        end = code.find(";", wait.end())
        awaited, statement = code[wait.end() : end], without_control(code[start:end])
        while statement and (shorter := ARGUMENTS.sub("", statement)) != statement:
            statement = shorter
        line = f"{source}:{code.count(chr(10), 0, wait.start()) + 1}"
        if statement is None or re.search(r"&&|\|\||\?", statement):
            found.append(f"{line}: keep the answer in a variable first")
        elif "?" in awaited and not re.match(r" (Real)?Seconds\(", awaited):  # numbers are never freed
            found.append(f"{line}: keep what is chosen with ? in a variable first")
        if re.match(r"[\w:.>-]*\(\s*{", code[wait.end() + 1 :]):
            found.append(f"{line}: keep what is in braces in a variable first")
print("\n".join(found))
sys.exit(bool(found))
