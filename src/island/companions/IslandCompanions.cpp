/*
 * Creates, places, hides and removes the cats that visit the island. LoadMewkinTourist works out
 * how many are lacking and draws them, CreateMewkinTourist requests each one, and LoadBody hands
 * over the model when it arrives, perhaps much later. m_Coming, m_Present and m_Round therefore
 * keep account of cats still loading, so that none is counted twice or turns up after a clearing.
 * Greet only stores a greeting, which UpdateTweet plays when the cat can be seen.
 */
#include "island/companions/IslandCompanions.h"

#include "assets/AssetHooks.h"
#include "assets/ResManager.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Renderer.h"
#include "engine/frame/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/values/Random.h"
#include "engine/values/Static.h"
#include "island/IslandFocus.h"
#include "island/IslandSectionManager.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/MewkinTouristController.h"
#include "island/creatures/IslandCreatures.h"
#include "island/facilities/FacilityBaseController.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinBotTargetPos.h"
#include "island/residents/MewkinResidentController.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/player/Player.h"

Text IslandCompanions::GetMewkinAssetDataKeyName(int32_t templateId) {
    const bool isComplete =
        Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::FirstResourceDownloaded);
    const Text name = isComplete ? "Mewkin" : "BLTIN_Mewkin";
    // Template 12 gives "Mewkin_0012", or "BLTIN_Mewkin_0012" before the download is complete.
    // Without a positive id the bare name is returned.
    return templateId > 0 ? Format("{0}_{1:D4}", name, templateId) : name;
}

// Reads the numbers that CountRoom has stored, so that must run first. Areas with 2 and 3 give 3 +
// 2 + 3 = 8, unless TouristMaxNum is lower.
int32_t IslandCompanions::Capacity() const {
    int32_t room = 3; // companions that live here from the start
    if (mIsland.IslandAreaManager)
        for (const auto& area : mIsland.IslandAreaManager->AreaDataList) room += area->MaxTouristMewkinGeneCap;
    return std::min(room, Define::Mewkin::TouristMaxNum);
}

void IslandCompanions::FindWays() {
    // The search is done once and its result kept. An empty result is not kept, so a later call
    // searches again.
    if (!WayPointList.IsEmpty() || !mIsland.IslandRoot) return;
    WayPointList = mIsland.IslandRoot->GetComponents<AStarAlgorithm::AStarWayPointList>(Search::Below);
}

Ref<AStarAlgorithm::AStarWayPointList> IslandCompanions::WaysOf(int32_t areaGroup) const {
    for (const auto& list : WayPointList)
        if (list && list->AreaId == areaGroup) return list;
    return nullptr;
}

bool IslandCompanions::IsFreeFor(const NavigationAgent* who, Vector3 place) {
    constexpr float Room = 1.4f;
    return NavigationAgent::CountNear(place, Room, who) == 0 && !MewkinBotTargetPos::IsNear(place, Room);
}

Ref<AStarAlgorithm::WayPoint> IslandCompanions::Emptiest(const std::function<Ref<AStarAlgorithm::WayPoint>()>& draw) {
    constexpr int Draws = 5;
    constexpr float Around = 3;
    Ref<AStarAlgorithm::WayPoint> best;
    int fewest = 0;
    for (int i = 0; i < Draws; ++i) {
        const Ref<AStarAlgorithm::WayPoint> one = draw();
        const int crowd = one ? NavigationAgent::CountNear(one->Position(), Around) : 0;
        // The first point drawn is taken whatever its crowd, later ones only if they have fewer
        // around them. Crowds of 2, 0 and 0 give the second point, as a tie changes nothing.
        if (!one || (best && crowd >= fewest)) continue;
        best = one;
        fewest = crowd;
    }
    return best;
}

// Only forgets the cat and doesn't destroy its object. HasCome is false for it from here on, and
// entries of destroyed cats go as well.
void IslandCompanions::RemoveMewkinTourist(int32_t mewkinId) {
    m_Present.Remove(mewkinId);
    MewkinTouristList.RemoveIf([=](const Ref<MewkinTouristController>& tourist) {
        return !tourist || (tourist->MewkinInfo && tourist->MewkinInfo->mewkinid == mewkinId);
    });
}

