#pragma once

#include "design/puzzle/PuzzleObjectDatas.h"
#include "engine/async/Task.h"

namespace Define::Stage {
enum class FieldType : int32_t;
}

// The data of each kind of piece. In special fields, such as the desert, some kinds have different data.
//     co_await PuzzleObjects::LoadFieldPuzzleObjectData(stage->bgid);
//     icon->SetSprite(PuzzleObjects::GetPuzzleObjectSprite(PO_KIND::BOOMERANG));
class PuzzleObjects {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using Data = PuzzleObjectDatas::PuzzleObjectData;

    // Returns null if the table lacks this kind.
    static Shared<Data> GetPuzzleObjectData(PO_KIND _kind);
    // Returns the kind's icon. If there is none, returns its sprite on the board, or null without _enableBaseSprite.
    static Shared<Sprite> GetPuzzleObjectSprite(PO_KIND _kind, bool _enableBaseSprite = true);

    // Loads the data for the field that belongs to a stage's background. If that fails, the current data remain.
    // Changing directly between two special fields keeps the data of both, unless ResetFieldPuzzleObjectData() is
    // called in between.
    static Task<> LoadFieldPuzzleObjectData(int32_t bgId);
    static void ResetFieldPuzzleObjectData();
    // Returns the field whose data are loaded. It also determines the colour of the board.
    static Define::Stage::FieldType PuzzleFieldType();

    // Sets the default data, which are loaded at the start.
    static void SetTable(const Shared<PuzzleObjectDatas>& table);
};
