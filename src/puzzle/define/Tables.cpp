/*
 * Answers questions about piece kinds from constant tables: what a hit leaves of an obstacle,
 * which colour a stone or jam cookie has, which kinds share a limit or belong to a condition, and
 * which icon or template goes with one. Damage and colour are computed at compile time, the lists
 * of kinds at the first call. Except for the icons, which are searched, the tables are indexed by
 * enumeration values, and runs of kinds are given by their first kind and a length, so a moved
 * enumerator can shift several results at once.
 */
#include "puzzle/define/Tables.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"

#include <array>

namespace Define::Puzzle {

namespace {

constexpr int32_t Kinds = static_cast<int32_t>(PO_KIND::NUM);

constexpr PO_KIND After(PO_KIND kind, int32_t steps) {
    return static_cast<PO_KIND>(static_cast<int32_t>(kind) + steps);
}

// Obstacles with several levels, whose kinds follow each other. A hit turns each level into the one before.
constexpr struct {
    // The lowest kind of the run. The ladder gives it no entry, so unless a row of Steps adds one,
    // a hit turns it into NONE.
    PO_KIND Lowest;
    int32_t Levels;
} Ladders[] = {
    {PO_KIND::WOODBOX1, 3},
    {PO_KIND::BUBBLE1, 3},
    {PO_KIND::CHAIN1, 2},
    {PO_KIND::CHOCOCHIPCOOKIE1, 3},
    {PO_KIND::GRASS1, 3},
    {PO_KIND::ORE_EXISTENCE_01, 3},
    {PO_KIND::ORE_EXISTENCE_04, 3},
    {PO_KIND::ORE_NONE_01, 3},
    {PO_KIND::ORE_NONE_04, 3},
    {PO_KIND::BLUE_BERRY_01, 3},
    {PO_KIND::VEGE_FIELD_01, 3},
    {PO_KIND::DEADLEAVES_1, 4},
    {PO_KIND::ICE_1, 2},
    {PO_KIND::SWAMP1, 3},
};
// Levels that were added later, and therefore have other places in the enumeration.
constexpr struct {
    // Applied after the ladders, to join runs that the enumeration separates. ORE_EXISTENCE_04,
    // the lowest of its ladder, turns into ORE_EXISTENCE_03 rather than NONE, so hits on
    // ORE_EXISTENCE_06 lead through 05, 04, 03, 02 and 01 to NONE.
    PO_KIND From, To;
} Steps[] = {
    {PO_KIND::ORE_EXISTENCE_04, PO_KIND::ORE_EXISTENCE_03},
    {PO_KIND::ORE_NONE_04, PO_KIND::ORE_NONE_03},
    {PO_KIND::ORE_ATK_02, PO_KIND::ORE_NONE_01},
    {PO_KIND::HELLFIRE, PO_KIND::FRAME_BREATH},
};

// The colours must be the first six kinds, in the same order as the stones and jam cookies,
// because a number from 0 to 5 is cast straight to PO_KIND.
constexpr int32_t Colors = 6;

// Levels 1 to 3 lie together per colour, while level 4 has a run of its own with one kind per
// colour. Colour 2 at level 3 is 3 * 2 + 3 - 1 = 8 places after COLOR_STONE_R_1, and at level 4 it
// is 2 places after COLOR_STONE_R_4.
constexpr PO_KIND StoneOf(int32_t color, int32_t level) {
    return level < 4 ? After(PO_KIND::COLOR_STONE_R_1, 3 * color + level - 1) : After(PO_KIND::COLOR_STONE_R_4, color);
}
// Jam cookies have three levels. Level 4 of colour 0 would be 3 places after the first kind, which
// is level 1 of colour 1.
constexpr PO_KIND CookieOf(int32_t color, int32_t level) {
    return After(PO_KIND::COLOR_JAMCOOKIE_R_1, 3 * color + level - 1);
}

// Both arrays are indexed by kind and filled by the constructor at compile time, where an index
// past the end stops the build.
struct KindTables {
    std::array<PO_KIND, Kinds> Damaged, Color;

