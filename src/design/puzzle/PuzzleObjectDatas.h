#pragma once

#include "core/define/Puzzle.h"
#include "engine/assets/Asset.h"
#include "engine/values/Color.h"

namespace engine {
class Sprite;
}

// The looks and properties of each kind of piece.
struct PuzzleObjectDatas : Asset {
    struct PuzzleObjectData {
        static constexpr std::string_view NameKey = "PUZZLE_PO_";

        Text Name;               // not used
        bool isValidData = true; // not used
        Define::Puzzle::PO_KIND Kind{};
        Define::Puzzle::PO_TEMPLATE_KIND TemplateKind{};
        Define::Puzzle::PO_SIZE mSize{};
        // Sprites by PO_FORM. floatSprites are for pieces that fly off the board.
        List<Shared<Sprite>> baseSprites = List<Shared<Sprite>>::OfSize(3);
        List<Shared<Sprite>> floatSprites = List<Shared<Sprite>>::OfSize(3); // not used
        Shared<Sprite> IconSprite;                                           // used instead of the first base sprite
        int32_t sortingOrderOffset = 0;
        int32_t UnitScore = 0;
        float scaleMul = 1;
        bool keepAspectRatio = false; // not used

        bool isLinkable = false;         // can be matched with pieces of its kind
        bool isSwappable = false;        // the player can move or tap it
        bool isIgnoreLinkScore = false;  // gives no points for a match
        bool isMovable = true;           // can fall
        bool isCollectable = false;      // is collected when it has reached the bottom
        bool isSPCrushable = true;       // can be crushed by special pieces and boosters
        bool isSideCrushable = false;    // is crushed by a match beside it
        bool isAddtiveCrushable = false; // can be a target of boomerangs
        bool isOverlayCrushable = false;
        // For pieces that cover others: whether the piece below can move, and whether it can be tapped.
        bool isOverlayThrough = true;
        bool isOverlayClickable = true;
        bool isBannedMakeOverlay = false; // can't be covered by another piece
        bool isSpawnable = true;          // not used

        Define::Puzzle::TUTORIAL_KIND TutorialKind = Define::Puzzle::TUTORIAL_KIND::NONE; // not used
        Color TrailStartColor{1, 1, 1}, TrailEndColor{1, 1, 1};
        Text CruchEfectKey, CruchSeKey; // keys of the effect and the sound for crushing it

        Vector2Int Size() const { return Define::Puzzle::POSizeTbl[static_cast<int32_t>(mSize)]; } // in cells
        Text LocalizedName() const;
        void ChangeBaseSprite(const Shared<Sprite>& sprite) { baseSprites[0] = sprite; }
        DESCRIBED(PuzzleObjectData);
    };

    PuzzleObjectDatas();

    List<Shared<PuzzleObjectData>> mDatas; // by PO_KIND
    DESCRIBED(PuzzleObjectDatas);
};
