#pragma once

#include "core/define/Puzzle.h"
#include "engine/assets/Asset.h"

namespace engine {
struct Tile;
}

// The meaning of the tiles in the board editor. Layouts refer to tiles by their row in this table, so the order of the
// rows must not change.
struct PuzzleObjectExchangeDatas : Asset {
    struct PuzzleObjectExchangeData {
        // What a tile does in addition to placing its piece. Materials of the island have the number of their item.
        ENUM(EXCHANGE_KIND, int32_t, NORMAL, KEEPOUT, RANDOM_COLOR_STONE1, RANDOM_COLOR_STONE2, RANDOM_COLOR_STONE3,
             RANDOM_COLOR_JAMCOOKIE, LANTERN_EXTINGUISH, LANTERN_IGNITION, MUSICBOX_CLOSE, MUSICBOX_OPEN, SNOUTLE_LEFT,
             SNOUTLE_RIGHT, SNOUTLE_UP, SNOUTLE_DOWN, SNOUTLE_POINT_LEFT, SNOUTLE_POINT_RIGHT, SNOUTLE_POINT_UP,
             SNOUTLE_POINT_DOWN, TUTORIAL_COOKIE_POT_2, TUTORIAL_BLINDFOLD, TUTORIAL_CLEANER_1, BLOCK_GROUP_0,
             BLOCK_GROUP_1, BLOCK_GROUP_2, BLOCK_GROUP_3, BLOCK_GROUP_4, BLOCK_GROUP_5, BLOCK_GROUP_6, BLOCK_GROUP_7,
             BLOCK_GROUP_8, BLOCK_GROUP_9, TANK_LEFT, TANK_RIGHT, TANK_UP, TANK_DOWN, TANK_ROTATE_LEFT,
             TANK_ROTATE_RIGHT, TANK_ROTATE_UP, TANK_ROTATE_DOWN, PIE, SNOW_BALL, BUBBLE, RANDOM_COLOR_STONE4,
             NEKO_CANNON_SCOPE, ISLAND_MATERIAL_0500 = 500, ISLAND_MATERIAL_0501, ISLAND_MATERIAL_0502,
             ISLAND_MATERIAL_0503, ISLAND_MATERIAL_0504, ISLAND_MATERIAL_0505, ISLAND_MATERIAL_0506,
             ISLAND_MATERIAL_0507, ISLAND_MATERIAL_0508, ISLAND_MATERIAL_0509, ISLAND_MATERIAL_0510,
             ISLAND_MATERIAL_0511, ISLAND_MATERIAL_0512, ISLAND_MATERIAL_0513, ISLAND_MATERIAL_0514,
             ISLAND_MATERIAL_0515, ISLAND_MATERIAL_0516, ISLAND_MATERIAL_0517, ISLAND_MATERIAL_0518,
             ISLAND_MATERIAL_0519, ISLAND_MATERIAL_0520, ISLAND_MATERIAL_0521, ISLAND_MATERIAL_0522,
             ISLAND_MATERIAL_0523, ISLAND_MATERIAL_0524, ISLAND_MATERIAL_0525, ISLAND_MATERIAL_0526,
             ISLAND_MATERIAL_0527, ISLAND_MATERIAL_0528, ISLAND_MATERIAL_0529, ISLAND_MATERIAL_0530,
             ISLAND_MATERIAL_0531, ISLAND_MATERIAL_0532, ISLAND_MATERIAL_0533, ISLAND_MATERIAL_0534,
             ISLAND_MATERIAL_0535, ISLAND_MATERIAL_0536, ISLAND_MATERIAL_0537, ISLAND_MATERIAL_0538,
             ISLAND_MATERIAL_0539, ISLAND_MATERIAL_0540, ISLAND_MATERIAL_0541, ISLAND_MATERIAL_0542,
             ISLAND_MATERIAL_0543, ISLAND_MATERIAL_0544, ISLAND_MATERIAL_0545, ISLAND_MATERIAL_0546,
             ISLAND_MATERIAL_0547, ISLAND_MATERIAL_0548, ISLAND_MATERIAL_0549, ISLAND_MATERIAL_0550,
             ISLAND_MATERIAL_0551, ISLAND_MATERIAL_0552, ISLAND_MATERIAL_0553, ISLAND_MATERIAL_0554,
             ISLAND_MATERIAL_0555, ISLAND_MATERIAL_0556, ISLAND_MATERIAL_0557, ISLAND_MATERIAL_0558,
             ISLAND_MATERIAL_0567 = 567, ISLAND_MATERIAL_0568, ISLAND_MATERIAL_0569, ISLAND_MATERIAL_0570,
             ISLAND_MATERIAL_0580 = 580, ISLAND_MATERIAL_0581, ISLAND_MATERIAL_0584 = 584);

        Text Name; // not used
        Text TileName;
        EXCHANGE_KIND ExchangeKind{};
        Define::Puzzle::PO_KIND Kind{};
        Define::Puzzle::PO_FORM Form{};
        Define::Puzzle::PO_PLACABLE_KIND PlacableKind{}; // the layer for which the tile is meant; ignored on others
        bool IsFlip = false;                             // not used
        Text FlipTileName = "";                          // not used
        int16_t Index = 0;                               // number of the row
        DESCRIBED(PuzzleObjectExchangeData);
    };
    struct BgExchangeData {
        Text Name; // not used
        Text TileName;
        Shared<Tile> Picture; // not used
        int16_t Index = 0;    // number of the row
        int32_t StageNo = 0;  // not used
        DESCRIBED(BgExchangeData);
    };

    List<Shared<PuzzleObjectExchangeData>> mDatas = List<Shared<PuzzleObjectExchangeData>>::Empty();
    List<Shared<BgExchangeData>> mBgDatas = List<Shared<BgExchangeData>>::Empty();
    Shared<Tile> mBgNormalTile, mBgNormal2Tile, mBgEdgeTile; // the second isn't used
    Shared<Tile> mCarpetNormalTile, mCarpetEdgeTile;         // the second isn't used
    Shared<Tile> mTankNormalTile, mTankEdgeTile;             // the second isn't used

    // Tiles by name. If a name occurs twice, the last row is used. Made by Initialize.
    Dict<Text, Shared<PuzzleObjectExchangeData>> TileExchangeDict;
    Dict<Text, Shared<BgExchangeData>> BgExchangeDict;

    void Initialize();
    DESCRIBED(PuzzleObjectExchangeDatas);
};
