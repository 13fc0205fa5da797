/*
 * Shows a campaign in one of three modes and returns whether the player asked to see the code.
 * InitPopup hides the optional parts, then ShowClear, ShowCode or ShowProgress turns on what its
 * mode needs. The banner, the stock and the code come from tasks, so parts of the popup can still
 * change after it has opened. While m_IsBusy is set, the button handlers do nothing. KeepCode and,
 * if no more codes will come, ShowRunOut record the outcome in the player's save, and ShowCode
 * reads it at a later opening.
 */
#include "popups/events/CollaboCodePopup.h"

#include "analytics/EventLogs.h"
#include "assets/LinkBannerManager.h"
#include "assets/LocalizeManager.h"
#include "core/RaisedFlag.h"
#include "design/events/EventCollaboCodeManifest.h"
#include "design/missions/MissionDatas.h"
#include "engine/async/Reply.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Desktop.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/MissionManager.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/events/EventCollaboCodeSave.h"
#include "save/missions/MissionSaves.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "server/records/SessionRecords.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/WebviewAreaRect.h"

COMPONENT(CollaboCodePopup, BASE(PopupBase), FIELD(Title), FIELD(Explanation), FIELD(Period), FIELD(CodeText),
          FIELD(RunOutText), FIELD(PlatformText), FIELD(CodeBlock), FIELD(CodeTitle), FIELD(Gift), FIELD(Banner),
          FIELD(CopyButton), FIELD(ShowCodeButton), FIELD(OKButton), FIELD(displayMode), FIELD(Page),
          OPERATION(OnClick_Copy), OPERATION(OnClick_ShowCode), OPERATION(OnClick_Close));

using namespace tavro_App_API;
using Data::User::EventCollaboCodeSave;
using Seen = EventCollaboCodeSave::FlagBit;

Task<bool> CollaboCodePopup::Show(Campaign campaign) {
    // Mode::Clear is never chosen here, so a caller who wants that message has to pass the mode.
    return Show(campaign, campaign->IsCleared() ? Mode::Code : Mode::Progress);
}

Task<bool> CollaboCodePopup::Show(Campaign campaign, Mode mode, bool isAuto) {
    const auto fill = [=](const Ref<CollaboCodePopup>& popup) { popup->InitPopup(campaign, mode, isAuto); };
    const Ref<CollaboCodePopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<CollaboCodePopup>(PopupManager::CloseType::Close, fill);
    co_return closed && closed->m_WantsCode;
}

Task<bool> CollaboCodePopup::Show(Text scheduleId, Mode mode) {
    const Campaign campaign = FindCurrent(scheduleId);
    // The && keeps Show from being called with a null campaign; the result is then false. The last
    // argument marks the opening as automatic, which Log reports as type 1 instead of 2.
    co_return campaign&& co_await Show(campaign, mode, true);
}

CollaboCodePopup::Campaign CollaboCodePopup::FindCurrent(const Text& scheduleId) {
    // Find gives a pointer to the element in the list. The shared pointer is copied from it, so
    // the caller's campaign doesn't depend on the list afterwards.
    const auto* found = ScheduleManager::Instance()->mCurrent_CollaboCodeManifest.Find(
        [&](const Campaign& campaign) { return campaign->schedule->ScheduleID == scheduleId; });
    return found ? *found : nullptr;
}

void CollaboCodePopup::InitPopup(const Campaign& campaign, Mode mode, bool isAuto) {
    // These are set before anything else because ShowBanner, the methods for the modes and Log
    // read them from the members instead of getting them as arguments.
    mManifest = campaign;
    mMode = mode;
    mAuto = isAuto;
    m_IsBusy = m_WantsCode = false;
    for (const Ref<SceneObject>& layout : displayMode) layout->SetActive(false);
    CodeBlock->SetActive(false);
    RunOutText->GetSceneObject()->SetActive(false);
    CopyButton->GetSceneObject()->SetActive(false);
    ShowCodeButton->GetSceneObject()->SetActive(mode == Mode::Clear);
    Gift->SetActive(mode == Mode::Clear);
    OKButton->GetSceneObject()->SetActive(mode == Mode::Progress);
    CodeTitle->SetActive(mode == Mode::Progress);
    Banner->GetSceneObject()->SetActive(false);
    StartTask(this, ShowBanner(campaign->BannerURL()));
    Title->SetText(campaign->Title());
    // Campaigns without a remaining time never end.
    const bool hasPeriod = mode != Mode::Clear && !campaign->GetRemainTime().IsEmpty();
    Period->SetText(hasPeriod ? campaign->GetPriodString() : "");
    switch (mode) {
        case Mode::Clear: return ShowClear();
        case Mode::Code: return ShowCode();
        case Mode::Progress: return ShowProgress();
    }
}

