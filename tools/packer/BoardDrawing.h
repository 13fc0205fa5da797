#pragma once

#include "engine/values/Dict.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "engine/values/Vector2Int.h"

// A parsed ".board" file: its drawings, and the tiles for their letters. BoardFile.h explains the format.
class BoardDrawing {
public:
    // The drawing of one phase. Its panels show the same cells, each with other tiles.
    struct Phase {
        engine::Text Towards; // where this phase lies, seen from the previous one: "up", "down", "left" or "right"
        engine::List<engine::List<engine::Text>> Panels;

        int Height() const { return Panels[0].Count(); }
        int Width() const;
        // Returns the letter of a cell, counted from the lower left one, or a blank outside of the drawing.
        char At(int panel, engine::Vector2Int cell) const;
    };

    // Throws an error with the name and the reason if the text is invalid.
    BoardDrawing(const engine::List<engine::Text>& lines, std::string name);

    const engine::List<Phase>& Phases() const { return m_Phases; }
    const engine::List<engine::Text>* NamesOf(char letter) const { return m_Letters.Find(letter); }
    [[noreturn]] void Refuse(const std::string& why) const;

private:
    void AddRow(Phase& phase, const engine::Text& line);

    std::string m_Name;
    engine::List<Phase> m_Phases;
    engine::Dict<char, engine::List<engine::Text>> m_Letters;
};
