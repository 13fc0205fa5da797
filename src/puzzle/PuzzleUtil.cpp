/*
 * Gives the puzzle code its random numbers, running numbers, goal lookups, score and continue
 * rules, sprites and crush feedback. The random functions share one generator, so the same seed
 * and the same order of calls repeat a play, while one additional draw shifts all that follow.
 * Questions about goals go through GoalOf, which reads a table built once. Sprites are cached by
 * name until ClearPuzzleSpriteCache. Sound and vibration stay off while the stage context has
 * PuzzleSkip set.
 */
#include "puzzle/PuzzleUtil.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "assets/VibrationManager.h"
#include "core/define/PieceKind.h"
#include "core/define/Stage.h"
#include "design/puzzle/PuzzleStage.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/values/Static.h"
#include "puzzle/define/Tables.h"
#include "puzzle/stage/SeasonTicket.h"
#include "session/PuzzleObjects.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

namespace PuzzleUtil {

namespace {

Static<Xorshift> Generator{Xorshift(1)}; // the game seeds it when it starts
Static<int32_t> CrushNumber, TriggerNumber;
Static<Dict<Text, Shared<Sprite>>> Sprites;

int32_t Following(Static<int32_t>& number) {
    // After 9999 comes 0, so a number is unique only among the last 10000.
    int32_t next = number + 1;
    if (next >= 10000) next = 0;
    number = next;
    return next;
}

// Kinds that belong to a goal in addition to those in its table.
constexpr struct {
    // Both ends are included; a single kind stands in both.
    PO_KIND First, Last;
    PO_CONDITION_KIND Goal;
} Besides[] = {
    {PO_KIND::_NOUSE_CHOCOCHIPCOOKIE_MAKER1_X2Y2, PO_KIND::_NOUSE_CHOCOCHIPCOOKIE_MAKER3_X2Y2,
     PO_CONDITION_KIND::CHOCOCHIPCOOKIE},
    {PO_KIND::_NOUSE_COLOR_JAMCOOKIE_CONTAINER_X2Y2, PO_KIND::_NOUSE_COLOR_JAMCOOKIE_CONTAINER_X2Y2,
     PO_CONDITION_KIND::COLOR_JAMCOOKIE},
    {PO_KIND::BLINDFOLD, PO_KIND::BLINDFOLD, PO_CONDITION_KIND::BLINDFOLDER},
    {PO_KIND::CARPET, PO_KIND::CARPET, PO_CONDITION_KIND::CARPET},
};

struct Goals {
    struct Entry {
        PO_CONDITION_KIND Goal{};
        // Is tells a real entry from an empty one, whose Goal is merely the zero value. Counts
        // decides whether GetPointablePOConditionKind accepts the kind.
        bool Is = false, Counts = false;
    };
    std::vector<Entry> ByKind{static_cast<size_t>(PO_KIND::NUM)};

