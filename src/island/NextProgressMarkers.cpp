/*
 * Works out which steps of the selected island are open, keeps a mark over each, and moves the
 * view from one to the next. UpdateProgressUI fills ReleaseProgressList at once, while the marks
 * join NextProgressUI3DList one by one as their template is loaded. Until then the second list is
 * shorter, and its order is that of loading. Opening a mark goes through FocusProgressUI, which
 * closes the others, and its button leads to Make.
 */
#include "island/NextProgressMarkers.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "island/HomeAside.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressController.h"
#include "island/IslandProgressMaking.h"
#include "island/IslandProgressManager.h"
#include "island/NextProgressUI3DController.h"
#include "island/quests/IslandQuests.h"
#include "popups/items/ItemShortPopup.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "social/FriendManager.h"

#include <algorithm>
#include <limits>

using Step = IslandData::ProgressData;
using Marker = Ref<NextProgressUI3DController>;

// Gives no steps while the player visits a friend, so that no marks appear there.
List<int32_t> NextProgressMarkers::FindOpenSteps() const {
    List<int32_t> open = List<int32_t>::Empty();
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const auto island = Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected();
    if (!table || !island || FriendManager::IsVisiting()) return open;
    for (const Shared<Step>& step : table->progressList) {
        // The first row stands for the untouched island.
        if (step->id == 0 || island->ProgressList.Contains(step->id)) continue;
        // A step without conditions is open. The first empty text ends the conditions: with "a",
        // "", "b", only "a" must be among the keys of the island.
        bool isOpen = true;
        for (const Text& before : step->unlockconditions) {
            if (before.IsEmpty()) break;
            isOpen = isOpen && island->KeyList.Contains(before);
        }
        if (isOpen) open.Add(step->id);
    }
    return open;
}

void NextProgressMarkers::UpdateProgressUI() {
    DestroyNextProgressUIAll();
    ReleaseProgressList = FindOpenSteps();
    // The thief cat comes by itself, so the player has nothing to do there.
    const Shared<IslandData> table = GetTables().IslandMasterData;
    // Without the table there are no ids in the list, so the lambda runs only when the table is
    // there.
    ReleaseProgressList.RemoveIf([&](int32_t id) {
        return table->GetProgressDataFromId(id)->FindEvent(IslandData::eProgressType::AppearDrubbo);
    });
    for (const int32_t id : ReleaseProgressList) Mark(id);
}

void NextProgressMarkers::Mark(int32_t progressId) {
    const Ref<IslandManager> island(&mIsland);
    ResManager::Instance()->AddressableLoadAsset<Template>(
        AddressableKeyEnum::BLTIN_NextProgressUI3D_template,
        {island,
         [this, progressId, round = m_Round](const Shared<Template>& made) {
             const auto place = mIsland.Progress->GetProgressController(progressId);
             // Checked when the template arrives, not when it is requested. If two updates follow
             // each other, the first requests carry round 1 and the second ones round 2. By then
             // m_Round is 2, so the first ones are dropped and no step gets two marks.
             if (round != m_Round || !place || !mIsland.NextProgress) return;
             const Marker marker =
                 Instantiate(made->Get<NextProgressUI3DController>(), mIsland.NextProgress->GetTransform());
             marker->InitProgressUI(progressId, place->IconOrigin ? place->IconOrigin : place->GetTransform());
             NextProgressUI3DList.Add(marker);
         }},
        ResManager::CachePriority::Scene);
}

void NextProgressMarkers::DestroyNextProgressUI(int32_t progressId) {
    // Walks over a copy, because Remove changes the list during the loop.
    for (const Marker& marker : List<Marker>(NextProgressUI3DList)) {
        if (!marker || marker->ProgressID != progressId) continue;
        NextProgressUI3DList.Remove(marker);
        Destroy(marker->GetSceneObject());
    }
}

void NextProgressMarkers::DestroyNextProgressUIAll() {
    // Also outdates the marks that are still being loaded and aren't in the list yet.
    ++m_Round;
    for (const Marker& marker : std::exchange(NextProgressUI3DList, List<Marker>::Empty()))
        if (marker) Destroy(marker->GetSceneObject());
}

