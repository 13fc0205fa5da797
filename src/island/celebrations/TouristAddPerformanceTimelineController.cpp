/*
 * Stages the arrival of new visitors by ship and, for a section, the party that follows.
 * PlayTimelineRoutine() and AddVisitors() each hold a Show, which sets up screen, music and
 * cameras and restores them when its block ends. In between, ComeByShip() loads the cats,
 * Celebrate() plays the section's IslandPerformance, and FillPlace() sends newcomers to the
 * facility. Changes of view happen behind CoverScreen(). All steps share IsSkip, which the skip
 * button sets and the waits keep checking, so a skipped show still runs through to its end.
 */
#include "island/celebrations/TouristAddPerformanceTimelineController.h"

#include "app/states/CoverScreen.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "characters/AvatarLife.h"
#include "core/Attempt.h"
#include "engine/async/Reply.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "engine/text/Format.h"
#include "guide/stories/StoryStage.h"
#include "island/IslandCameraController.h"
#include "island/IslandMusic.h"
#include "island/IslandSectionManager.h"
#include "island/celebrations/IslandPerformance.h"
#include "island/celebrations/PartyGuests.h"
#include "island/celebrations/ShipController.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityBaseController.h"

#include <algorithm>

COMPONENT(TouristAddPerformanceTimelineController, FIELD(Ship), FIELD(ShipCamera), FIELD(CutIn),
          FIELD(ButtonSkipPerformance), FIELD(Landing), OPERATION(OnClick_Skip));

namespace {

using ShipState = ShipController::State;

// Section 12 loads "TouristAddTimeline_0012". A failed web request gives null, and Celebrate()
// then leaves the party out.
Task<Shared<Template>> LoadParty(int32_t sectionId) {
    const Reply<Shared<Template>> loaded;
    ResManager::Instance()->AddressableLoadAsset<Template>(
        Format("TouristAddTimeline_{0:D4}", sectionId), loaded, ResManager::CachePriority::Scene,
        loaded.Tells<Types::WebRequestException>(nullptr), loaded.Tells(nullptr));
    co_return co_await loaded.Get();
}

// Hides the player's cat, which might stand in the view.
void HideAvatar(bool isHidden) {
    if (const Ref<AvatarLife> avatar = StoryStage::Avatar()) avatar->IsHiddenByStory = isHidden;
}

} // namespace

// Prepares the island for the show, and restores it however the show ends.
struct TouristAddPerformanceTimelineController::Show {
    explicit Show(TouristAddPerformanceTimelineController& host)
        : Host(&host), Island(IslandManager::Instance()), StayedOn(Screen::Get().StaysOn) {
        // Clears a skip from the previous show. The flag isn't reset at the end, because the
        // routines still read it after their Show is gone.
        host.IsSkip = false;
        Screen::Get().StaysOn = true;
        Island->IsPlayTouristAddPerformanceTimeline = Island->Music->IsPlayTouristAddPerformanceAfter = true;
        SoundManager::Instance()->PlayBGM(AddressableKeyEnum::RC_BGM_008, 100, 1);
        // Without blending, the cameras cut from one view to the next. The destructor sets the
        // usual time again.
        SetBlend(0);
    }
    ~Show() {
        HideAvatar(false);
        Screen::Get().StaysOn = StayedOn;
        SetBlend(IslandCameraController::DefaultBlendSeconds);
        // The controller may be gone by the time the show ends. The rest of the cleanup doesn't
        // depend on it.
        if (Host) {
            for (const Ref<SceneObject>& part : {Host->CutIn, Host->ButtonSkipPerformance})
                if (part) part->SetActive(false);
            Attempt("The end of an arrival", [this] { Host->EndViews(); });
        }
        if (!Island) return;
        Island->IsPlayTouristAddPerformanceTimeline = false;
        Attempt("The music after an arrival", [this] { Island->Music->ChangeBGM_Progress(); });
    }
    Show(const Show&) = delete;

    void SetBlend(float seconds) const {
        const Ref<IslandCameraController> rig = Island ? Island->CameraController : nullptr;
        if (rig && rig->Brain()) rig->Brain()->BlendSeconds = seconds;
    }

    Ref<TouristAddPerformanceTimelineController> Host;
    Ref<IslandManager> Island;
    bool StayedOn;
};

Task<> TouristAddPerformanceTimelineController::PlayTimelineRoutine(int32_t progressId) {
    const Section section =
        IslandManager::HasInstance() ? IslandManager::Instance()->Sections->GetSectionData(progressId) : nullptr;
    if (!section) co_return;
    {
        // Lives in an inner block that ends before the cover is lifted, so the player doesn't see
        // the avatar and the cameras being put back.
        const Show show(*this);
        co_await CoverScreen(true, 0.25f);
        HideAvatar(true);
        if (ButtonSkipPerformance) ButtonSkipPerformance->SetActive(true);
        section->UpdateSectionMewkin(false);
        const Ref<IslandManager> island = IslandManager::Instance();
        // The count before the ship comes is also the index of the first newcomer, which
        // FillPlace() needs later.
        const int32_t before = island->Companions->MewkinTouristList.Count(), crowd = section->SectionId == 0 ? 11 : 15;
        if (island->IslandAreaManager) island->IslandAreaManager->UpdateCompleteSection(section->SectionId, crowd);
        co_await ComeByShip(crowd);
        co_await CoverScreen(true, 0.25f);
        section->BetweenTimelineEvent();
        if (!IsSkip) co_await Celebrate(section);
        // Not an else branch, because the player may also skip during Celebrate().
        if (IsSkip) { // cuts back to the island's view
            EndViews();
            co_await Frame();
            co_await Frame();
        }
        // Also done after a skip, so that the facility gets its guests either way.
        co_await FillPlace(section, before);
    }
    co_await CoverScreen(false, IsSkip ? 0 : 0.5f);
}

