/*
 * Introduces new companions and creatures on the island, one after another. The ids wait in two
 * lists in the save: IsDue tells whether there are some, and OnGetNewBonusMewkin_Enter works
 * through them. For each, the camera goes to the newcomer, a frame shows its name, and the id is
 * removed and saved. The island or the newcomer may disappear during a wait, so references are
 * tested again afterwards.
 */
#include "home/companions/HomeNewCompanions.h"

#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "core/StringUtils.h"
#include "design/companions/MewkinData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "engine/anim/Animator.h"
#include "engine/async/Reply.h"
#include "engine/frame/Time.h"
#include "engine/objects/Template.h"
#include "engine/ui/Canvas.h"
#include "island/IslandFocus.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/creatures/EnvironmentBiologyBaseController.h"
#include "island/creatures/EnvironmentBiologyBotCreator.h"
#include "island/creatures/IslandCreatures.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "session/GameInput.h"
#include "social/FriendManager.h"
#include "ui/companions/EfcGetMewkinFocus.h"

namespace {

using Body = Ref<MewkinBaseController>;

Data::UserData& Save() { return *Data::UserData::Instance(); }

Body Find(const IslandManager& island, int32_t id) {
    // Residents come first, so a companion who is both resident and tourist is introduced as the
    // resident.
    if (const Body there = island.Residents->Find(id)) return there;
    for (const auto& tourist : island.Companions->MewkinTouristList)
        if (tourist && tourist->MewkinInfo && tourist->MewkinInfo->mewkinid == id) return tourist;
    return nullptr;
}

// Lets the companion appear at the place where newcomers are welcomed, unless it has a home or is on the island
// already.
Task<Body> Bring(Ref<IslandManager> island, int32_t id) {
    constexpr double Longest = 5;
    // A companion with a home isn't created here, as it would then be there twice. The wait below
    // gives its resident time to appear.
    if (!island->Residents->HasHome(id) && !Find(*island, id))
        island->Companions->CreateMewkinTourist(id, 0, island->EventGetMewkinPosition);
    const double end = Time::RealSeconds() + Longest;
    // After five seconds the result may be null, and the caller then skips the introduction.
    // Without this limit, a companion that fails to load would hold up the home.
    co_await Until([&] { return !island || Find(*island, id) || Time::RealSeconds() > end; });
    co_return island ? Find(*island, id) : Body();
}

// Lets the companion continue as its category usually does.
void GoOn(MewkinTouristController& visitor, int32_t category) {
    using enum MewkinTouristController::TouristStates;
    const bool isStroller = category == 4 || category == 13;
    visitor.ChangeTouristState(isStroller ? FREE_MOVE : ACTION_SELECT);
}

// Shows a frame with this name until its animation ends or the player taps.
Task<> ShowFrame(Text name) {
    const Reply<Shared<Template>> loaded;
    ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::EfcGetMewkinForcus, loaded,
                                                           ResManager::CachePriority::Scene);
    const Shared<Template> original = co_await loaded.Get();
    const Ref<UIRoot> root = GameStateManager::Instance()->mUIRoot;
    // Without the picture there is nothing to wait for. The caller goes on and still removes the
    // id.
    if (!original || !root) co_return;
    SoundManager::Instance()->PlayJingle(AddressableKeyEnum::RC_SE_001_a);
    const Ref<SceneObject> frame = ResManager::InstantiateSceneObject(original, root->NormalCanvas->GetTransform());
    frame->GetComponent<EfcGetMewkinFocus>()->Setup(
        StringUtils::SafeFormat(LocalizeManager::GetWording("COMMON_GETMEWKIN_000"), name));
    const Ref<Animator> motion = frame->GetComponent<Animator>();
    // A touch that is released in the frame of creation would otherwise close the picture at once.
    co_await Frame();
    co_await Until([&] { return !motion || motion->HasEnded() || GetGameInput().mTouchUpTrg; });
    Destroy(frame);
}

