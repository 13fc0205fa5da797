#pragma once

#include "core/define/Puzzle.h"
#include "engine/assets/Asset.h"
#include "engine/values/Color.h"

namespace engine {
class Sprite;
}

// How each kind of piece looks and behaves.
struct PuzzleObjectDatas : Asset {
    struct PuzzleObjectData {
        static constexpr std::string_view NameKey = "PUZZLE_PO_";

        Text Name;
        bool isValidData = true;
        Define::Puzzle::PO_KIND Kind{};
        Define::Puzzle::PO_TEMPLATE_KIND TemplateKind{};
        Define::Puzzle::PO_SIZE mSize{};
        // By PO_FORM; those that fly off the board may look different.
        List<Shared<Sprite>> baseSprites = List<Shared<Sprite>>::OfSize(3);
        List<Shared<Sprite>> floatSprites = List<Shared<Sprite>>::OfSize(3);
        Shared<Sprite> IconSprite; // in place of the first base sprite
        int32_t sortingOrderOffset = 0;
        int32_t UnitScore = 0;
        float scaleMul = 1;
        bool keepAspectRatio = false;

        bool isLinkable = false;         // matches with its like
        bool isSwappable = false;        // the player can move or tap it
        bool isIgnoreLinkScore = false;  // a match gives no points for it
        bool isMovable = true;           // it falls
        bool isCollectable = false;      // it is collected at the end of its way down
        bool isSPCrushable = true;       // by special pieces and boosters
        bool isSideCrushable = false;    // by a match beside it
        bool isAddtiveCrushable = false; // a target of boomerangs
        bool isOverlayCrushable = false;
        // Of pieces that lie over others: what the cell below still lets happen.
        bool isOverlayThrough = true;
        bool isOverlayClickable = true;
        bool isBannedMakeOverlay = false; // nothing may come to lie over it
        bool isSpawnable = true;

        Define::Puzzle::TUTORIAL_KIND TutorialKind = Define::Puzzle::TUTORIAL_KIND::NONE;
        Color TrailStartColor{1, 1, 1}, TrailEndColor{1, 1, 1};
        Text CruchEfectKey, CruchSeKey; // of the effect and the sound when it is crushed

        Vector2Int Size() const { return Define::Puzzle::POSizeTbl[static_cast<int32_t>(mSize)]; } // in cells
        Text LocalizedName() const;
        void ChangeBaseSprite(const Shared<Sprite>& sprite) { baseSprites[0] = sprite; }
        DESCRIBED(PuzzleObjectData);
    };

    PuzzleObjectDatas();

    List<Shared<PuzzleObjectData>> mDatas; // by PO_KIND
    DESCRIBED(PuzzleObjectDatas);
};