Task<> TouristAddPerformanceTimelineController::AddVisitors(int32_t count) {
    {
        const Show show(*this);
        co_await CoverScreen(true, 0.25f);
        HideAvatar(true);
        if (ButtonSkipPerformance) ButtonSkipPerformance->SetActive(true);
        // Zero or a negative count still brings one visitor.
        co_await ComeByShip(std::max(count, 1));
        co_await CoverScreen(true, 0.25f);
    }
    co_await CoverScreen(false, IsSkip ? 0 : 0.5f);
}

Task<> TouristAddPerformanceTimelineController::FillPlace(Section section, int32_t first) {
    using Cat = Ref<MewkinTouristController>;
    using State = MewkinTouristController::TouristStates;
    constexpr double Longest = 0.5;
    section->UpdateFacilityEventController();
    if (!section->FacilityController || !section->FacilityController->IsOpenFacility) co_return;
    List<Cat> guests = List<Cat>::Empty();
    const List<Cat> all = IslandManager::Instance()->Companions->MewkinTouristList;
    // Looks at newcomers only, and takes no more than there are free places: with 3 free and 15
    // new cats, the first 3 that are able to react. They are all chosen before the first is sent,
    // as sending one may change these answers.
    for (int32_t i = first; i < all.Count() && guests.Count() < section->FacilityController->CountFree(); ++i)
        if (all[i] && all[i]->IsEnableTouristReaction()) guests.Add(all[i]);
    for (const Cat& cat : guests)
        cat->PerformanceInit(cat->PurrletData, cat->GetTransform()->Position(), section->AreaId, section->SectionId);
    const double end = Time::RealSeconds() + Longest;
    // Gives the guests up to half a second of real time to get out of FACILITY_WARP while the
    // screen is still covered. Without guests it ends at once.
    co_await Until([=] {
        const auto isComing = [](const Cat& cat) { return cat && cat->CheckTouristState(State::FACILITY_WARP); };
        return Time::RealSeconds() > end || !guests.Find(isComing);
    });
}

// Runs twice after a skipped section show, first from PlayTimelineRoutine() and then from the
// destructor of Show, so it has to bear repetition.
void TouristAddPerformanceTimelineController::EndViews() {
    if (ShipCamera) ShipCamera->SetEnabled(false);
    if (m_Party) Destroy(m_Party->GetSceneObject());
}

void TouristAddPerformanceTimelineController::OnClick_Skip() {
    IsSkip = true;
    // The performance doesn't know IsSkip and has to be stopped itself.
    if (m_Party) m_Party->Skip();
}

Task<> TouristAddPerformanceTimelineController::WaitFor(float seconds) {
    const double end = Time::Seconds() + seconds;
    co_await Until([=, this] { return IsSkip || Time::Seconds() >= end; });
}

Task<> TouristAddPerformanceTimelineController::ComeByShip(int32_t crowd) {
    const Ref<IslandManager> island = IslandManager::Instance();
    const int32_t before = island->Companions->MewkinTouristList.Count();
    if (Ship && ShipCamera) {
        Ship->ChangeState(ShipState::ARRIVAL_AUTO);
        for (const int32_t sound : {AddressableKeyEnum::RC_SE_082, AddressableKeyEnum::RC_SE_094})
            SoundManager::Instance()->Play(sound);
        ShipCamera->SetEnabled(true);
        ShipCamera->Arrive();
        co_await CoverScreen(false, 0.25f);
        // The cut-in waits until the ship is near enough, but no longer than the arrival lasts.
        co_await Until(
            [this] { return IsSkip || !Ship->CheckCurrentState(ShipState::ARRIVAL_AUTO) || Ship->IsCutInEnable(); });
        if (CutIn) CutIn->SetActive(!IsSkip);
    }
    // Takes the new total, not the number to add: with 20 companions and a crowd of 15, it asks
    // for 35. It comes before the check for a skip, so the visitors are loaded in any case.
    island->Companions->LoadMewkinTourist(before + crowd, false);
    if (!Ship || !ShipCamera) co_return;
    co_await Until([this] { return IsSkip || !Ship->CheckCurrentState(ShipState::ARRIVAL_AUTO); });
    if (CutIn) CutIn->SetActive(false);
    // After a skip, the cats stay where they were loaded, without a jump from the deck.
    if (IsSkip || !Landing) co_return;
    constexpr Vector3 Deck(0, 0.9f, 0);
    co_await PartyGuests::LeaveShip(before, Ship->AnimBaseObject->GetTransform()->Position() + Deck,
                                    Landing->Position(), [this] { return IsSkip; });
    co_await WaitFor(0.5f);
}

Task<> TouristAddPerformanceTimelineController::Celebrate(Section section) {
    const Shared<Template> party = co_await LoadParty(section->SectionId);
    // Checks again, since the player may have skipped while the party was loading.
    if (!party || IsSkip) co_return;
    if (ShipCamera) ShipCamera->SetEnabled(false);
    m_Party = Instantiate(party->Get<IslandPerformance>(), GetTransform());
    // Needs the heading of the new performance, so it is created after it. The guests dance until
    // this method ends, which is after the screen has been covered again.
    const PartyGuests::Party guests(*section, m_Party->GetTransform()->EulerAngles().y);
    // Not awaited, so that the clip begins while the cover is still lifting.
    StartTask(this, CoverScreen(false, 0.25f));
    co_await m_Party->Perform();
    co_await CoverScreen(true, 0.25f);
}