void CollaboCodePopup::ShowClear() {
    displayMode[0]->SetActive(true);
    Explanation->SetText(mManifest->ClearMsg());
    Log(false);
}

void CollaboCodePopup::ShowCode() {
    const bool hasPlatform = mManifest->NeedPlatformSelection();
    // The bool is the index: false turns on layout 0, without a platform, and true turns on layout
    // 1. InitPopup has hidden them all before.
    displayMode[hasPlatform]->SetActive(true);
    Explanation->SetText(mManifest->CodeMsg());
    const Text project = mManifest->GetCurrentProjectId();
    if (hasPlatform) {
        PlatformText->SetText(mManifest->SelectPlatformFormatText());
        const auto group = mManifest->CurrentCodeGroup();
        const Text notes = group ? group->LocalizeAttentionUrl() : "";
        Page->GetSceneObject()->SetActive(!notes.IsEmpty());
        if (!notes.IsEmpty()) Page->Init(this, notes, {0, -80});
    }
    const Shared<EventCollaboCodeSave> save = mManifest->GetSave();
    // The project id comes first, so the server is asked again even if the save says that the
    // codes had run out. Without an id, that saved flag brings the message back, and otherwise the
    // code block is shown without a request.
    if (!project.IsEmpty()) StartTask(this, FetchCode(project));
    else if (save && save->Has(Seen::WatchedRunOutOfMsg)) ShowRunOut();
    else ShowCodeBlock("");
}

void CollaboCodePopup::ShowProgress() {
    displayMode[0]->SetActive(true);
    Explanation->SetText(mManifest->MissionMsg());
    const int32_t group = mManifest->GetMissionGroupId();
    const Shared<MissionDatas> missions = MissionManager::Instance()->GetCollaboCodeMissionData(group);
    Text progress = "";
    // A mission id is built from its group and order: group 12 with orderid 3 gives 12 * 1000 + 3
    // = 12003. An orderid of 1000 or more would run into the ids of the next group. Only the
    // campaign's first mission is displayed, for example as 3 / 5, where the first number comes
    // from the save and the second from the mission's design data.
    if (missions && !mManifest->missions.IsEmpty())
        if (const auto mission = missions->datas.Get(group * 1000 + mManifest->missions[0]->orderid))
            progress = Format("{0} / {1}", Data::UserData::Instance()->mMissions->GetMissionSave(mission->id)->Value0(),
                              mission->values[0]);
    ShowCodeBlock(progress);
    // Players choose their platform after the missions, so the stock of the whole campaign is checked here.
    if (mManifest->replenishment == 0 && !mManifest->projectid.IsEmpty()) {
        // The block stays hidden during the request. CheckStock shows it again if codes are left,
        // and shows the run-out message if not.
        CodeBlock->SetActive(false);
        StartTask(this, CheckStock(mManifest->projectid));
    }
    Log(false);
}

void CollaboCodePopup::ShowCodeBlock(const Text& code) {
    CodeText->SetText(code);
    CodeBlock->SetActive(true);
}

Task<> CollaboCodePopup::ShowBanner(Text address) {
    // Remembers for which campaign the picture is loaded. If the popup has been filled with
    // another one during the wait, the late picture is dropped instead of replacing the right one.
    const Campaign campaign = mManifest;
    const Shared<Sprite> picture = co_await LinkBannerManager::Instance()->GetSprite(address);
    if (!picture || campaign != mManifest) co_return;
    Banner->SetSprite(picture);
    Banner->GetSceneObject()->SetActive(true);
}

Task<> CollaboCodePopup::CheckStock(Text project) {
    const auto stock = co_await ApiRequest::GetPromotionCodeExternalStock.Ask(project, {.ShowConnect = true});
    // Nothing may happen once the popup has closed: ShowRunOut would mark the campaign as finished
    // in the save, although the player never saw the message.
    if (HasClosed()) co_return;
    // With a MaxCode of 100, a UseCode of 99 leaves one code and 100 leaves none. A MaxCode below
    // 1 or a negative UseCode counts as none left too. A missing answer isn't taken for an empty
    // stock, so a failed request doesn't mark the campaign as finished.
    const bool isLeft = stock && stock->MaxCode >= 1 && stock->UseCode >= 0 && stock->UseCode < stock->MaxCode;
    if (isLeft) CodeBlock->SetActive(true);
    else if (stock) ShowRunOut();
}

