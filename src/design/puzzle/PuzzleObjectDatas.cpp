/*
 * Lists the fields of the pieces' properties, sizes the table for every kind and looks up a
 * piece's name by its kind.
 */
#include "design/puzzle/PuzzleObjectDatas.h"

#include "core/define/PieceKind.h"
#include "core/hooks/TextHooks.h"
#include "engine/assets/DataAsset.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Format.h"

DESCRIBE(PuzzleObjectDatas::PuzzleObjectData, FIELD(Name), FIELD(isValidData), FIELD(Kind), FIELD(TemplateKind),
         FIELD(mSize), FIELD(baseSprites), FIELD(floatSprites), FIELD(IconSprite), FIELD(sortingOrderOffset),
         FIELD(UnitScore), FIELD(scaleMul), FIELD(keepAspectRatio), FIELD(isLinkable), FIELD(isSwappable),
         FIELD(isIgnoreLinkScore), FIELD(isMovable), FIELD(isCollectable), FIELD(isSPCrushable), FIELD(isSideCrushable),
         FIELD(isAddtiveCrushable), FIELD(isOverlayCrushable), FIELD(isOverlayThrough), FIELD(isOverlayClickable),
         FIELD(isBannedMakeOverlay), FIELD(isSpawnable), FIELD(TutorialKind), FIELD(TrailStartColor),
         FIELD(TrailEndColor), FIELD(CruchEfectKey), FIELD(CruchSeKey));
DESCRIBE(PuzzleObjectDatas, FIELD(mDatas));
DATA_ASSET(PuzzleObjectDatas);

// The list has NUM slots from the start, so that a kind's value can be its index. A new kind must
// therefore have a value below NUM.
PuzzleObjectDatas::PuzzleObjectDatas()
    : mDatas(List<Shared<PuzzleObjectData>>::OfSize(static_cast<size_t>(Define::Puzzle::PO_KIND::NUM))) {}

Text PuzzleObjectDatas::PuzzleObjectData::LocalizedName() const {
    // The key ends with the enumerator's name, not its number. Renaming a kind changes the key, so
    // the wordings must be renamed with it, while renumbering has no effect here.
    return TextHooks::GetWording(Format("{0}{1}", NameKey, EnumName(Kind)));
}