Vector3 IslandCompanions::Beside(Vector3 place) {
    constexpr int Tries = 14;
    const NavigationMesh* const ground = NavigationGround::Current();
    Vector3 spot = place;
    for (int i = 0; ground && i < Tries; ++i) {
        // The circle widens with each try, from 1.6 at the first to 3.55 at the fourteenth, so a
        // crowded place still yields something.
        const float angle = Random::Range(0.0f, 6.2832f), farthest = 1.6f + 0.15f * static_cast<float>(i);
        const Vector3 drawn = place + Vector3(std::cos(angle), 0, std::sin(angle)) * Random::Range(0.2f, farthest);
        const Vector3 beside = ground->FindNearest(drawn, 1).ValueOr(place); // on the mesh, and so not in the mist
        if (!ground->FindPath(beside, place).IsComplete) continue;
        // Kept even if it turns out to be taken, so a reachable spot is returned when no free one
        // is found. If none is reachable, or there is no ground, the place itself is the result.
        spot = beside;
        if (IsFreeFor(nullptr, spot)) break;
    }
    return spot;
}

void IslandCompanions::RemoveMewkinTouristAll() {
    // Cats still loading carry the old number and are destroyed on arrival. They no longer count
    // down m_Coming, which is why it can be set to 0 here.
    ++m_Round;
    m_Coming = 0;
    m_Present.Clear();
    // The member list is emptied before the first cat is destroyed, so the loop walks a list that
    // nobody else can change.
    for (const Ref<MewkinTouristController>& tourist :
         std::exchange(MewkinTouristList, List<Ref<MewkinTouristController>>::Empty()))
        if (tourist) Destroy(tourist->GetSceneObject());
}

void IslandCompanions::LoadMewkinTourist(int32_t num, bool isClearList) {
    if (isClearList) RemoveMewkinTouristAll();
    MewkinTouristList.RemoveIf([](const Ref<MewkinTouristController>& tourist) { return !tourist; });
    // Must come before the cats are created, as CreateMewkinTourist gives up without way points.
    // With num below 1 the call ends after this, so 0 with isClearList just clears the island.
    FindWays();
    if (num < 1) return;
    LoadPeriodMewkins();
    // Cats still loading count as present, or a second call would order them again. With num 8, 5
    // cats here and 2 loading, 1 is created. A negative result creates none.
    const int32_t coming = std::min(num, Define::Mewkin::TouristMaxNum) - MewkinTouristList.Count() - m_Coming;
    if (coming > 0) MakeRoom(coming);
    for (int32_t i = 0; i < coming; ++i) {
        const Guest guest = DrawTourist();
        CreateMewkinTourist(guest.MewkinId, guest.AreaId);
    }
}

void IslandCompanions::SetSeen(MewkinBaseController& cat, bool isSeen) {
    cat.IsCheckInCamera = isSeen;
    isSeen ? cat.ShowMewkin() : cat.HideMewkin();
}

// Shows or hides the facility's figures, which keep their places meanwhile.
static void ShowFigures(const FacilityBaseController& facility, bool areShown) {
    for (const auto& cat : facility.GetSceneObject()->GetComponents<MewkinBaseController>(Search::Below, true))
        IslandCompanions::SetSeen(*cat, areShown);
    // Apart from the cats, only renderers below an animator are switched, so the building itself
    // stays visible.
    for (const Ref<Animator>& figure : facility.GetSceneObject()->GetComponents<Animator>(Search::Below, true))
        for (const Ref<Renderer>& renderer : figure->GetSceneObject()->GetComponents<Renderer>(Search::Below, true))
            renderer->SetEnabled(areShown);
}

void IslandCompanions::Hide(int32_t more) {
    // more is 1 or -1. If two hide the cats and one of them ends, the count falls from 2 to 1 and
    // they stay hidden.
    m_Hidings += more;
    const bool areShown = !IsHidden();
    if (IslandCreatures::HasInstance()) IslandCreatures::Instance()->SetHidden(!areShown);
    for (const Ref<MewkinTouristController>& cat : MewkinTouristList)
        if (cat) SetSeen(*cat, areShown);
    mIsland.Residents->SetHidden(!areShown);
    for (const IslandSectionManager::Section& section : mIsland.Sections->SectionDataList)
        if (section && section->FacilityController) ShowFigures(*section->FacilityController, areShown);
}

void IslandCompanions::LoadBody(int32_t mewkinId, const Ref<Transform>& parent,
                                const Callback<Ref<SceneObject>, Record>& arrived) {
    const Shared<MewkinData::MewkinInfo> info = MewkinData::Find(mewkinId);
    // The callback may run before this method returns, so callers must have their own state ready
    // first.
    if (!info || !parent) return arrived(nullptr, nullptr);
    const auto record = New<Data::User::Island::PurrletData>();
    // The number is used up even if loading fails, so the ids of created cats may have gaps.
    record->CreateId = ++Data::UserData::Instance()->mIsland->CreatePurrletId;
    record->MewkinId = mewkinId;
    record->Name = info->LocalizeMewkinName();
    const auto arrive = [=](const Shared<Template>& body) {
        // The parent is tested again, since it may have been destroyed during loading.
        arrived(parent ? ResManager::InstantiateSceneObject(body, parent) : nullptr, record);
    };
    const auto failed = [=] { arrived(nullptr, record); };
    ResManager::Instance()->AddressableLoadAsset<Template>(GetMewkinAssetDataKeyName(info->templateid),
                                                           {&mIsland, arrive}, ResManager::CachePriority::Scene,
                                                           {&mIsland, failed}, {&mIsland, failed});
}

