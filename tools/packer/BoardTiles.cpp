/*
 * Builds the lookup from a tile's name to its row number, layer and role, either from two JSON
 * sources or from tables already loaded. Both constructors pair each row with the size of its
 * piece kind and pass it to Add.
 */
#include "BoardTiles.h"

#include "engine/describe/Json.h"
#include "engine/files/Files.h"

using namespace Define::Puzzle;
using Row = PuzzleObjectExchangeDatas::PuzzleObjectExchangeData;

namespace {

JsonValue ReadRows(const Text& folder, const char* file) {
    return Json::Parse(Files::ReadText(Files::Join(folder, file)).View())["mDatas"];
}

} // namespace

BoardTiles::BoardTiles(const Text& folder) {
    const JsonValue pieces = ReadRows(folder, "BLTIN_PuzzleObjectData.PuzzleObjectDatas.json");
    const JsonValue tiles = ReadRows(folder, "BLTIN_PuzzleObjectExchangeData.PuzzleObjectExchangeDatas.json");
    for (const JsonValue& each : tiles.Items()) {
        const auto row = Json::Read<Row>(each);
        // The row's kind is the index into the pieces. A size that can't be parsed counts as 1 x
        // 1.
        const Nullable<PO_SIZE> size = ParseEnum<PO_SIZE>(pieces[static_cast<int>(row.Kind)]["mSize"].ToText());
        Add(row, POSizeTbl[static_cast<int32_t>(size.ValueOr(PO_SIZE::X1Y1))]);
    }
}

BoardTiles::BoardTiles(const PuzzleObjectExchangeDatas& tiles, const PuzzleObjectDatas& pieces) {
    for (const Shared<Row>& row : tiles.mDatas) Add(*row, pieces.mDatas[static_cast<int32_t>(row->Kind)]->Size());
}

// The index is the number of tiles added before, so rows must come in table order and with
// distinct names: the third one gets 2. Warps, gravity tiles and KEEPOUT rows keep no piece and a
// size of 1 x 1.
void BoardTiles::Add(const Row& row, Vector2Int size) {
    Tile tile{.Index = static_cast<int16_t>(m_Tiles.Count()), .Layer = row.PlacableKind};
    if (tile.Layer == PO_PLACABLE_KIND::WARP) {
        tile.IsWarpExit = row.TileName.StartsWith("piece_wo");
    } else if (tile.Layer == PO_PLACABLE_KIND::GRAVITY) {
        if (row.TileName.StartsWith("generater_")) tile.Edge = BG_KIND::SPAWNPOINT;
        if (row.TileName.StartsWith("fall_")) tile.Edge = BG_KIND::FALLPOINT;
    } else if (row.ExchangeKind != Row::EXCHANGE_KIND::KEEPOUT) {
        tile.Piece = row.Kind;
        tile.Size = size;
    }
    m_Tiles.Add(row.TileName, tile);
}