    // The order matters, since later steps overwrite earlier ones. A kind listed under several
    // goals keeps the last, then Besides replaces entries, and the single exceptions come at the
    // end.
    Goals() {
        for (int32_t i = 0; i < static_cast<int32_t>(PO_CONDITION_KIND::NUM); ++i) {
            const auto goal = static_cast<PO_CONDITION_KIND>(i);
            // Kinds from COLOR_JAMCOOKIE_RANDOM_1 to COLOR_STONE_RANDOM_3 are left out. The others
            // count only where PODamageTransTbl holds NONE.
            for (const PO_KIND kind : POConditionKindTable(goal).Count)
                if (kind < PO_KIND::COLOR_JAMCOOKIE_RANDOM_1 || kind > PO_KIND::COLOR_STONE_RANDOM_3)
                    At(kind) = {goal, true, PODamageTransTbl(kind) == PO_KIND::NONE};
        }
        // Of these rows only CARPET counts; the others just belong to their goal.
        for (const auto& row : Besides)
            for (PO_KIND kind = row.First; kind <= row.Last;
                 kind = static_cast<PO_KIND>(static_cast<int32_t>(kind) + 1))
                At(kind) = {row.Goal, true, row.Goal == PO_CONDITION_KIND::CARPET};
        // The range left out above ends at COLOR_STONE_RANDOM_3, so this kind is emptied by hand.
        At(PO_KIND::COLOR_STONE_RANDOM_4) = {};
        // Each hit on a berry counts, but no hit on a block.
        At(PO_KIND::BLUE_BERRY_02).Counts = At(PO_KIND::BLUE_BERRY_03).Counts = true;
        At(PO_KIND::BLOCK).Counts = At(PO_KIND::COVER_ACT1_X2Y2).Counts = false;
        // Only the flag changes, so IsPOConditionable and GetPOConditionKind still answer for
        // these kinds.
        At(PO_KIND::_NOUSE_WALNUT_2).Counts = At(PO_KIND::_NOUSE_WALNUT_3).Counts = false;
    }
    Entry& At(PO_KIND kind) { return ByKind[static_cast<size_t>(kind)]; }
};

const Goals::Entry& GoalOf(PO_KIND kind) {
    static const Goals All;
    static const Goals::Entry None;
    // A negative kind would become a huge index, and so end at None too.
    const auto index = static_cast<size_t>(kind);
    return index < All.ByKind.size() ? All.ByKind[index] : None;
}

} // namespace

Xorshift& RandomGenerator() { return Generator; }

// The upper bound is excluded and the bounds may come in either order: Random(5, 2) gives 2, 3 or
// 4. Equal bounds return that value but still use up a draw.
int32_t Random(int32_t min, int32_t max) {
    // The remainder fits into int32_t without turning negative, so the result cannot fall below
    // the lower bound.
    const auto drawn = static_cast<int32_t>(Generator.Next() % 0x7FFFFFFFu);
    const int32_t width = std::abs(max - min), lower = std::min(min, max);
    return width ? lower + drawn % width : lower;
}

// The draw is 0 or 1, one for each direction.
Define::Puzzle::PO_KIND DrawRocket() {
    return Random(0, 2) == 1 ? Define::Puzzle::PO_KIND::ROCKET_V : Define::Puzzle::PO_KIND::ROCKET_H;
}

float GetRandomFLOAT01() { return static_cast<float>(Generator.Next() / 4294967296.0); }

// Takes the bounds in either order as well: a share of 0.25 between 4 and 2 gives 2.5.
float Random(float min, float max) {
    const float share = GetRandomFLOAT01();
    return std::abs(max - min) * share + std::min(min, max);
}

void SetRandomSeed(int32_t seed) { Generator.SetSeed(seed); }

int32_t GetRandomSeed() { return Generator.nowseed; }

int32_t GetCrushUniqueNumber() { return Following(CrushNumber); }

int32_t GetTriggerUniqueNumber() { return Following(TriggerNumber); }

PO_SIZE SizeOf(PO_KIND kind) {
    const auto data = PuzzleObjects::GetPuzzleObjectData(kind);
    // A kind without data counts as a single cell.
    return data ? data->mSize : PO_SIZE::X1Y1;
}

int32_t CalNormalUnitScore(int32_t linknum) {
    constexpr int32_t Scores[] = {0, 10, 10, 20, 30, 40, 60, 80, 100};
    // Longer links score like 8, so 12 gives 100; negative numbers score like 0.
    return Scores[std::clamp(linknum, 0, 8)];
}

int32_t GetContinuePlusNum(int32_t continuecnt) {
    const auto ticket = GetSeasonTicket(GetStageContext().mEventType);
    // Counts from 0: the continues 0 to 6 bring 5 moves, number 7 brings 15, and later ones 30. A
    // season ticket adds its bonus to each.
    const int32_t moves = continuecnt >= 8 ? 30 : continuecnt == 7 ? 15 : 5;
    return moves + (ticket ? ticket->TicketBonusMoveContinue : 0);
}

int32_t GetContinueMovePlusTotal(int32_t continuecnt) {
    int32_t moves = 0;
    // Nine continues without a ticket give 7 * 5 + 15 + 30 = 80. The present ticket is applied to
    // all of them.
    for (int32_t i = 0; i < continuecnt; ++i) moves += GetContinuePlusNum(i);
    return moves;
}

const List<PO_KIND>& GetPOKindFromPOConditionKinds(PO_CONDITION_KIND cdkind) {
    return POConditionKindTable(cdkind).Exchange;
}

PO_CONDITION_KIND GetPOConditionKind(PO_KIND kind) { return GoalOf(kind).Goal; }

bool IsPOConditionable(PO_KIND kind) { return GoalOf(kind).Is; }

bool GetPointablePOConditionKind(PO_KIND kind, PO_CONDITION_KIND& cdkind) {
    const Goals::Entry& goal = GoalOf(kind);
    // On false, COLOR_W is only a filler, so callers must look at the returned value first.
    cdkind = goal.Counts ? goal.Goal : PO_CONDITION_KIND::COLOR_W;
    return goal.Counts;
}

int32_t GetSpawnPointGroupId(const Text& name) {
    // Example: "generater_piece_d_07"
    constexpr std::string_view Start = "generater_piece_";
    const std::string_view tile = name.View();
    // Exactly four characters follow the start: a direction, an underscore and two digits. The
    // length is checked first, which keeps the indexing within the name.
    if (tile.size() != Start.size() + 4 || !tile.starts_with(Start) || tile[Start.size() + 1] != '_') return 0;
    if (std::string_view("dlru").find(tile[Start.size()]) == std::string_view::npos) return 0;
    const char tens = tile[tile.size() - 2], ones = tile.back();
    if (tens < '0' || tens > '9' || ones < '0' || ones > '9') return 0;
    const int32_t number = (tens - '0') * 10 + ones - '0';
    // The example gives 7. Since 0 also stands for a name that does not fit, "00" and numbers
    // above 13 look the same as no group.
    return number <= 13 ? number : 0;
}

bool IsMaterialSpawnStage() {
    const Shared<PuzzleStage> stage = GetStageContext().mPuzzleStage;
    if (!stage || GetStageContext().mStageType == Define::Stage::StageType::Event) return false;
    // Entries may be null, and one with an item is enough.
    return stage->materialdatas.Find([](const auto& entry) { return entry && entry->itemid != 0; }) != nullptr;
}

Shared<Sprite> GetPuzzleSprite(const Text& sprname) {
    if (Sprites.Contains(sprname)) return Sprites[sprname];
    const Shared<SpriteAtlas> atlas =
        ResManager::Instance()->GetAddressableCacheAsset<SpriteAtlas>(AddressableKeyEnum::PuzzleBoardAtlas);
    if (!atlas) return nullptr; // try again later, since the atlas may still be loading
    const Shared<Sprite> sprite = atlas->GetSprite(sprname);
    // Whatever the atlas gave is kept, even null, so it is not asked again for this name until the
    // cache is cleared.
    Sprites.Put(sprname, sprite);
    return sprite;
}

void ClearPuzzleSpriteCache() { Sprites.Clear(); }

Shared<Sprite> GetConditionSprite(PO_CONDITION_KIND cdkind) {
    const List<PO_KIND>& kinds = GetPOKindFromPOConditionKinds(cdkind);
    // The stage's own sprite name for the first kind comes first, then the goal's icon name, and
    // the kind's own sprite last. Once there is a name, its sprite is the answer, even if it is
    // null.
    Text name = kinds.IsEmpty() ? Text() : GetStageContext().GetChangePieceSpriteName(kinds.First());
    if (name.IsEmpty()) name = POConditionIconNames(cdkind);
    if (!name.IsEmpty()) return GetPuzzleSprite(name);
    return kinds.IsEmpty() ? nullptr : PuzzleObjects::GetPuzzleObjectSprite(kinds.First());
}

void PlaySE(const PuzzleGame&, int32_t key, float volume) {
    if (!GetStageContext().PuzzleSkip) SoundManager::Instance()->PlaySE(key, {.Volume = volume});
}

void VibrateForCrush() {
    if (!GetStageContext().PuzzleSkip) VibrationManager::Instance()->Play(VibrationManager::VibrationKind::Crush);
}

} // namespace PuzzleUtil