void IslandCompanions::CreateMewkinTourist(int32_t mewkinId, int32_t areaGroup, const Ref<Transform>& place) {
    const Ref<AStarAlgorithm::AStarWayPointList> ways = WaysOf(areaGroup);
    if (!ways) return;
    // Both entries are made before LoadBody, which may call arrived at once, and arrived takes
    // them back on failure.
    ++m_Coming;
    m_Present.Add(mewkinId);
    const auto arrived = [=, this, round = m_Round](const Ref<SceneObject>& body, const Record& record) {
        const auto tourist = body ? body->GetComponent<MewkinTouristController>() : Ref<MewkinTouristController>();
        const Ref<AStarAlgorithm::WayPoint> at =
            ways ? Emptiest([=] { return ways->GetRandomSpawnWayPointFromAreaDict(areaGroup); }) : nullptr;
        // After a clearing the counters belong to a new round. Counting down would make m_Coming
        // too small, and removing the id could strike out the same cat ordered anew.
        if (round == m_Round) --m_Coming;
        // A way point is required even if a place is given, although the cat then stands at the
        // place.
        if (round != m_Round || !tourist || !at) {
            if (body) Destroy(body);
            if (round == m_Round) m_Present.Remove(mewkinId);
            return;
        }
        const Vector3 angles = place ? place->EulerAngles() : Vector3(0, Random::Range(90.0f, 270.0f), 0);
        tourist->GetTransform()->SetEulerAngles(angles);
        MewkinTouristList.Add(tourist);
        tourist->Init(record, place ? place->Position() : Beside(at->Position()), areaGroup);
        // Hide reaches only the cats in the list at that time, so one that arrives later is hidden
        // here.
        if (IsHidden()) SetSeen(*tourist, false);
    };
    LoadBody(mewkinId, mIsland.mAgentParent ? mIsland.mAgentParent->GetTransform() : nullptr, {&mIsland, arrived});
}

void IslandCompanions::Update() {
    if (!mIsland.IsEndInit) return;
    // The passed steps may have made new room, and Capacity below reads what this computes.
    if (mIsland.IslandAreaManager) mIsland.IslandAreaManager->CountRoom();
    mIsland.Sections->UpdateSectionMewkin(false);
    LoadMewkinTourist(Capacity(), false);
}

// Replaces a greeting that still waits, and its waiting time starts again at 0.
void IslandCompanions::Greet(int32_t progressId, bool isVisit) { m_Greeting = {progressId, isVisit}; }

// The last greeting on a visit, which isn't repeated before the next step. PlayerSince tells players apart.
struct Welcome {
    int64_t PlayerSince = 0;
    int32_t Progress = -1;
    bool operator==(const Welcome&) const = default;
};
static Static<Welcome> s_LastWelcome;

// Plays the greeting once icons may show. Drops it if the cat can't be seen within some seconds.
void IslandCompanions::UpdateTweet() {
    constexpr float Longest = 5;
    // Returns before the time is counted, so the seconds run only while icons may show.
    if (m_Greeting.Progress < 0 || !mIsland.Focus->IsDispIcon3D()) return;
    const IslandSectionManager::Section section = mIsland.Sections->GetSectionData(m_Greeting.Progress);
    const auto cat = section ? mIsland.Residents->HostOf(section->SectionId) : nullptr;
    m_Greeting.Seconds += Time::Delta();
    const bool isSeen = cat && cat->IsCheckView();
    if (!isSeen && m_Greeting.Seconds < Longest) return;
    // Taken out before it is played or dropped, so it is handled once.
    const Greeting greeting = std::exchange(m_Greeting, {});
    const Welcome welcome{Data::UserData::Instance()->mPlayer->StartTime, greeting.Progress};
    // Only greetings on a visit are compared with the last one; those after a step play each time.
    if (!isSeen || (greeting.IsVisit && welcome == s_LastWelcome)) return;
    // Remembered only if GreetingAction returns true, so a greeting that didn't come off can be
    // tried again on the next visit.
    if (cat->GreetingAction(greeting.Progress, greeting.IsVisit ? 1 : 0) && greeting.IsVisit) s_LastWelcome = welcome;
}
