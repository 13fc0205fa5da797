/*
 * Reads and edits the layout of a board, which is kept in lists with at most one entry per cell
 * when changed through the setters. Tile and area parameters are searched by position directly in
 * their lists. Tile and background objects are found through dictionaries by position key, built
 * from the lists on first use and then kept in step by the setters. The templates below do the
 * work for both pairs of types, and the public methods only choose the list and convert the
 * coordinates.
 */
#include "design/puzzle/BoardParameterData.h"

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleBoardUtil.h"

DESCRIBE(BoardParameterData::TileParameter, FIELD(position), FIELD(bannedSpawnFall), FIELD(paramId));
DESCRIBE(BoardParameterData::TileObject, POSITIONAL, FIELD(mPosKey), FIELD(mObjectTileExchangeIndex),
         FIELD(mOverlayExchangeIndex), FIELD(mGravityExchangeIndex), FIELD(mWarpExchangeIndex),
         FIELD(mUnderlayExchangeIndex), FIELD(mUnderlay2ExchangeIndex), FIELD(mOverlay2ExchangeIndex),
         FIELD(mSpecialExchangeIndex), FIELD(mBoardAreaExchangeIndex));
DESCRIBE(BoardParameterData::TileBgObject, POSITIONAL, FIELD(mPosKey), FIELD(mBgTileExchangeIndex), FIELD(mFlipFlag),
         FIELD(mStageNo));
DESCRIBE(BoardParameterData::BoardAreaTileParameter, FIELD(position), FIELD(paramId), FIELD(isRect));
// The two dictionaries aren't listed here because they can be derived from mTileObjects and
// mTileBgObjects.
DESCRIBE(BoardParameterData, FIELD(mTileParameters), FIELD(mTileObjects), FIELD(mTileBgObjects),
         FIELD(mBoardAreaTileParameters), FIELD(mAppearancePOKinds), FIELD(mAppearanceBGKinds), FIELD(mWarpExist),
         FIELD(mGrvEffectExist), FIELD(mFieldRect));

namespace {

// Searches the list from entry to entry and returns null if no entry has this position.
template <class T>
Shared<T> FindAt(const List<Shared<T>>& parameters, Vector2Int pos) {
    const Shared<T>* found = parameters.Find([&](const Shared<T>& one) { return one->position == pos; });
    return found ? *found : nullptr;
}

template <class T>
void SetAt(List<Shared<T>>& parameters, const Shared<T>& parameter, Vector2Int pos) {
    // The position is written into the shared object itself, so each cell needs its own object.
    parameter->position = pos;
    Shared<T>* old = parameters.Find([&](const Shared<T>& one) { return one->position == pos; });
    // Replacing the entry in its slot leaves the order of the list unchanged.
    if (old) *old = parameter;
    else parameters.Add(parameter);
}

template <class T>
void ClearAt(List<Shared<T>>& parameters, Vector2Int pos) {
    // Nothing happens if the cell has no entry.
    if (const Shared<T> old = FindAt(parameters, pos)) parameters.Remove(old);
}

template <class T>
void IndexIfNeeded(Dict<int32_t, Shared<T>>& byKey, const List<Shared<T>>& objects) {
    // An absent dictionary hasn't been built yet, while an empty one has. After the first use the
    // list isn't read again, so later changes to it must go through SetObject, or lookups will
    // miss them.
    if (!byKey.IsAbsent()) return;
    byKey = Dict<int32_t, Shared<T>>::Empty();
    for (const Shared<T>& object : objects) byKey.Put(object->mPosKey, object);
}

template <class T>
Shared<T> GetObject(Dict<int32_t, Shared<T>>& byKey, const List<Shared<T>>& objects, int32_t key, bool nullmake) {
    IndexIfNeeded(byKey, objects);
    Shared<T> object = byKey.Get(key);
    // The new object has only its key set and is in neither the list nor the dictionary. A second
    // call makes another one, until one of them is passed to SetObject.
    if (!object && nullmake) (object = New<T>())->mPosKey = key;
    return object;
}

template <class T>
void SetObject(Dict<int32_t, Shared<T>>& byKey, List<Shared<T>>& objects, const Shared<T>& object) {
    // The dictionary is completed before the list changes, so that the new object is put among the
    // existing ones.
    IndexIfNeeded(byKey, objects);
    const Shared<T>* old = objects.Find([&](const Shared<T>& one) { return one->mPosKey == object->mPosKey; });
    // The pointer refers to a slot of the list, so a copy is passed that stays valid while that
    // slot is removed.
    if (old) objects.Remove(Shared<T>(*old));
    // Unlike in SetAt, a replacement moves to the end of the list.
    objects.Add(object);
    byKey.Put(object->mPosKey, object);
}

} // namespace

Shared<BoardParameterData::TileParameter> BoardParameterData::GetTileParamter(Vector2Int pos) const {
    return FindAt(mTileParameters, pos);
}

Shared<BoardParameterData::BoardAreaTileParameter> BoardParameterData::GetBoardAreaTileParamter(Vector2Int pos,
                                                                                                bool calcOffset) const {
    // With calcOffset, cell (7, 5) is searched as editor position (2, 0).
    return FindAt(mBoardAreaTileParameters, calcOffset ? PuzzleBoardUtil::PosToTileMapPos(pos) : pos);
}

Color BoardParameterData::GetBoardAreaTileColor(int32_t x, int32_t y, bool calcOffset) const {
    constexpr Color Colors[] = {{1, 0, 0}, {0, 0, 1}, {0, 1, 0}, {1, 0.92156863f, 0.015686275f}, {0.5f, 0.5f, 0.5f}};
    const auto area = GetBoardAreaTileParamter(x, y, calcOffset);
    // Phases outside the table take the nearest colour: -1 gives the first and 9 the last. White
    // therefore means that the cell has no entry, not that its paramId is -1.
    return area ? Colors[std::clamp<int32_t>(area->paramId, 0, std::size(Colors) - 1)] : Color(1, 1, 1);
}

Shared<BoardParameterData::TileObject> BoardParameterData::GetTileObject(int32_t x, int32_t y, bool nullmake) {
    // The key holds y in its upper digits and x in its lower four, so cell (3, 2) has the key
    // 20003.
    return GetObject(mTileObjectDict, mTileObjects, PuzzleBoardUtil::MakePosKey(x, y), nullmake);
}

Shared<BoardParameterData::TileBgObject> BoardParameterData::GetTileBgObject(int32_t x, int32_t y, bool nullmake) {
    return GetObject(mTileBgObjectDict, mTileBgObjects, PuzzleBoardUtil::MakePosKey(x, y), nullmake);
}

void BoardParameterData::SetTileParamter(const Shared<TileParameter>& tp, Vector2Int pos) {
    SetAt(mTileParameters, tp, pos);
}
void BoardParameterData::ClearTileParamter(Vector2Int pos) { ClearAt(mTileParameters, pos); }
void BoardParameterData::SetBoardAreaTileParamter(const Shared<BoardAreaTileParameter>& tp, Vector2Int pos) {
    SetAt(mBoardAreaTileParameters, tp, pos);
}
void BoardParameterData::ClearBoardAreaTileParamter(Vector2Int pos) { ClearAt(mBoardAreaTileParameters, pos); }
void BoardParameterData::SetTileObject(const Shared<TileObject>& to) { SetObject(mTileObjectDict, mTileObjects, to); }
void BoardParameterData::SetTileBgObject(const Shared<TileBgObject>& to) {
    SetObject(mTileBgObjectDict, mTileBgObjects, to);
}
