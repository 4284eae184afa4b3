/*
 * Splits a text into rows of cells in one pass, with two flags deciding what a comma, a quote or a
 * line break means at each point.
 */
#include "engine/Csv.h"

std::vector<std::vector<std::string>> ReadCsv(std::string_view text) {
    if (text.starts_with("\xEF\xBB\xBF")) {
        text.remove_prefix(3);
    }
    std::vector<std::vector<std::string>> rows;
    std::vector<std::string> row;
    std::string cell;
    bool quoted = false, begun = false;             // inside quotes; something stands on this line
    auto endRow = [&] {
        if (begun) {
            row.push_back(std::move(cell));
            rows.push_back(std::move(row));
        }
        row.clear();
        cell.clear();
        begun = false;
    };
    for (std::size_t i = 0; i < text.size(); i++) {
        const char c = text[i], next = i + 1 < text.size() ? text[i + 1] : '\0';
        if (c == '\r' && (next == '\n' || next == '\0')) {
            continue;
        }
        if (c == '\n' && !quoted) {
            endRow();
            continue;
        }
        // A quote opens a quoted cell only where the cell starts; in 5"x it is an ordinary
        // character. At the first character begun is still false, so text[i - 1] is never read
        // before the text.
        const bool first = !begun || (cell.empty() && text[i - 1] == ',');
        begun = true;
        if (c == '"' && quoted) {
            // Inside quotes, two quotes give one and the cell goes on; a single one closes it:
            // "a""b" becomes a"b.
            quoted = next == '"';
            if (quoted) {
                cell += '"';
                i++;
            }
        } else if (c == '"' && first) {
            quoted = true;
        } else if (c == ',' && !quoted) {
            row.push_back(std::move(cell));
            cell.clear();
        } else if (c == '\\' && next == 'n') {
            cell += '\n';
            i++;
        } else {
            cell += c;
        }
    }
    // The last line may end without a line break.
    endRow();
    return rows;
}
