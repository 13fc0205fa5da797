/*
 * Fills the box's icons with the boosters that the current power-up event grants at a level. Each
 * booster is translated into the picture of a puzzle piece, and an icon without a picture is
 * hidden.
 */
#include "puzzle/hud/PowUpItemBoxEffect.h"

#include "core/define/Item.h"
#include "design/events/EventPowerUpData.h"
#include "engine/ui/Image.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleUtil.h"

COMPONENT(PowUpItemBoxEffect, FIELD(Items));

namespace {

using Define::Item::Id;
constexpr struct {
    Id Booster;
    const char* Piece;
} Pieces[] = {{Id::Immediately_Homing, "homing_bird"},
              {Id::Immediately_Missile, "piece_rocket_h"},
              {Id::Immediately_Bomb, "piece_bomb"},
              {Id::Immediately_MillorBall, "piece_horn_white"}};

// Returns null for a booster without a row in the table, which makes Init hide its icon.
Shared<Sprite> PictureOf(int32_t booster) {
    for (const auto& row : Pieces)
        if (static_cast<int32_t>(row.Booster) == booster) return PuzzleUtil::GetPuzzleSprite(row.Piece);
    return nullptr;
}

} // namespace

void PowUpItemBoxEffect::Init(int32_t level) {
    const auto event = ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrentSchedule_PowerUpData : nullptr;
    // Higher levels get the boosters of the highest one: if MaxLevel() is 3, level 5 is read as 3.
    // Without an event, or below level 1, info stays null and all icons are hidden.
    const auto info = event && level > 0 ? event->GetLevelInfo(std::min(level, event->MaxLevel())) : nullptr;
    for (int32_t i = 0; i < Items.Count(); ++i) {
        const Shared<Sprite> picture = info && i < info->boosters.Count() ? PictureOf(info->boosters[i]) : nullptr;
        Items[i]->GetSceneObject()->SetActive(static_cast<bool>(picture));
        Items[i]->SetSprite(picture);
    }
}
