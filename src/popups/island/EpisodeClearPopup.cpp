/*
 * Plays the announcement of a helped cat as a timed sequence. Show records what is being
 * announced, and InitPopup prepares the previous count and hides the later parts. Once the dialog
 * has opened, CountUp reveals these parts in turn, waits for a tap, plays the exit and closes the
 * dialog. ShowOnce compares the record with the present state to avoid a repetition.
 */
#include "popups/island/EpisodeClearPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/Common.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/IslandTapEventData.h"
#include "design/items/ItemHelper.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "island/IslandProgressMaking.h"
#include "island/IslandSectionManager.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EpisodeClearPopup, BASE(PopupBase), FIELD(Motion), FIELD(Cat), FIELD(TextSavedMewkinNum),
          FIELD(TapEventTitleText), FIELD(TapEventDetailText), FIELD(ParticleCountUp), FIELD(TapEventOpenInfo),
          FIELD(TapEventImage), FIELD(TapToNext), OPERATION(OnClick_Next), OPERATION(PlaySe));

using namespace Extensions;

static int32_t CountSaved() {
    return IslandManager::HasInstance() ? IslandManager::Instance()->Sections->GetNumSavedMewkin() : 0;
}

// The last announcement: the number of helped cats and the player, who is identified by the start of their game.
struct Told {
    int64_t PlayerSince = 0;
    // No count is -1, so the first ShowOnce differs from this record and shows the dialog.
    int32_t Saved = -1;
    bool operator==(const Told&) const = default;
};
static Static<Told> s_Told;

static Told Now() { return {Data::UserData::Instance()->mPlayer->StartTime, CountSaved()}; }

Task<> EpisodeClearPopup::Show() {
    // Recorded before the wait, so a ShowOnce that runs while the dialog is open already finds
    // this cat announced.
    s_Told = Now();
    const auto fill = [](const Ref<EpisodeClearPopup>& popup) { popup->InitPopup(); };
    co_await PopupManager::Instance()->ShowAndWait<EpisodeClearPopup>(PopupManager::CloseType::Close, fill);
}

Task<> EpisodeClearPopup::ShowOnce() {
    // After an announcement of 3 cats, another call at 3 does nothing, and a call at 4 shows the
    // dialog. A different player start time also counts as new.
    if (s_Told != Now()) co_await Show();
}

void EpisodeClearPopup::InitPopup() {
    m_Saved = CountSaved();
    // Starts one below the new total, so 5 helped cats appear as 4 until CountUp writes 5. The
    // lower limit avoids showing -1 when the count is 0.
    TextSavedMewkinNum->SetText(ToText(std::max(m_Saved - 1, 0)));
    const auto section =
        IslandManager::HasInstance()
            ? IslandManager::Instance()->Sections->GetSectionData(IslandManager::Instance()->Making->MakeProgressNext)
            : IslandSectionManager::Section();
    const auto show = [this](const Shared<Sprite>& icon) { Cat->SetSprite(icon); };
    if (section && section->MewkinIcon > 0)
        ItemHelper::GetIconSprite(section->MewkinIcon, {this, show}, false, ItemHelper::ItemType::Mewkin);
    for (const Ref<SceneObject>& later : {ParticleCountUp, TapEventOpenInfo, TapToNext}) SafeSetActive(later, false);
    // The back key acts like a tap on the screen, so it too leads through the exit animation.
    SetBackKeyEvent({this, &EpisodeClearPopup::OnClick_Next});
    OnOpend.Set(this, [this] { StartRoutine(OrClose(CountUp())); });
}

Routine EpisodeClearPopup::CountUp() {
    co_await Frame();
    co_await Until([this] { return Motion->HasEnded(); });
    ParticleCountUp->SetActive(true);
    PlaySe(39);
    co_await Seconds(0.2f);
    TextSavedMewkinNum->SetText(ToText(m_Saved));
    if (TapEventOpenInfo) AnnounceTapEvent();
    TapToNext->SetActive(true);
    // OnClick_Next can set this flag at any time, even during the opening, and such a tap would
    // otherwise end the dialog as soon as the count appears.
    isTapToNextPush = false; // ignore earlier taps
    co_await Until([this] { return isTapToNextPush; });
    TapToNext->SetActive(false);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_009, {.Priority = 127});
    Motion->Play("out", 0, 0);
    // The earlier motion has already ended, so the animator gets a frame to start "out" before
    // HasEnded is asked again.
    co_await Frame();
    co_await Until([this] { return Motion->HasEnded(); });
    Close();
}

// Announces an event that the player can start on the island from now on.
void EpisodeClearPopup::AnnounceTapEvent() {
    const Shared<IslandTapEventData> table = GetTables().IslandTapEventMasterData;
    const Shared<IslandData> steps = GetTables().IslandMasterData;
    if (!table || !steps || !IslandManager::HasInstance()) return;
    const int32_t made = IslandManager::Instance()->Making->MakeProgressNext;
    // Finds the first tap event of a section whose release condition names the step in
    // MakeProgressNext and whose version is not above this app's.
    const auto* opened = table->tapiventinfolist.Find([&](const auto& event) {
        return event->dispobjectinfo == "TapEvent_Section" && event->releaseversion <= Define::Common::Ver &&
               steps->GetProgressIdFromObjectName(event->releasecondition) == made;
    });
    // An event without a detail text is not announced, and its panel stays hidden as InitPopup
    // left it.
    if (!opened || (*opened)->episodeClearDetailKey.IsEmpty()) return;
    TapEventTitleText->SetText(LocalizeManager::GetWording((*opened)->episodeClearTitleKey));
    TapEventDetailText->SetText(LocalizeManager::GetWording((*opened)->episodeClearDetailKey));
    // The picture accompanies only the first helped cat.
    SafeSetActive(TapEventImage, m_Saved == 1);
    TapEventOpenInfo->SetActive(true);
}

// Pads the number to three digits, so 39 plays "RC_SE_039".
void EpisodeClearPopup::PlaySe(int32_t seid) {
    SoundManager::Instance()->Play(Format("RC_SE_{0:D3}", seid), {.Priority = 127});
}