    constexpr KindTables() : Damaged(), Color() {
        // NONE must be written explicitly, as the zero that the arrays start with is the first
        // colour and not the lack of a result.
        Damaged.fill(PO_KIND::NONE);
        Color.fill(PO_KIND::NONE);
        // Starts at 1, as the lowest level has nothing below it in its run. CHAIN1 with 2 levels
        // gives a single entry, from the kind after it to CHAIN1.
        for (const auto& ladder : Ladders)
            for (int32_t i = 1; i < ladder.Levels; ++i) Set(After(ladder.Lowest, i), After(ladder.Lowest, i - 1));
        for (const auto& step : Steps) Set(step.From, step.To);
        for (int32_t color = 0; color < Colors; ++color) {
            for (int32_t level = 1; level <= 4; ++level) {
                Color[static_cast<size_t>(StoneOf(color, level))] = static_cast<PO_KIND>(color);
                // Level 1 keeps NONE. The step from level 4 to 3 leads from one run to the other,
                // which StoneOf hides from this loop.
                if (level > 1) Set(StoneOf(color, level), StoneOf(color, level - 1));
            }
            for (int32_t level = 1; level <= 3; ++level) {
                Color[static_cast<size_t>(CookieOf(color, level))] = static_cast<PO_KIND>(color);
                if (level > 1) Set(CookieOf(color, level), CookieOf(color, level - 1));
            }
        }
    }
    constexpr void Set(PO_KIND from, PO_KIND to) { Damaged[static_cast<size_t>(from)] = to; }
};
constexpr KindTables Tables;

// A kind past the end gives NONE. A negative one does too, since the conversion to size_t makes it
// huge.
PO_KIND At(const std::array<PO_KIND, Kinds>& table, PO_KIND kind) {
    const auto index = static_cast<size_t>(kind);
    return index < table.size() ? table[index] : PO_KIND::NONE;
}

// Builds the list in enumeration order, beginning with first itself. A count of 0 gives an empty
// list, which isn't the same as an absent one.
List<PO_KIND> Row(PO_KIND first, int32_t count) {
    List<PO_KIND> kinds = List<PO_KIND>::Empty();
    for (int32_t i = 0; i < count; ++i) kinds.Add(After(first, i));
    return kinds;
}

// The first run has levels 1 to 3 of six colours, 6 * 3 = 18 kinds. The second has level 4 of the
// six colours and the kind after them, and three random ones follow, which makes 28.
List<PO_KIND> AllStones() {
    List<PO_KIND> kinds = Row(PO_KIND::COLOR_STONE_R_1, 18);
    kinds.AddAll(Row(PO_KIND::COLOR_STONE_R_4, 7));
    kinds.AddAll(Row(PO_KIND::COLOR_STONE_RANDOM_1, 3));
    return kinds;
}

using K = PO_KIND;

// By PO_CONDITION_KIND. The third list is only given if it differs from the first.
const ConditionKinds Conditions[] = {
    {{K::COLOR_W}, true},
    {{K::COLOR_G}, true},
    {{K::COLOR_B}, true},
    {{K::COLOR_O}, true},
    {{K::COLOR_P}, true},
    {{K::COLOR_GRAY}, true},
    {{K::ROCKET_H}, false},
    {{K::ROCKET_V}, false},
    {{K::BOMB}, false},
    {{K::HORN_W}, false},
    {{K::HORN_G}, false},
    {{K::HORN_B}, false},
    {{K::HORN_O}, false},
    {{K::HORN_P}, false},
    {{K::HORN_GRAY}, false},
    {{K::WOODBOX1}, false, {K::WOODBOX1, K::WOODBOX2, K::WOODBOX3}},
    {{K::BUBBLE1}, false, {K::BUBBLE1, K::BUBBLE2, K::BUBBLE3}},
    {{K::CHAIN1, K::CHAIN2}, false},
    {{K::DOLL_A, K::DOLL_A_X2Y2}, false},
    {{K::DOLL_B, K::DOLL_B_X2Y2}, false},
    {{K::DOLL_C, K::DOLL_C_X2Y2}, false},
    {{K::FLOWER}, false},
    {{K::CHOCOCHIPCOOKIE1}, false, {K::CHOCOCHIPCOOKIE1, K::CHOCOCHIPCOOKIE2, K::CHOCOCHIPCOOKIE3}},
    {{K::DANDELION_SEED}, false},
    {{K::CRAYON_3_DIFF, K::CRAYON_3_SAME, K::CRAYON_6_DIFF, K::CRAYON_6_SAME}, false},
    {{K::BANANA_X2Y2}, false},
    {{K::COLOR_STONE_R_1, K::COLOR_STONE_G_1, K::COLOR_STONE_B_1, K::COLOR_STONE_O_1, K::COLOR_STONE_P_1,
      K::COLOR_STONE_GRAY_1},
     false,
     AllStones()},
    {{K::COLOR_JAMCOOKIE_R_1, K::COLOR_JAMCOOKIE_G_1, K::COLOR_JAMCOOKIE_B_1, K::COLOR_JAMCOOKIE_O_1,
      K::COLOR_JAMCOOKIE_P_1, K::COLOR_JAMCOOKIE_GRAY_1},
     false,
     Row(K::COLOR_JAMCOOKIE_R_1, 21)},
    {{K::LANTERN}, false},
    {{K::MUSICBOX}, false},
    {{K::TEST_EM120}, false},
    {{K::TRACE_X2Y1, K::TRACE_X1Y2, K::TRACE_X2Y2, K::TRACE_X3Y3}, false},
    {{K::_NOUSE_WALNUT_1}, false, {K::_NOUSE_WALNUT_1, K::_NOUSE_WALNUT_2, K::_NOUSE_WALNUT_3}},
    {{K::_NOUSE_FALLENLEAVES}, false},
    {{K::_NOUSE_CANDYMACHINE}, false},
    {{K::BOOMERANG}, false},
    {{K::TICKET_X2Y1}, false},
    {{K::GRASS1, K::GRASS2, K::GRASS3}, false},
    {{K::COVER_ACT1_X2Y2, K::COVER_MEAT_X2Y2}, false},
    {{K::COVER_FLARNOX}, false},
    {{K::FIRE}, false},
    {{K::DARUMA}, true},
    {{K::SPRING_WATER}, true},
    {{K::SHELL, K::SHELL_X2Y1}, true},
    {{K::ORE_EXISTENCE_01, K::ORE_EXISTENCE_02, K::ORE_EXISTENCE_03, K::ORE_EXISTENCE_04, K::ORE_EXISTENCE_05,
      K::ORE_EXISTENCE_06},
     true},
    {{K::BERRY_BUSH, K::BERRY_BUSH9, K::BERRY_BUSH12}, true},
    {{K::BALLOON_MAKER}, true},
    {{K::FLAG_W, K::FLAG_G, K::FLAG_B, K::FLAG_O, K::FLAG_P}, true},
    {{K::BINOCULARS}, true},
    {{K::BLINDFOLDER}, false},
    {{K::SNOUTLE}, true},
    {{K::CARPET}, false, List<PO_KIND>::Empty()},
    {{K::BLOCK}, false},
    {{K::BLUE_BERRY_01, K::BLUE_BERRY_02, K::BLUE_BERRY_03}, true},
    {{}, false},
    {{K::VEGE_FIELD_01, K::VEGE_FIELD_02, K::VEGE_FIELD_03}, true},
    {{K::MUSHROOM}, true},
    {{K::ICE_1, K::ICE_2}, false},
    {{K::TANK}, true},
    {Row(K::PIE_01, 10), true},
    {{K::WISPFINCH_GREEN}, false},
    {{K::GRAKK}, false},
    {{K::BURROWLET, K::BURROWLET_IN}, false},
    {{K::BROWNED_MEAT}, true},
    {{K::SWAMP1, K::SWAMP2, K::SWAMP3}, false},
    {{K::WISPFINCH_RED}, false},
};
// Catches a missing or surplus row, but not two rows in the wrong order, which would give two
// conditions each other's kinds.
static_assert(std::size(Conditions) == static_cast<size_t>(PO_CONDITION_KIND::NUM));

constexpr struct {
    PO_CONDITION_KIND Condition;
    const char* Name;
} Icons[] = {
    {PO_CONDITION_KIND::BUBBLE, "puzzle_rule_barrier1"},
    {PO_CONDITION_KIND::CHAIN, "piece_gimmick_chain"},
    {PO_CONDITION_KIND::CRAYON, "btl6_blue"},
    {PO_CONDITION_KIND::BANANA, "piece_banana"},
    {PO_CONDITION_KIND::COLOR_STONE, "piece_plate2_all"},
    {PO_CONDITION_KIND::COLOR_JAMCOOKIE, "piece_cookie_all"},
    {PO_CONDITION_KIND::SHELL, "piece_shell_target"},
    {PO_CONDITION_KIND::ORE_EXISTENCE, "piece_ore_brimtite"},
    {PO_CONDITION_KIND::BALLOON_MAKER, "piece_gimmick_ukulele_note"},
    {PO_CONDITION_KIND::SURFBOARD, "piece_surfboard_target"},
    {PO_CONDITION_KIND::BINOCULAS, "piece_gimmick_binoculars"},
    {PO_CONDITION_KIND::SNOUTLE, "piece_gimmick_snoutle_heart"},
    {PO_CONDITION_KIND::CARPET, "piece_carpe_target"},
    {PO_CONDITION_KIND::BLUE_BERRY, "piece_blueberry"},
    {PO_CONDITION_KIND::FLARNOX, "piece_icon_flarnox_fire"}, // the Flarnox isn't on the board while its fires burn
    {PO_CONDITION_KIND::REPEL, "piece_icon_flarnox"},
    {PO_CONDITION_KIND::VEGE_FIELD, "piece_gimmick_vegefield_icon"},
    {PO_CONDITION_KIND::MUSHROOM, "piece_mushroom_2"},
    {PO_CONDITION_KIND::ICE, "piece_gimmick_ice1"},
    {PO_CONDITION_KIND::TANK, "piece_gimmick_tank"},
    {PO_CONDITION_KIND::WISPFINCH_GREEN, "piece_wispfinch_green_target"},
    {PO_CONDITION_KIND::GRAKK, "mo_0056_E"},
    {PO_CONDITION_KIND::BURROWLET, "icon_burrowlet"},
    {PO_CONDITION_KIND::BROWNED_MEAT, "piece_grilled_meat"},
    {PO_CONDITION_KIND::WISPFINCH_RED, "piece_wispfinch_red_target"},
};

namespace Key = AddressableKeyEnum;
// By PO_TEMPLATE_KIND.
constexpr int32_t Templates[] = {
    Key::PuzzleObjectGO,
    Key::PuzzleObjectGODollA,
    Key::PuzzleObjectGODollA2x2,
    Key::PuzzleObjectGO,
    Key::PuzzleObjectGOBoomerang,
    Key::PuzzleObjectGOBomb02,
    Key::PuzzleObjectGOBomb,
    Key::PuzzleObjectGORocketH,
    Key::PuzzleObjectGORocketV,
    Key::PuzzleObjectGOHorn,
    Key::PuzzleObjectGOFire,
    Key::PuzzleObjectGOColorR,
    Key::PuzzleObjectGOColorG,
    Key::PuzzleObjectGOColorB,
    Key::PuzzleObjectGOColorO,
    Key::PuzzleObjectGOColorP,
    Key::PuzzleObjectGOWoodBox1,
    Key::PuzzleObjectGOWoodBox2,
    Key::PuzzleObjectGOWoodBox3,
    Key::PuzzleObjectGOGrass1,
    Key::PuzzleObjectGOGrass2,
    Key::PuzzleObjectGOGrass3,
    Key::PuzzleObjectGOBubble1,
    Key::PuzzleObjectGOBubble2,
    Key::PuzzleObjectGOBubble3,
    Key::PuzzleObjectGO,
    Key::PuzzleObjectGOChain1,
    Key::PuzzleObjectGOChain2,
    Key::PuzzleObjectGO,
    Key::PuzzleObjectGOTrace1x2,
    Key::PuzzleObjectGOTrace2x1,
    Key::PuzzleObjectGOTrace2x2,
    Key::PuzzleObjectGOTrace3x3,
    Key::PuzzleObjectGO,
    Key::PuzzleObjectGO,
    Key::PuzzleObjectGO,
    Key::PuzzleObjectGOShell,
    Key::PuzzleObjectGOShell2x1,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGOBerryBush,
    Key::PuzzleObjectGOBalloonMaker,
    Key::PuzzleObjectGOSeedMaker,
    Key::PuzzleObjectGOFlag,
    Key::PuzzleObjectGOFlag,
    Key::PuzzleObjectGOFlag,
    Key::PuzzleObjectGOFlag,
    Key::PuzzleObjectGOFlag,
    Key::PuzzleObjectGOBinoculas,
    Key::PuzzleObjectGOCloud,
    Key::PuzzleObjectGOCloud,
    Key::PuzzleObjectGOCloud,
    Key::PuzzleObjectGOCloud,
    Key::PuzzleObjectGOCloud,
    Key::PuzzleObjectGOBlindfolder,
    Key::PuzzleObjectGOCleaner,
    Key::PuzzleObjectGOSnoutle,
    Key::PuzzleObjectGOSnoutlePoint,
    Key::PuzzleObjectGOSnoutlePoint,
    Key::PuzzleObjectGOSnoutlePoint,
    Key::PuzzleObjectGOSnoutlePoint,
    Key::PuzzleObjectGOSnoutlePoint,
    Key::PuzzleObjectGO,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGOOre,
    Key::PuzzleObjectGODollB,
    Key::PuzzleObjectGODollB2x2,
    Key::PuzzleObjectGODollC,
    Key::PuzzleObjectGODollC2x2,
    Key::PuzzleObjectGOCarpet,
    Key::PuzzleObjectGOBlock,
    Key::PuzzleObjectGOBlueBerry,
    Key::PuzzleObjectGOBlueBerry,
    Key::PuzzleObjectGOBlueBerry,
    Key::PuzzleObjectGO,
    Key::PuzzleObjectGO_VegeField,
    Key::PuzzleObjectGO_VegeField,
    Key::PuzzleObjectGO_VegeField,
    Key::PuzzleObjectGO,
    Key::PuzzleObjectGODeadLeaves,
    Key::PuzzleObjectGOMushroom,
    Key::PuzzleObjectGOIce,
    Key::PuzzleObjectGOTank,
    Key::PuzzleObjectGOTankRotate,
    Key::PuzzleObjectGOPie,
    Key::PuzzleObjectGOBallistaLever,
    Key::PuzzleObjectGOBallista,
    Key::PuzzleObjectGOBallista,
    Key::PuzzleObjectGOBallista,
    Key::PuzzleObjectGOBallista,
    Key::PuzzleObjectGODeadLeavesBG,
    Key::PuzzleObjectGOFrameBreath,
    Key::PuzzleObjectGOCrackGround,
    Key::PuzzleObjectGOSand1,
    Key::PuzzleObjectGOSand2,
    Key::PuzzleObjectGOSand3,
    Key::PuzzleObjectGOWater,
    Key::PuzzleObjectGOOnibi,
    Key::PuzzleObjectGOOnibi,
    Key::PuzzleObjectGOCharcoal,
    Key::PuzzleObjectGOWispfinchGreen,
    Key::PuzzleObjectGOSnowBall,
    Key::PuzzleObjectGOBubble,
    Key::PuzzleObjectGOPoison,
    Key::PuzzleObjectGOMud,
    Key::PuzzleObjectGOParalysis,
    Key::PuzzleObjectGOParalysis,
    Key::PuzzleObjectGOmo_0056,
    Key::PuzzleObjectGOParalysis,
    Key::PuzzleObjectGOFlash,
    Key::PuzzleObjectGOBurrowlet,
    Key::PuzzleObjectGOBurrowlet,
    Key::PuzzleObjectGOParalysis,
    Key::PuzzleObjectGOSlime,
    Key::PuzzleObjectGONeedle,
    Key::PuzzleObjectGOOreAttack_template,
    Key::PuzzleObjectGOBigRock_template,
    Key::PuzzleObjectGORedInsect_template,
    Key::PuzzleObjectGOFrameBreath,
    Key::PuzzleObjectGOGrillMachine_template,
    Key::PuzzleObjectGOBrownedMeat_template,
    Key::PuzzleObjectGOBerryBush9_template,
    Key::PuzzleObjectGOBerryBush12_template,
    Key::PuzzleObjectGOSwamp1_template,
    Key::PuzzleObjectGOSwamp2_template,
    Key::PuzzleObjectGOSwamp3_template,
    Key::PuzzleObjectGOWaterVortex_template,
    Key::PuzzleObjectGOSlime,
    Key::PuzzleObjectGOFrameBreathBlue_template,
    Key::EfcIceBreathHorizontal_template,
    Key::PuzzleObjectGOSnowMan_template,
    Key::PuzzleObjectGONekoCannon_template,
    Key::PuzzleObjectGONekoCannonball_template,
    Key::PuzzleObjectNekoCannonTargetPoint_template,
    Key::GimmickBigWater_template,
    Key::PuzzleObjectGOWispfinchRed_template,
    Key::PuzzleObjectGOMonsterDung_template,
    Key::PuzzleObjectGOScales_template,
    Key::PuzzleObjectGOCrackGroundVex_template,
    Key::PuzzleObjectGOSupercellStorm_template,
};
// Checks the number of rows, not their order. Kinds that share a template repeat its key, since
// the position of a row is its index.
static_assert(std::size(Templates) == static_cast<size_t>(PO_TEMPLATE_KIND::NUM));

// Kinds that have a common limit on the board: For has the kinds whose limit is looked up, Counted the kinds that are
// counted.
const struct {
    // The two lists can differ. BUBBLE1 is looked up alone, yet all three bubbles count towards
    // its limit; the jam cookies are looked up by 21 kinds, of which the first 18 are counted.
    List<PO_KIND> For, Counted;
} Limits[] = {
    {{K::BUBBLE1}, Row(K::BUBBLE1, 3)},
    {{K::DOLL_A}, {K::DOLL_A, K::DOLL_A_X2Y2}},
    {{K::DOLL_B}, {K::DOLL_B, K::DOLL_B_X2Y2}},
    {{K::DOLL_C}, {K::DOLL_C, K::DOLL_C_X2Y2}},
    {Row(K::CHOCOCHIPCOOKIE1, 3), Row(K::CHOCOCHIPCOOKIE1, 3)},
    {Row(K::COLOR_JAMCOOKIE_R_1, 21), Row(K::COLOR_JAMCOOKIE_R_1, 18)},
    {Row(K::PCBOX1, 3), Row(K::PCBOX1, 3)},
    {{K::_NOUSE_WALNUT_1}, Row(K::_NOUSE_WALNUT_1, 3)},
    {{K::GRASS1}, Row(K::GRASS1, 3)},
    {{K::COVER_MEAT_X2Y2}, {K::COVER_MEAT_X2Y2, K::COVER_ACT1_X2Y2}},
    {{K::SHELL, K::SHELL_X2Y1}, {K::SHELL, K::SHELL_X2Y1}},
    {{K::ORE_EXISTENCE_01},
     {K::ORE_EXISTENCE_01, K::ORE_EXISTENCE_02, K::ORE_EXISTENCE_03, K::ORE_EXISTENCE_04, K::ORE_EXISTENCE_05,
      K::ORE_EXISTENCE_06}},
    {{K::BERRY_BUSH}, {K::BERRY_BUSH, K::BERRY_BUSH9, K::BERRY_BUSH12}},
    {Row(K::FLAG_W, 5), Row(K::FLAG_W, 5)},
    {Row(K::BLUE_BERRY_01, 3), Row(K::BLUE_BERRY_01, 3)},
    {{K::VEGE_FIELD_01}, Row(K::VEGE_FIELD_01, 3)},
    {Row(K::PIE_01, 10), Row(K::PIE_01, 10)},
    {{K::SWAMP1}, Row(K::SWAMP1, 3)},
};

} // namespace

// Gives the kind that a hit leaves behind. NONE comes back both for the last level and for kinds
// without levels.
PO_KIND PODamageTransTbl(PO_KIND kind) { return At(Tables.Damaged, kind); }

// Knows stones and jam cookies. A plain colour kind gives NONE and not itself, so callers have to
// test for it on their own.
PO_KIND POColorTbl(PO_KIND kind) { return At(Tables.Color, kind); }

// The colour must be one of the first six kinds and the level 1 to 4; level 0 of the second colour
// would give level 3 of the first.
PO_KIND ColorStone(PO_KIND color, int32_t level) { return StoneOf(static_cast<int32_t>(color), level); }

PO_KIND ColorJamCookie(PO_KIND color, int32_t level) { return CookieOf(static_cast<int32_t>(color), level); }

const List<PO_KIND>& PoLimitCountSameKindTbl(PO_KIND kind) {
    // Built at the first call and kept until the program ends, so the returned reference stays
    // valid.
    static const std::vector<List<PO_KIND>> ByKind = [] {
        std::vector<List<PO_KIND>> all;
        // By default a kind counts just itself. For a kind named in Limits the list is replaced,
        // not extended: BUBBLE2 counts alone, while BUBBLE1 counts three kinds.
        for (int32_t i = 0; i < Kinds; ++i) all.push_back({static_cast<PO_KIND>(i)});
        for (const auto& limit : Limits)
            for (const PO_KIND member : limit.For) all[static_cast<size_t>(member)] = limit.Counted;
        return all;
    }();
    // Unlike the damage and colour tables, this throws std::out_of_range for a value without a
    // row.
    return ByKind.at(static_cast<size_t>(kind));
}

const ConditionKinds& POConditionKindTable(PO_CONDITION_KIND kind) {
    static const std::vector<ConditionKinds> ByKind = [] {
        std::vector<ConditionKinds> all(std::begin(Conditions), std::end(Conditions));
        // An absent third list means the same kinds as the first. CARPET has an empty list, which
        // isn't absent, so it stays empty and no kind is counted.
        for (ConditionKinds& row : all)
            if (row.Count.IsAbsent()) row.Count = row.Exchange;
        return all;
    }();
    return ByKind.at(static_cast<size_t>(kind));
}

Text POConditionIconNames(PO_CONDITION_KIND kind) {
    // Searched rather than indexed, since conditions may lack a row; those get an empty text.
    for (const auto& icon : Icons)
        if (icon.Condition == kind) return icon.Name;
    return "";
}

int32_t TemplateKindAddresTbl(PO_TEMPLATE_KIND kind) {
    const auto index = static_cast<size_t>(kind);
    // A kind past the end falls back to the first row, the plain PuzzleObjectGO, so the caller
    // always gets a key.
    return Templates[index < std::size(Templates) ? index : 0];
}

} // namespace Define::Puzzle
