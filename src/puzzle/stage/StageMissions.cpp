/*
 * Translates what happens in a stage into counts for MissionManager. It keeps no state of its own:
 * each call is passed on at once, and one event can feed several missions.
 */
#include "puzzle/stage/StageMissions.h"

#include "core/define/PieceKind.h"
#include "core/define/Puzzle.h"
#include "events/MissionManager.h"

using K = Define::Mission::KIND;
using enum Define::Puzzle::PO_KIND;

namespace {

MissionManager& Missions() { return *MissionManager::Instance(); }

// Missions that count several kinds of pieces.
constexpr struct {
    // Both ends belong to the range, and the order is that of the numbers in PO_KIND. Inserting or
    // moving a kind there can change which pieces a row covers.
    Define::Puzzle::PO_KIND First, Last;
    K Counts;
} Families[] = {
    {ROCKET_H, ROCKET_V, K::ERASE_MISSILE_NUM},
    {BOMB, BOMB, K::ERASE_BOMB_NUM},
    {HORN_W, HORN_GRAY, K::ERASE_HORN_NUM},
    {CRAYON_3_SAME, CRAYON_6_DIFF, K::ERASE_CRAYON_NUM},
    {COLOR_STONE_R_1, COLOR_STONE_GRAY_3, K::ERASE_COLOR_STONE_NUM},
    {COLOR_STONE_R_4, COLOR_STONE_GRAY_4, K::ERASE_COLOR_STONE_NUM},
    {COLOR_JAMCOOKIE_R_1, COLOR_JAMCOOKIE_GRAY_3, K::ERASE_COLOR_JAMCOOKIE_NUM},
    {DOLL_A, DOLL_C_X2Y2, K::FALL_ITEM_NUM},
    {WISPFINCH_GREEN, WISPFINCH_GREEN, K::FALL_ITEM_NUM},
    {BROWNED_MEAT, BROWNED_MEAT, K::FALL_ITEM_NUM},
    {WISPFINCH_RED, WISPFINCH_RED, K::FALL_ITEM_NUM},
};

} // namespace

void StageMissions::OnCreate() { Missions().UpdateActiveMission(); }

void StageMissions::OnPlay() { Missions().Count(K::STAGE_PLAY); }

void StageMissions::OnWin(int32_t score, int32_t moveNum) {
    Missions().Count(K::STAGE_CLEAR);
    // The amount is 1 because one stage was won; the remaining moves go along as a separate value,
    // as the score does below.
    Missions().Count(K::STAGE_CLEAR_MOVE, 1, moveNum);
    Missions().Count(K::STAGE_CLEAR_SCORE, 1, score);
}

void StageMissions::OnCrush(Define::Puzzle::PO_KIND kind, int32_t num) {
    Missions().Count(K::ERASE_PIECE_NUM, num);
    Missions().Count(K::ERASE_TGKIND_NUM, num, static_cast<int32_t>(kind));
    // The loop doesn't stop at a match, so overlapping ranges would each count. Crushing 3 BOMB
    // pieces adds 3 to ERASE_PIECE_NUM, to ERASE_TGKIND_NUM for that kind and to ERASE_BOMB_NUM.
    for (const auto& family : Families)
        if (kind >= family.First && kind <= family.Last) Missions().Count(family.Counts, num);
}

void StageMissions::OnMakeSpecial(int32_t num) { Missions().Count(K::MAKE_SP_NUM, num); }

void StageMissions::OnMix() { Missions().Count(K::MAKE_SPMIX_NUM); }
