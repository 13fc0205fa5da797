#pragma once

#include "engine/values/Dict.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "engine/values/Vector2Int.h"

// The text of a board: its drawings, and what their letters stand for. BoardFile.h explains it.
class BoardDrawing {
public:
    // One phase. Its panels show the same cells, each with other things.
    struct Phase {
        engine::Text Towards; // "up", "down", "left" or "right" of the phase before
        engine::List<engine::List<engine::Text>> Panels;

        int Height() const { return Panels[0].Count(); }
        int Width() const;
        // Cells count from the lower left one; a blank outside.
        char At(int panel, engine::Vector2Int cell) const;
    };

    // Throws an error that names the place.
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
