#include "BoardFile.h"

#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/PuzzleBoardUtil.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "design/puzzle/StageFile.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/text/Split.h"

using Define::Puzzle::PO_PLACABLE_KIND;

namespace {

using TileObject = BoardParameterData::TileObject;

struct NamedTile {
    int16_t Index = 0;
    PO_PLACABLE_KIND Layer{};
};

Dict<Text, NamedTile> ReadTiles(const Text& folder) {
    const Text path = folder + "/BLTIN_PuzzleObjectExchangeData.PuzzleObjectExchangeDatas.json";
    Dict<Text, NamedTile> tiles;
    int16_t index = 0;
    const JsonValue table = Json::Parse(Files::ReadText(path).View());
    for (const JsonValue& row : table["mDatas"].Items()) {
        const auto tile = Json::Read<PuzzleObjectExchangeDatas::PuzzleObjectExchangeData>(row);
        tiles.Put(tile.TileName, {index++, tile.PlacableKind});
    }
    return tiles;
}

int16_t& IndexOn(TileObject& cell, PO_PLACABLE_KIND layer) {
    switch (layer) {
        case PO_PLACABLE_KIND::NORMAL: return cell.mObjectTileExchangeIndex;
        case PO_PLACABLE_KIND::OVERLAY: return cell.mOverlayExchangeIndex;
        case PO_PLACABLE_KIND::WARP: return cell.mWarpExchangeIndex;
        case PO_PLACABLE_KIND::GRAVITY: return cell.mGravityExchangeIndex;
        case PO_PLACABLE_KIND::UNDERLAY: return cell.mUnderlayExchangeIndex;
        case PO_PLACABLE_KIND::UNDERLAY2: return cell.mUnderlay2ExchangeIndex;
        case PO_PLACABLE_KIND::OVERLAY2: return cell.mOverlay2ExchangeIndex;
        case PO_PLACABLE_KIND::SPECIAL: return cell.mSpecialExchangeIndex;
        case PO_PLACABLE_KIND::BOARDAREA: break;
    }
    return cell.mBoardAreaExchangeIndex;
}

} // namespace

BoardFile::BoardFile(const Text& path) : m_Board(New<BoardParameterData>()) {
    const auto refuse = [&](const std::string& why) { ThrowError(ErrorKind::Format, path.Str() + ": " + why); };
    const Dict<Text, NamedTile> tiles = ReadTiles(Files::FolderOf(path));
    const List<Text> lines = Files::ReadLines(path);
    int height = lines.IndexOf(Text(""));
    if (height < 0) height = lines.Count();

    Dict<char, List<NamedTile>> letters;
    for (int i = height + 1; i < lines.Count(); ++i) {
        const List<Text> words = Split(lines[i], " ");
        for (int word = 1; word < words.Count(); ++word) {
            const NamedTile* tile = tiles.Find(words[word]);
            if (!tile) refuse("there is no tile " + words[word].Str());
            letters.GetOrAdd(words[0].View()[0]).Add(*tile);
        }
    }

    size_t width = 0;
    const auto letterAt = [&](size_t x, int y) {
        const int row = height - 1 - y;
        return row >= 0 && x < lines[row].View().size() ? lines[row].View()[x] : ' ';
    };
    for (int row = 0; row < height; ++row) width = std::max(width, lines[row].View().size());
    for (size_t x = 0; x < width; ++x) {
        for (int y = 0; y <= height; ++y) {
            const char letter = letterAt(x, y);
            const int32_t key = PuzzleBoardUtil::MakePosKey(static_cast<int32_t>(x) + 1, y + 1);
            const auto object = New<TileObject>();
            object->mPosKey = key;
            if (letter != ' ') {
                const auto background = New<BoardParameterData::TileBgObject>();
                background->mPosKey = key;
                background->mBgTileExchangeIndex = 0;
                m_Board->mTileBgObjects.Add(background);
                const List<NamedTile>* named = letters.Find(letter);
                if (!named && letter != '.') refuse(std::string("what is ") + letter + "?");
                if (named) {
                    for (const NamedTile& tile : *named) IndexOn(*object, tile.Layer) = tile.Index;
                }
            } else if (y > 0 && letterAt(x, y - 1) != ' ') {
                object->mGravityExchangeIndex = tiles["generater_piece_d"].Index;
            }
            if (!EqualFields(*object, TileObject{.mPosKey = key})) m_Board->mTileObjects.Add(object);
        }
    }
    m_Board->mFieldRect = {0, 0, static_cast<int32_t>(width) + 2, height + 2}; // the outermost cells are no part of it
}

Bytes BoardFile::Make() const { return MakeStageFile(MessagePack::Write(*m_Board)); }
