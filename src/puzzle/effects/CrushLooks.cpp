/*
 * Decides which effect and sound go with the crush of a piece, and how loud the sound is. The
 * looks are written down as ranges of kinds, and the first lookup that gets past the desert check
 * spreads them over a list with one entry per kind. Later lookups only index that list. Grass in a
 * desert stage is answered before the list is consulted, so the list itself doesn't depend on the
 * stage.
 */
#include "puzzle/effects/CrushLooks.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "core/define/Stage.h"
#include "session/PuzzleObjects.h"

#include <vector>

using namespace AddressableKeyEnum;
using K = Define::Puzzle::PO_KIND;

namespace {

// Covers the kinds from First to Last, both included. This relies on the numeric order of PO_KIND:
// a kind inserted between the two in the enum gets this look as well.
struct Row {
    K First, Last;
    // Rows that give only two values keep the default volume of 100. VEGE_FIELD_01 sets its own,
    // 50.
    CrushLook Look;
};

// None turns off just one half of a look: FIRE has a sound without an effect, PIE_01 to PIE_10
// have an effect without a sound. Red also serves pieces other than COLOR_W, such as RAGE_TONIC
// and CRACK_GROUND.
constexpr int32_t None = 0, Red = Ef_Explosion_PieceCrashColorRed;

// A kind without a row gets the wooden box look, so a piece that should show and play nothing from
// here needs a row with None twice, as NEEDLE_TARGET has. Rows are applied from top to bottom; if
// two ranges overlap, the lower row wins.
const Row Rows[] = {
    {K::COLOR_W, K::COLOR_W, {Red, RC_SE_162}},
    {K::COLOR_G, K::COLOR_G, {Ef_Explosion_PieceCrashColorGreen, RC_SE_162}},
    {K::COLOR_B, K::COLOR_B, {Ef_Explosion_PieceCrashColorBlue, RC_SE_162}},
    {K::COLOR_O, K::COLOR_O, {Ef_Explosion_PieceCrashColorOrange, RC_SE_162}},
    {K::COLOR_P, K::COLOR_P, {Ef_Explosion_PieceCrashColorPurple, RC_SE_162}},
    {K::COLOR_GRAY, K::COLOR_GRAY, {Ef_Explosion_PieceCrashColorGray, RC_SE_162}},
    {K::WOODBOX1, K::WOODBOX1, {Ef_Explosion_WoodBox_Lv1, RC_SE_164}},
    {K::WOODBOX2, K::WOODBOX2, {Ef_Explosion_WoodBox_Lv2, RC_SE_164}},
    {K::WOODBOX3, K::WOODBOX3, {Ef_Explosion_WoodBox_Lv3, RC_SE_164}},
    {K::CHAIN1, K::CHAIN2, {Ef_Explosion_Chain, RC_SE_165}},

    {K::COLOR_STONE_R_1, K::COLOR_STONE_R_1, {EfcDeathStoneBoard_white_template, RC_SE_166}},
    {K::COLOR_STONE_G_1, K::COLOR_STONE_G_1, {EfcDeathStoneBoard_green_template, RC_SE_166}},
    {K::COLOR_STONE_B_1, K::COLOR_STONE_B_1, {EfcDeathStoneBoard_blue_template, RC_SE_166}},
    {K::COLOR_STONE_O_1, K::COLOR_STONE_O_1, {EfcDeathStoneBoard_orange_template, RC_SE_166}},
    {K::COLOR_STONE_P_1, K::COLOR_STONE_P_1, {EfcDeathStoneBoard_red_template, RC_SE_166}},
    {K::COLOR_STONE_R_2, K::COLOR_STONE_R_3, {EfcBreakStoneBoard_white_template, RC_SE_412}},
    {K::COLOR_STONE_G_2, K::COLOR_STONE_G_3, {EfcBreakStoneBoard_green_template, RC_SE_412}},
    {K::COLOR_STONE_B_2, K::COLOR_STONE_B_3, {EfcBreakStoneBoard_blue_template, RC_SE_412}},
    {K::COLOR_STONE_O_2, K::COLOR_STONE_O_3, {EfcBreakStoneBoard_orange_template, RC_SE_412}},
    {K::COLOR_STONE_P_2, K::COLOR_STONE_P_3, {EfcBreakStoneBoard_red_template, RC_SE_412}},
    {K::COLOR_STONE_R_4, K::COLOR_STONE_R_4, {EfcBreakStoneBoard_white_template, RC_SE_412}},
    {K::COLOR_STONE_G_4, K::COLOR_STONE_G_4, {EfcBreakStoneBoard_green_template, RC_SE_412}},
    {K::COLOR_STONE_B_4, K::COLOR_STONE_B_4, {EfcBreakStoneBoard_blue_template, RC_SE_412}},
    {K::COLOR_STONE_O_4, K::COLOR_STONE_O_4, {EfcBreakStoneBoard_orange_template, RC_SE_412}},
    {K::COLOR_STONE_P_4, K::COLOR_STONE_P_4, {EfcBreakStoneBoard_red_template, RC_SE_412}},
    {K::COLOR_STONE_GRAY_1, K::COLOR_STONE_GRAY_1, {EfcBreakRock, RC_SE_166}},
    {K::COLOR_STONE_GRAY_2, K::COLOR_STONE_GRAY_3, {EfcBreakRock, RC_SE_412}},
    {K::COLOR_STONE_GRAY_4, K::COLOR_STONE_GRAY_4, {EfcBreakRock, RC_SE_412}},
    {K::ORE_EXISTENCE_01, K::ORE_EXISTENCE_01, {EfcBreakRock, RC_SE_167}},
    {K::ORE_EXISTENCE_02, K::ORE_NONE_03, {EfcBreakRock, RC_SE_166}},
    {K::ORE_EXISTENCE_04, K::ORE_NONE_06, {EfcBreakRock, RC_SE_166}},
    {K::ORE_ATK_02, K::ORE_ATK_02, {EfcBreakRock, RC_SE_166}},

    {K::FIRE, K::FIRE, {None, RC_SE_164}},
    {K::GRASS1, K::GRASS3, {Ef_Explosion_Grass1, RC_SE_184}},
    {K::SHELL, K::SHELL_X2Y1, {None, RC_SE_163}},
    {K::BLUE_BERRY_01, K::BLUE_BERRY_03, {None, RC_SE_206}},
    {K::RAGE_TONIC, K::RAGE_TONIC, {Red, RC_SE_050}},
    {K::VEGE_FIELD_01, K::VEGE_FIELD_01, {EfcBreakVegeSoilDamage01, RC_SE_222, 50}},
    {K::VEGE_FIELD_02, K::VEGE_FIELD_02, {EfcBreakVegeSoilDamage02, RC_SE_221}},
    {K::VEGE_FIELD_03, K::VEGE_FIELD_03, {EfcBreakVegeSoilDamage03, RC_SE_221}},
    {K::RECOVERY, K::RECOVERY, {Ef_Explosion_PieceCrashColorGreen, RC_SE_018}},
    {K::DEADLEAVES_1, K::DEADLEAVES_1, {EfcBreakDeadLeaves, RC_SE_207}},
    {K::DEADLEAVES_2, K::DEADLEAVES_4, {EfcBreakDeadLeavesDamage, RC_SE_207}},
    {K::ICE_1, K::ICE_2, {EfcBreakIce, RC_SE_167}},
    {K::PIE_01, K::PIE_10, {Red, None}},

    {K::FRAME_BREATH, K::FRAME_BREATH, {EfcBreakFlame, RC_SE_179}},
    {K::ONIBI_1, K::ONIBI_2, {EfcBreakFlame, RC_SE_179}},
    {K::HELLFIRE, K::HELLFIRE, {EfcBreakFlame, RC_SE_179}},
    {K::FRAME_BREATH_BLUE, K::FRAME_BREATH_BLUE, {EfcBreakFlame, RC_SE_179}},
    {K::CRACK_GROUND, K::CRACK_GROUND, {Red, RC_SE_157}},
    {K::GRAND_ROAR, K::GRAND_ROAR, {Red, RC_SE_157}},
    {K::WATER_BULLET, K::WATER_BULLET, {EfcBreakWaterSplash, RC_SE_089}},
    {K::CHARCOAL, K::CHARCOAL, {EfcBreakCharcoal, RC_SE_221}},
    {K::SNOW_BALL, K::SNOW_BALL, {EfcBreakSnowBall, RC_SE_187}},
    {K::SNOW_MAN, K::SNOW_MAN, {EfcBreakSnowBall, RC_SE_187}},
    {K::BUBBLE, K::BUBBLE, {EfcBreakBubble, RC_SE_089}},
    {K::POISON, K::POISON, {EfcBreakPoison, RC_SE_089}},
    {K::MUD, K::MUD, {EfcBreakMud, RC_SE_187}},
    {K::SWAMP1, K::SWAMP3, {EfcBreakMud, RC_SE_187}},
    {K::PARALYSIS, K::PARALYSIS, {EfcBreakParalysis, RC_SE_114}},
    {K::FLASH, K::FLASH, {EfcBreakFlash, None}},
    {K::BURROWLET, K::BURROWLET_IN, {EfcHitBurrowlet, None}},
    {K::SLIME, K::SLIME, {EfcSlimeExplosion, RC_SE_209}},
    {K::POWER_SLIME, K::POWER_SLIME, {EfcSlimeExplosion, RC_SE_209}},
    {K::NEEDLE_TARGET, K::NEEDLE_TARGET, {None, None}},
    {K::MEGA_ROCK_FALL, K::MEGA_ROCK_FALL, {EfcBreakBigRock_template, RC_SE_391}},
    {K::GRAKK, K::GRAKK, {None, None}}, // hits on a Grakk have effects of their own
    {K::DRAGON_BUG, K::DRAGON_BUG, {EfcRepelSlashRedInsect_template, None}},
    {K::WATER_VORTEX, K::WATER_VORTEX, {EfcBreakWaterVortex_template, RC_SE_089}},
    {K::SLIME_BULLET, K::SLIME_BULLET, {EfcBreakBigWater_template, RC_SE_089}},
    {K::PREDATION, K::PREDATION, {None, RC_SE_178}},
    {K::BLADE_FALL, K::BLADE_FALL, {EfcBreakScalesBlade_template, RC_SE_166}},
    {K::SUPERCELL_STORM, K::SUPERCELL_STORM, {EfcSupercellStormSlash_template, None}},
};

} // namespace