Task<> CollaboCodePopup::FetchCode(Text project) {
    struct Issued {
        Text Code;
        int32_t Error = 0;
    };
    // Stays raised until the coroutine ends, so the player can't leave with the close button
    // between the request and the saving of the code.
    const RaisedFlag busy(m_IsBusy);
    const Reply<Issued> reply;
    { // this scope ends before the wait, so that only the request holds the reply; if it is refused, the wait ends
        const auto succeed = [tell = Callback<Issued>(reply)](
                                 const Shared<AllocateExternalPromotionCodeResponse>& answer) { tell({answer->Code}); };
        // A failure answers the same reply as a success, but with no code and with the server's
        // error number, or 0 if there is no error object.
        const auto fail = [tell = Callback<Issued>(reply)](const Shared<ErrorResponse>& error) {
            tell({{}, error ? error->Code : 0});
        };
        ApiRequest::PostPromotionCodeExternalAllocation({.ExternalProjectID = project}, {Process, succeed},
                                                        {Process, fail}, {.ShowConnect = true});
    }
    const Issued issued = co_await reply.Get();
    // Only the run-out error has a message of its own here. After other failures the popup shows
    // no code, and the log gets false.
    if (!issued.Code.IsEmpty()) KeepCode(issued.Code);
    else if (issued.Error == ApiRequest::POSTPROMOTIONCODEEXTERNAL_CODE_RUNOUTOF) ShowRunOut();
    // Logged after the wait because the result tells whether a code came. ShowClear and
    // ShowProgress have nothing to wait for and log false at once.
    Log(!issued.Code.IsEmpty());
}

void CollaboCodePopup::KeepCode(const Text& code) {
    ShowCodeBlock(code);
    // The button is turned on nowhere else, so there is a code in CodeText whenever it can be
    // tapped.
    CopyButton->GetSceneObject()->SetActive(true);
    // The choices are saved only now that a code exists for them, so a failed request leaves the
    // saved ones unchanged. Without a save object the code is still shown and logged.
    if (const Shared<EventCollaboCodeSave> save = mManifest->GetSave()) {
        save->Set(Seen::WatchedCodePopup);
        save->selectedPlatformId = mManifest->selectedPlatformId;
        save->selectedRegion = mManifest->selectedRegion;
        save->selectedCountry = mManifest->selectedCountry;
        Data::UserData::Instance()->SaveEventData();
    }
    ::ActionLog::Send_collabo_code(
        {.collabo_id = mManifest->eventid, .collabo_id_server = mManifest->projectid, .collabo_code = code});
}

// Tells the player that there are no codes left. If they aren't replenished, the player is never notified of the
// campaign again.
void CollaboCodePopup::ShowRunOut() {
    const bool isOver = mManifest->replenishment == 0;
    const Shared<EventCollaboCodeSave> save = mManifest->GetSave();
    // If codes will be replenished, nothing is saved and only the message differs, so a later
    // opening starts from the same state. If not, WatchedRunOutOfMsg is the flag by which ShowCode
    // repeats the message.
    if (isOver && save) {
        for (const Seen step : {Seen::WatchedRunOutOfMsg, Seen::WatchedEndPopup, Seen::WatchedCodePopup})
            save->Set(step);
        Data::UserData::Instance()->SaveEventData();
    }
    RunOutText->SetText(LocalizeManager::GetWording(isOver ? "CAMPAIGNCODE_CODEERROR2" : "CAMPAIGNCODE_CODEERROR1"));
    RunOutText->GetSceneObject()->SetActive(true);
    CodeBlock->SetActive(false);
}

void CollaboCodePopup::Log(bool result) const {
    // The logged numbers differ from those of Mode: Progress (0) is sent as 1, Code (1) as 3 and
    // Clear (2) as 2. A new mode needs an entry here, or the index runs past the end.
    constexpr int32_t DialogTypes[] = {1, 3, 2}; // by Mode
    ::ActionLog::Send_collabo_dialog({.collabo_id = mManifest->eventid,
                                      .collabo_id_server = mManifest->projectid,
                                      .type = mAuto ? 1 : 2,
                                      .dialog_type = DialogTypes[static_cast<int32_t>(mMode)],
                                      .platform = mManifest->PlatformName(),
                                      .region = mManifest->RegionName(),
                                      .country = mManifest->CountryName(),
                                      .result = result});
}

void CollaboCodePopup::OnClick_Copy() {
    if (!m_IsBusy) StartTask(this, Copy());
}

Task<> CollaboCodePopup::Copy() {
    // Stays raised until the notice is closed, so a second tap can't open another one.
    const RaisedFlag busy(m_IsBusy);
    Desktop::Get().SetClipboard(CodeText->GetText().View());
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {},
                              LocalizeManager::GetWording("CAMPAIGNCODE_COPIED"));
}

void CollaboCodePopup::OnClick_ShowCode() {
    if (m_IsBusy) return;
    // Set before closing, because Show reads it as soon as its wait for the popup ends.
    m_WantsCode = true;
    Close();
}

void CollaboCodePopup::OnClick_Close() {
    if (!m_IsBusy) Close();
}
