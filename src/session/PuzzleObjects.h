#pragma once

#include "design/puzzle/PuzzleObjectDatas.h"
#include "engine/async/Task.h"

namespace Define::Stage {
enum class FieldType : int32_t;
}

// The record of each kind of piece. On a field of its own, such as the desert, some kinds have another one.
//     co_await PuzzleObjects::LoadFieldPuzzleObjectData(stage->bgid);
//     icon->SetSprite(PuzzleObjects::GetPuzzleObjectSprite(PO_KIND::BOOMERANG));
class PuzzleObjects {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using Data = PuzzleObjectDatas::PuzzleObjectData;

    // None for a kind that the table lacks.
    static Shared<Data> GetPuzzleObjectData(PO_KIND _kind);
    // The kind's icon, or how it lies on the board where it has none.
    static Shared<Sprite> GetPuzzleObjectSprite(PO_KIND _kind, bool _enableBaseSprite = true);

    // For the background of a stage. What can't be loaded leaves the kinds as they are. From one special field to the
    // next the records of both hold, unless they are reset in between.
    static Task<> LoadFieldPuzzleObjectData(int32_t bgId);
    static void ResetFieldPuzzleObjectData();
    // The field whose records are there, by which the board is coloured too.
    static Define::Stage::FieldType PuzzleFieldType();

    static void SetTable(const Shared<PuzzleObjectDatas>& table); // of the start
};
