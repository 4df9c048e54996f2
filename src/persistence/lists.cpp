/*
 * Splits text into views, not copies; empty text still gives one empty part.
 */
#include "persistence/lists.h"

Cells::Cells(std::string_view text, char between) {
    for (size_t end; (end = text.find(between)) != text.npos; text.remove_prefix(end + 1)) {
        cells.push_back(text.substr(0, end));
    }
    cells.push_back(text);
}