Task<> GetMewkinEvent(Ref<IslandManager> island, int32_t id) {
    const auto info = MewkinData::Find(id);
    const Body cat = info ? co_await Bring(island, id) : Body();
    if (cat) {
        const auto visitor = cat->GetComponent<MewkinTouristController>();
        // A resident has no tourist controller and stays where it is. A tourist in the middle of a
        // performance isn't moved either, but is introduced on the spot.
        const bool canStay = visitor && !visitor->IsPerforming();
        if (canStay) visitor->EventGetInit(visitor->PurrletData, island->EventGetMewkinPosition->Position(), 0);
        // Read after EventGetInit, which is given the welcoming place. The copy is still valid for
        // LeavePlayerAt if the cat disappears meanwhile.
        const Vector3 place = cat->GetTransform()->Position();
        const Reply<bool> arrived;
        island->Focus->Introduce(place, arrived.Tells<>(true));
        co_await arrived.Get();
        if (cat) cat->ChangeEmotion(Define::Mewkin::EnumEmotion::Heart, false);
        co_await ShowFrame(info->LocalizeMewkinName());
        // Ends what EventGetInit began, so it applies to the same visitors only.
        if (canStay && visitor) GoOn(*visitor, info->mewkincategory);
        if (island) island->Focus->LeavePlayerAt(place);
    }
    // Also done when the companion is unknown or didn't appear. Otherwise IsDue would stay true
    // and the home would try the same id over and over.
    Save().mMewkin->RemoveGetEventMewkinIdList(id);
    Save().SaveMewkinData();
}

// Introduces a creature. If it has no place on the island, it only appears in the picture book.
Task<> GetEnvironmentEvent(Ref<IslandManager> island, int32_t id) {
    constexpr double Longest = 5;
    constexpr float UntilItIsNamed = 0.75f;
    const auto info = EnvironmentBiologyData::Find(id);
    const auto place = IslandCreatures::HasInstance() ? IslandCreatures::Instance()->PlaceOf(id) : nullptr;
    // Asked anew at each use, since the creature may come or go during the waits.
    const auto isThere = [&] { return place && place->Bot; };
    const double end = Time::RealSeconds() + Longest;
    // Ends at once for a creature without a place, and after five seconds for one that doesn't
    // appear.
    co_await Until([&] { return !place || isThere() || Time::RealSeconds() > end; });
    if (isThere()) {
        place->BeginWay();
        co_await Seconds(UntilItIsNamed); // the camera moves to where the creature will be then
    }
    if (info && isThere()) {
        const Vector3 body = place->Bot->GetTransform()->Position();
        const Reply<bool> arrived;
        island->Focus->Introduce(body, arrived.Tells<>(true));
        co_await arrived.Get();
        // The camera is now where the creature was 0.75 seconds into its way. Beginning the way
        // again brings it past that point while its name is shown.
        if (place) place->BeginWay();
        co_await ShowFrame(info->LocalizeName());
        if (island) island->Focus->LeavePlayerAt(body);
    }
    // Outside the condition, so a creature that couldn't be shown isn't due again.
    Save().EnvironmentBiology->RemoveGetEventIdList(id);
    Save().SaveEnvironmentBiologyData();
}

// Hides the icons above companions during its lifetime.
struct NoIcons {
    explicit NoIcons(const Ref<IslandManager>& island) : Island(island) { Island->IsClearMewkinChance = true; }
    ~NoIcons() {
        // The island may have been destroyed during the introductions.
        if (Island) Island->IsClearMewkinChance = false;
    }
    // The end of a copy would bring the icons back too early.
    NoIcons(const NoIcons&) = delete;
    const Ref<IslandManager> Island;
};

} // namespace

bool HomeNewCompanions::IsDue() {
    // During a visit the island is the friend's, so newcomers wait until the player is back. One
    // list with an entry is enough.
    return IslandManager::IsExist() && !FriendManager::IsVisiting() &&
           !(Save().mMewkin->GetEventMewkinIdList.IsEmpty() && Save().EnvironmentBiology->GetEventIdList.IsEmpty());
}

Task<> HomeNewCompanions::OnGetNewBonusMewkin_Enter(HomeGame&) {
    FriendManager::SendPutMeIsland(); // friends see them, too
    const Ref<IslandManager> island = IslandManager::Instance();
    const NoIcons hidden(island);

    // Both calls come before the introductions, which look for the bodies of residents and
    // creatures but don't create them.
    island->Residents->InitResidentMewkinBot(); // also creates companions that were won at home
    if (IslandCreatures::HasInstance()) IslandCreatures::Instance()->InitEnvironmentBiologyBot();
    // Goes through a copy, because GetMewkinEvent removes the id from the saved list while the
    // loop runs. The same holds for the creatures below.
    for (const int32_t id : List<int32_t>(Save().mMewkin->GetEventMewkinIdList)) co_await GetMewkinEvent(island, id);
    for (const int32_t id : List<int32_t>(Save().EnvironmentBiology->GetEventIdList))
        co_await GetEnvironmentEvent(island, id);
}
