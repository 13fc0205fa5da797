/*
 * Registers the tile tables of the board editor as an asset and builds their lookups by tile name.
 * Initialize passes both lists through NumberRows, so row numbers and dictionaries are not usable
 * until it has run.
 */
#include "design/puzzle/PuzzleObjectExchangeDatas.h"

#include "core/define/PieceKind.h"
#include "engine/assets/DataAsset.h"
#include "engine/draw/Tile.h"

DESCRIBE(PuzzleObjectExchangeDatas::PuzzleObjectExchangeData, FIELD(Name), FIELD(TileName), FIELD(ExchangeKind),
         FIELD(Kind), FIELD(Form), FIELD(PlacableKind), FIELD(IsFlip), FIELD(FlipTileName));
DESCRIBE(PuzzleObjectExchangeDatas::BgExchangeData, FIELD(Name), FIELD(TileName), FIELD_AS(Picture, "Tile"),
         FIELD(StageNo));
DESCRIBE(PuzzleObjectExchangeDatas, FIELD(mDatas), FIELD(mBgDatas), FIELD(mBgNormalTile), FIELD(mBgNormal2Tile),
         FIELD(mBgEdgeTile), FIELD(mCarpetNormalTile), FIELD(mCarpetEdgeTile), FIELD(mTankNormalTile),
         FIELD(mTankEdgeTile));
DATA_ASSET(PuzzleObjectExchangeDatas);

namespace {

template <class Row>
Dict<Text, Shared<Row>> NumberRows(const List<Shared<Row>>& rows) {
    auto byName = Dict<Text, Shared<Row>>::Empty();
    int16_t index = 0;
    for (const Shared<Row>& row : rows) {
        // The number is the position in the list, counted before repeated names collapse. Names A,
        // B, A get 0, 1, 2, and A then leads to row 2.
        row->Index = index++;
        byName.Put(row->TileName, row);
    }
    return byName;
}

} // namespace

void PuzzleObjectExchangeDatas::Initialize() {
    TileExchangeDict = NumberRows(mDatas);
    BgExchangeDict = NumberRows(mBgDatas);
}
