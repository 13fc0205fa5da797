/*
 * Shows one ranked player and can be filled again with another. An update stores the row first,
 * because the activity text, the look and a later click read it from there. The same code serves
 * two layouts: if a cat object is assigned, it is dressed and posed, otherwise a portrait is drawn
 * for the icon.
 */
#include "events/ranking/SpRankingUnitController.h"

#include "characters/AvatarIcon.h"
#include "characters/AvatarPicture.h"
#include "characters/PortraitStudio.h"
#include "core/DateTimeUtil.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/UserActivityManifest.h"
#include "engine/describe/Json.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

COMPONENT(SpRankingUnitController, FIELD(TextRank), FIELD(TextName), FIELD(TextScore), FIELD(RirePower),
          FIELD(TextUserActivity), FIELD(DispMine), FIELD(UserActivityRoot), FIELD(Cat), FIELD(AvatarIcon),
          FIELD(MastersRanks), OPERATION(OnClickAvatarIcon));

void SpRankingUnitController::UpdateItemData(const Shared<SPRankingVerticalViewData>& row) {
    m_Row = row;
    const RankingGroup::Member& who = *row->Who;
    TextRank->SetText(ToText(row->Rank));
    TextName->SetText(who.Name);
    TextScore->SetText(ToText(who.Score));
    RirePower->SetText(ToText(who.RirePower));
    DispMine->SetActive(row->IsMine);
    // A ribbon counts up to and including the second RibbonLimitedAt; afterwards 0 is passed
    // instead.
    AvatarIcon::ShowRibbon(MastersRanks, who.RibbonLimitedAt >= DateTimeUtil::NowSeconds() ? who.RibbonId : 0);
    ShowActivity();
    ShowLook();
}

void SpRankingUnitController::ShowActivity() const {
    // Stays empty if the manifest is empty or can't be read, which hides the whole activity area.
    Text activity = "";
    try {
        if (!m_Row->Who->UserActivityManifest.IsEmpty())
            activity = Json::Read<UserActivityManifest>(m_Row->Who->UserActivityManifest.View()).GetMessage();
    } catch (const Error&) { // invalid data of another player
    }
    TextUserActivity->SetText(activity);
    UserActivityRoot->SetActive(!activity.IsEmpty());
}

void SpRankingUnitController::ShowLook() const {
    constexpr const char* Poses[] = {"ranking_pose1", "ranking_pose2", "ranking_pose3"};
    const auto outfit = m_Row->Who->UserMewkinData->GetDressUpSaveData();
    outfit->EffectItemId = -1;
    // Ranks 1 to 3 have their own poses, and rank 8 is clamped to the third.
    if (Cat) return AvatarPicture::ShowOutfit(Cat, *outfit, Poses[std::clamp(m_Row->Rank - 1, 0, 2)]);
    outfit->RightHandItemId = outfit->LeftHandItemId = -1; // not visible in the portrait
    m_Row->Portraits->Show(*outfit, AvatarIcon);
}

void SpRankingUnitController::OnClickAvatarIcon() {
    if (m_Row) m_Row->OnClick();
}
