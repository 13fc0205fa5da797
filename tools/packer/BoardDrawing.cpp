/*
 * Parses the lines of a drawn board in two passes. The first collects the meanings of the letters,
 * since the second has to know whether | is a letter itself before it splits a row into panels.
 * The second gathers the rows into phases, which blank lines separate. All panels of a phase are
 * kept equally high, and cells are counted from the bottom although the rows are stored from the
 * top.
 */
#include "BoardDrawing.h"

#include "engine/text/Split.h"
#include "engine/values/Error.h"

#include <algorithm>

using namespace engine;

int BoardDrawing::Phase::Width() const {
    size_t width = 0;
    for (const List<Text>& panel : Panels)
        for (const Text& row : panel) width = std::max(width, row.Size());
    return static_cast<int>(width);
}

char BoardDrawing::Phase::At(int panel, Vector2Int cell) const {
    const List<Text>& rows = Panels[panel];
    // With three rows, the cell with y = 0 lies in row 2, and y = 3 gives row -1, which is
    // outside. Rows may differ in length, so the column is checked against its own row.
    const int row = Height() - 1 - cell.y;
    if (cell.x < 0 || row < 0 || row >= rows.Count()) return ' ';
    const std::string_view letters = rows[row].View();
    return static_cast<size_t>(cell.x) < letters.size() ? letters[static_cast<size_t>(cell.x)] : ' ';
}

BoardDrawing::BoardDrawing(const List<Text>& lines, std::string name) : m_Name(std::move(name)) {
    // In "W = woodbox2" the letter is at 0, the sign at 1 to 3, and the names start at 4. A line
    // without any name after the sign doesn't count as a letter.
    const auto isLetter = [](std::string_view line) { return line.size() > 4 && line.substr(1, 3) == " = "; };
    for (const Text& line : lines)
        if (isLetter(line) && !m_Letters.TryAdd(line.View()[0], Split(line.View().substr(4), " ")))
            Refuse("two lines tell what a letter is: " + line.Str());

    Text towards;
    bool isDrawing = false; // whether the previous line belonged to a drawing
    for (const Text& line : lines) {
        const std::string_view text = line.View();
        // Skipped lines leave isDrawing as it is, so a comment between two rows doesn't split the
        // drawing.
        if (text.starts_with("//") || isLetter(text)) continue;
        if (IsBlank(text)) {
            isDrawing = false;
        } else if (text.starts_with("then ")) {
            towards = Trim(text.substr(5));
        } else {
            // The exchange clears the direction, so that each "then" line serves one phase only.
            if (!isDrawing) m_Phases.Add({std::exchange(towards, Text()), {}});
            isDrawing = true;
            AddRow(m_Phases.Last(), line);
        }
    }
    if (m_Phases.IsEmpty()) Refuse("nothing is drawn");
}

void BoardDrawing::AddRow(Phase& phase, const Text& line) {
    const List<Text> parts = NamesOf('|') ? List<Text>{line} : Split(line, "|");
    // A panel that first appears in the third row gets two empty rows before it, and a row with
    // too few parts adds empty ones. Height() relies on this, as it only asks the first panel.
    const int height = phase.Panels.IsEmpty() ? 0 : phase.Height();
    while (phase.Panels.Count() < parts.Count()) phase.Panels.Add(List<Text>::OfSize(static_cast<size_t>(height), ""));
    for (int i = 0; i < phase.Panels.Count(); ++i) phase.Panels[i].Add(i < parts.Count() ? parts[i] : "");
}

void BoardDrawing::Refuse(const std::string& why) const { ThrowError(ErrorKind::Format, m_Name + ": " + why); }
