/*
 * Decides by a mission's kind which reports count for it and how its text is written. Find returns
 * the row for a kind; IsCounted then compares the parameter of a report with the mission, and
 * Describe puts the mission's values into the localized wording. The tables are constant, so
 * nothing here changes any state.
 */
#include "events/MissionRules.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "core/define/PieceKind.h"
#include "design/missions/MissionIDHelper.h"
#include "session/PuzzleObjects.h"

using Mission = MissionDatas::MissionData;

namespace {

using R = MissionRule;
using K = Define::Mission::KIND;

// Columns left out take the defaults of MissionRule: ERASE_BOMB_NUM counts each report within a
// stage and has a text without arguments. FRIEND_MAKE_NUM has to spell out None and Any only to
// reach the last column.
constexpr MissionRule Rules[] = {
    {K::STAGE_PLAY, R::InStage, R::NumberAndStage},
    {K::STAGE_CLEAR, R::InStage, R::NumberAndStage},
    {K::STAGE_CLEAR_MOVE, R::InStage, R::Limit, R::AtLeast},
    {K::STAGE_CLEAR_SCORE, R::InStage, R::Limit, R::AtLeast},
    {K::LOGIN_DAILY, R::Anywhere, R::None, R::Group},
    {K::LOGIN_EVENT, R::Anywhere, R::Number, R::Group},
    {K::TAPEVENT_CLEAR, R::AtHome, R::Number},
    {K::FRIEND_REQUEST_NUM, R::AtHome},
    {K::FRIEND_MAKE_NUM, R::AtHome, R::None, R::Any, true},
    {K::FRIEND_SEND_PRESENT_NUM, R::AtHome},
    {K::BOOSTER_USE, R::Anywhere, R::Number},
    {K::BOOSTER_USE_PRE, R::Anywhere},
    {K::BOOSTER_USE_PUZZLE},
    {K::ERASE_PIECE_NUM},
    {K::ERASE_TGKIND_NUM, R::InStage, R::Piece, R::Same},
    {K::ERASE_MISSILE_NUM},
    {K::ERASE_BOMB_NUM},
    {K::ERASE_HORN_NUM},
    {K::MAKE_SP_NUM},
    {K::MAKE_SPMIX_NUM},
    {K::ERASE_CRAYON_NUM},
    {K::ERASE_COLOR_STONE_NUM},
    {K::ERASE_COLOR_JAMCOOKIE_NUM},
    {K::FALL_ITEM_NUM},
};

// Maps pieces to the texts that have a special word for them.
constexpr struct {
    // Both ends belong to the range, which follows the numeric order of PO_KIND. A piece inserted
    // between them in the enum gets the same wording.
    Define::Puzzle::PO_KIND First, Last;
    std::string_view Key;
} PieceWords[] = {
    {Define::Puzzle::PO_KIND::WOODBOX1, Define::Puzzle::PO_KIND::WOODBOX3, "MISSION_ERASE_TGKIND_NUM1"},
    {Define::Puzzle::PO_KIND::CHAIN1, Define::Puzzle::PO_KIND::CHAIN2, "MISSION_ERASE_TGKIND_NUM1"},
    {Define::Puzzle::PO_KIND::COLOR_STONE_R_1, Define::Puzzle::PO_KIND::COLOR_STONE_GRAY_3,
     "MISSION_ERASE_TGKIND_NUM1"},
    {Define::Puzzle::PO_KIND::COLOR_STONE_R_4, Define::Puzzle::PO_KIND::COLOR_STONE_GRAY_4,
     "MISSION_ERASE_TGKIND_NUM1"},
    {Define::Puzzle::PO_KIND::FLOWER, Define::Puzzle::PO_KIND::FLOWER, "MISSION_ERASE_TGKIND_NUM2"},
    {Define::Puzzle::PO_KIND::DANDELION_SEED, Define::Puzzle::PO_KIND::CRAYON_6_DIFF, "MISSION_ERASE_TGKIND_NUM2"},
    {Define::Puzzle::PO_KIND::BANANA_X2Y2, Define::Puzzle::PO_KIND::BANANA_X2Y2, "MISSION_ERASE_TGKIND_NUM2"},
};

// A stagetype outside the table, such as -1, gives an empty text without reading the table; so
// does an empty key.
Text StageWording(int32_t stagetype) {
    using Define::Mission::stageDescKeyTbl;
    const bool isKnown = stagetype >= 0 && stagetype < static_cast<int32_t>(std::size(stageDescKeyTbl));
    return isKnown && !stageDescKeyTbl[stagetype].empty() ? LocalizeManager::GetWording(stageDescKeyTbl[stagetype])
                                                          : Text("");
}

} // namespace

// The result points into the constant table, so it stays valid and must not be deleted.
const MissionRule* MissionRule::Find(int32_t kind) {
    for (const MissionRule& rule : Rules)
        if (static_cast<int32_t>(rule.Kind) == kind) return &rule;
    return nullptr;
}

int32_t MissionRule::ValueOf(const Mission& mission, int32_t index) {
    // Only the upper end is tested, so index must not be negative.
    return index < mission.values.Count() ? mission.values[index] : 0;
}

bool MissionRule::IsCounted(const Mission& mission, int32_t of) const {
    switch (Fits) {
        // With the values 3 and 5000, a report of 5000 counts and one of 4999 doesn't. If the
        // second value is missing, the limit is 0 and each report from 0 up counts.
        case AtLeast: return of >= ValueOf(mission, 1);
        case Same: return of == ValueOf(mission, 1);
        case Group: return of == MissionIDHelper::GetGroupID(mission.id);
        default: return true;
    }
}

Text MissionRule::Describe(const Mission& mission) const {
    const int32_t number = ValueOf(mission, 0), limit = ValueOf(mission, 1);
    Text wording = LocalizeManager::GetWording(Define::Mission::kindDescTbl[Kind]);
    switch (Tells) {
        case Number: return StringUtils::SafeFormat(wording, number);
        case NumberAndStage: return StringUtils::SafeFormat(wording, number, StageWording(mission.stagetype));
        case Limit: return StringUtils::SafeFormat(wording, limit);
        case Piece: {
            const auto kind = static_cast<Define::Puzzle::PO_KIND>(limit);
            // The general wording stays if no range contains the piece. The loop doesn't stop at a
            // match, so the last one would win if ranges overlapped.
            for (const auto& word : PieceWords)
                if (kind >= word.First && kind <= word.Last) wording = LocalizeManager::GetWording(word.Key);
            const auto piece = PuzzleObjects::GetPuzzleObjectData(kind);
            return StringUtils::SafeFormat(wording, piece ? piece->LocalizedName() : Text(""));
        }
        default: return wording;
    }
}