// The result refers to static data, so it stays valid after the call.
const CrushLook& CrushLook::Of(K kind) {
    // Keeps the sound of the grass row, so only the effect differs. It shares that effect with
    // VEGE_FIELD_01 but plays at the full volume of 100.
    static constexpr CrushLook Sand = {EfcBreakVegeSoilDamage01,
                                       RC_SE_184}; // in the desert, sand appears in place of grass
    const bool isGrass = kind >= K::GRASS1 && kind <= K::GRASS3;
    // Asked again on each lookup of grass, because the list below is built once and would keep the
    // answer for the first stage.
    if (isGrass && PuzzleObjects::PuzzleFieldType() == Define::Stage::FieldType::Desert) return Sand;
    static const std::vector<CrushLook> looks = [] {
        // The default look goes in first, so that the rows can overwrite it. K::NUM must be
        // greater than the Last of each row, since the loop below writes without a bounds check.
        std::vector<CrushLook> all(static_cast<size_t>(K::NUM), {Ef_Explosion_WoodenBox, RC_SE_164});
        for (const Row& row : Rows)
            for (auto i = static_cast<size_t>(row.First); i <= static_cast<size_t>(row.Last); ++i) all[i] = row.Look;
        return all;
    }();
    // Throws std::out_of_range for K::NUM and above instead of reading past the end.
    return looks.at(static_cast<size_t>(kind));
}
