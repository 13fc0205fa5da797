/*
 * Decides whether a campaign applies to the player, and reads its values from the arguments: 0 to
 * 2 are the boosts, 3 is the first stage. The getters for the boosts don't ask IsEnable.
 */
#include "design/events/EventPuzzleCampaignManifest.h"

#include "core/hooks/TextHooks.h"
#include "design/events/Schedule.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/text/Parse.h"
#include "save/UserData.h"
#include "save/player/Player.h"

#include <cmath>

DESCRIBE(EventPuzzleCampaignManifest, BASE(EventManifest));

namespace {

constexpr int32_t FirstStage = 14; // used unless the server sets another one

float ParseBoost(const Text& argument) {
    const double value = ParseOr(argument, -1.0);
    // Further decimals are cut off: 1.27 becomes 12.7, then 12, then 1.2. Every negative value
    // becomes -1.
    return value < 0 ? -1 : static_cast<float>(std::trunc(value * 10) / 10);
}

} // namespace

bool EventPuzzleCampaignManifest::IsEnable() const {
    if (!schedule || !schedule->IsInForce()) return false;
    const int32_t cleared = Data::UserData::Instance()->mPlayer->mLatestClearStageID;
    const int32_t first = ParseOr(Argument(3), 0);
    // Both sides are display numbers, not stage ids. Without a cleared stage the player counts as
    // 0, which is below any first stage.
    return (cleared < 1 ? 0 : StageIDHelper::StageIDToDisplayID(cleared)) >= (first > 0 ? first : FirstStage);
}

Text EventPuzzleCampaignManifest::GetRemainTime() const {
    // IsEnable has already ruled out a null schedule here.
    return IsEnable() ? schedule->GetRemainTime() : TextHooks::GetWording("COMMON_OUTOFTERM");
}

float EventPuzzleCampaignManifest::GetZozorefullTime() const { return ParseBoost(Argument(0)); }
float EventPuzzleCampaignManifest::GetMaterialUpRatio() const { return ParseBoost(Argument(1)); }
float EventPuzzleCampaignManifest::GetGemUpRatio() const { return ParseBoost(Argument(2)); }
