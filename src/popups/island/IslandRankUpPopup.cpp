/*
 * Shows the dialog for a new island rank and closes it after a tap. ShowIfDue works out from the
 * number of helped cats whether the last one changed the rank, and Show opens the dialog, whose
 * texts InitPopup fills in. Once it is open, WaitForTap plays it out and closes it.
 */
#include "popups/island/IslandRankUpPopup.h"

#include "assets/SoundManager.h"
#include "core/StringUtils.h"
#include "design/DesignTables.h"
#include "design/island/IslandGrowthData.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "island/IslandSectionManager.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(IslandRankUpPopup, BASE(PopupBase), FIELD(Motion), FIELD(TextRankName), FIELD(TextDiscription),
          OPERATION(OnClick_Next), OPERATION(PlaySe));

static int32_t CountSaved() { return IslandManager::Instance()->Sections->GetNumSavedMewkin(); }
static Shared<IslandGrowthData::RankUpData> RankOf(int32_t saved) {
    const Shared<IslandGrowthData> ranks = GetTables().IslandGrowthMasterData;
    return ranks ? ranks->GetRankupDataLastFromReleaseMewkinNum(saved) : nullptr;
}

Task<> IslandRankUpPopup::Show() {
    const auto fill = [](const Ref<IslandRankUpPopup>& popup) { popup->InitPopup(); };
    co_await PopupManager::Instance()->ShowAndWait<IslandRankUpPopup>("RankUpPopup", PopupManager::CloseType::Close,
                                                                      fill);
}

Task<> IslandRankUpPopup::ShowIfDue() {
    const int32_t saved = CountSaved();
    // Compares the rank entries for the present count and for one cat less: with 5 cats, those for
    // 5 and 4. Nothing stores that the dialog was shown, so a second call with the same count
    // shows it again.
    if (saved > 0 && RankOf(saved) != RankOf(saved - 1)) co_await Show();
}

void IslandRankUpPopup::InitPopup() {
    IsTouchNext = false;
    if (const auto rank = RankOf(CountSaved())) {
        TextRankName->SetText(rank->LocalizeRankName());
        TextDiscription->SetText(StringUtils::SafeFormat(rank->LocalizeRankDiscription(), CountSaved()));
    }
    // The back key counts as a tap, so it goes through the closing animation as well.
    SetBackKeyEvent({this, &IslandRankUpPopup::OnClick_Next});
    OnOpend.Set(this, [this] { StartRoutine(OrClose(WaitForTap())); });
}

Routine IslandRankUpPopup::WaitForTap() {
    // A tap during the opening animation is remembered in IsTouchNext and takes effect when the
    // animation ends.
    co_await Until([this] { return Motion->HasEnded() && IsTouchNext; });
    Motion->Play("out", 0, 0);
    // Gives the animator a frame to take up "out" before its end is tested.
    co_await Frame();
    co_await Until([this] { return Motion->HasEnded(); });
    Close();
}

void IslandRankUpPopup::PlaySe(int32_t seid) {
    SoundManager::Instance()->Play(Format("RC_SE_{0:D3}", seid), {.Priority = 127});
}