// Compares with the target given in Mark, which is the place's IconOrigin if it has one, and
// otherwise its own transform.
bool NextProgressMarkers::IsMarked(const Ref<Transform>& place) const {
    return NextProgressUI3DList.Find([&](const auto& marker) { return marker && marker->Target == place; }) != nullptr;
}

bool NextProgressMarkers::IsOpenNextProgressUI() const {
    return NextProgressUI3DList.Find([](const Marker& marker) { return marker && marker->IsOpen(); }) != nullptr;
}

// Counts only marks that are already loaded. A free step counts with its price of 0, so prices of
// 300, 0 and 120 give 0.
int32_t NextProgressMarkers::GetNeedAcornMin() const {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    int32_t least = std::numeric_limits<int32_t>::max();
    for (const Marker& marker : NextProgressUI3DList)
        if (const auto step = marker ? table->GetProgressDataFromId(marker->ProgressID) : nullptr)
            least = std::min(least, step->price);
    return least;
}

void NextProgressMarkers::FocusProgressUI(const Marker& marker) {
    if (!marker) return;
    if (!IsOpenNextProgressUI()) mIsland.Focus->mBeforeProgressPosition = {}; // the player has moved the view since
    const auto place = mIsland.Progress->GetProgressController(marker->ProgressID);
    // If there is no place or the focus fails, only the move of the camera is left out. The mark
    // opens all the same.
    if (place && mIsland.Focus->FocusProgress(*place, mIsland.Focus->ZoomForMarks())) {
        // Keeps the open mark, which stands above its place, below the header of a tall window.
        constexpr float Lower = 5;
        const Ref<IslandCameraController> rig = mIsland.CameraController;
        // Adds to the position that FocusProgress has just set the rig up for, so it must come
        // after that call. A tallness of 0.5 moves the target by 2.5 along z.
        rig->SetTargetPosition(rig->GetPosition() + Vector3(0, 0, Lower * mIsland.Focus->TallnessOfWindow()));
    }
    marker->ToOpen();
    CloseNextProgressUI3D(marker->ProgressID);
}

void NextProgressMarkers::FocusNextProgressUI() {
    if (NextProgressUI3DList.IsEmpty()) return;
    // Tested before use, since the list may have become shorter since the last call. With three
    // marks, the calls take 0, 1, 2 and then 0 again.
    if (m_Next >= NextProgressUI3DList.Count()) m_Next = 0;
    FocusProgressUI(NextProgressUI3DList[m_Next++]);
}

// Goes by the open steps instead of the marks, so it works before any mark is loaded, but needs
// UpdateProgressUI to have run. Steps without a place are skipped.
void NextProgressMarkers::BeginAtNext() {
    const Ref<IslandCameraController> rig = mIsland.CameraController;
    for (const int32_t id : ReleaseProgressList) {
        const auto place = mIsland.Progress->GetProgressController(id);
        if (!rig || !place) continue;
        mIsland.Focus->LeavePlayerAt(place->GetProgressIconPosition());
        rig->Arrive();
        return;
    }
}

void NextProgressMarkers::CloseNextProgressUI3D(int32_t notCloseProgressId) {
    for (const Marker& marker : NextProgressUI3DList)
        if (marker && marker->ProgressID != notCloseProgressId) marker->ToClose();
}

void NextProgressMarkers::Make(int32_t progressId) { StartTask(Ref<IslandManager>(&mIsland), MakeOrOffer(progressId)); }

Task<> NextProgressMarkers::MakeOrOffer(int32_t progressId) {
    if (IslandHooks::IsHomeBusy()) co_return;
    // Comes before the check of the acorns, so a fight opens however few the player has.
    if (IslandQuests::IsQuest(progressId)) co_return mIsland.Quests->Open(progressId);
    if (!mIsland.Making->IsEnoughAcornForProgress(progressId)) {
        if (co_await ItemShortPopup::Show("AcornShortPopup", PopupManager::CloseType::Close)) IslandHooks::PlayStage();
        co_return;
    }
    // Lives in the coroutine, so it lasts through the wait below until the step has been made.
    const HomeAside aside;
    co_await mIsland.Making->IslandMakeProgress(progressId);
}
