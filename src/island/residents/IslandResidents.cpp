/*
 * Keeps the cats that live on the island: residents, which are created here, and bots, which their
 * holders create and report through AddBot. Bodies load asynchronously, so m_Coming holds a number
 * for each resident on its way, and only the body with the current number is accepted. Lookups go
 * by the cat's id and skip destroyed entries. Cats that arrive while the companions are hidden are
 * hidden as well.
 */
#include "island/residents/IslandResidents.h"

#include "engine/objects/Transform.h"
#include "island/IslandSectionManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/residents/MewkinResidentController.h"
#include "island/residents/ResidentMewkinBotCreator.h"

void IslandResidents::Settle(const SectionProgressData::SectionMewkinData& who, bool isForce) {
    const Ref<Transform> place = who.MewkinTransform;
    const Resident cat = GetMewkinResidentFromMewkinId(who.MewkinId);
    if (!cat)
        CreateMewkinResident(who.MewkinId, place, place->EulerAngles(), who.AnimationName, place, who.EmotionName);
    // A cat that had to be created gets its place and animation from its loading callback, so
    // there is nothing to move yet.
    if (!cat) return;
    // Without force, a cat that is busy, or already does this at this place, isn't disturbed.
    if (!isForce && (cat->IsBusy() || cat->GoesOnWith(who.AnimationName, who.EmotionName, *place))) return;
    cat->GetTransform()->SetPosition(place->Position());
    cat->GetTransform()->SetRotation(place->Rotation());
    cat->BasePositionTarget = place->GetSceneObject();
    cat->SetRightHand(-1);
    cat->SetLeftHand(-1);
    cat->GoOnWith(who.AnimationName, who.EmotionName);
}

void IslandResidents::CreateMewkinResident(int32_t mewkinId, const Ref<Transform>& pos, Vector3 angles,
                                           const Text& animationName, const Ref<Transform>& nextUi,
                                           const Text& emotionName) {
    // Keeps one resident per id, and also cancels an earlier load that hasn't arrived.
    RemoveMewkinResidentFromMewkinId(mewkinId);
    // If two requests for the same cat get the numbers 1 and 2, the body of the first finds 2 here
    // and is destroyed. Only the second one enters the list.
    m_Coming.Put(mewkinId, ++m_Number);
    const auto arrived = [=, this, number = m_Number](const Ref<SceneObject>& body, const Record& record) {
        const bool isWanted = m_Coming.Get(mewkinId, 0) == number;
        if (isWanted) m_Coming.Remove(mewkinId);
        // The place may have been destroyed during the load; then the cat isn't wanted either.
        if (!isWanted || !body || !pos) {
            if (body) Destroy(body);
            return;
        }
        const Resident cat = MewkinBaseController::As<MewkinResidentController>(body);
        MewkinResidentList.Add(cat);
        const auto settle = [=] { cat->GoOnWith(animationName, emotionName); };
        cat->Init(record, pos, angles, {cat, settle}, 0, nextUi);
        if (mIsland.Companions->IsHidden()) IslandCompanions::SetSeen(*cat, false);
    };
    mIsland.Companions->LoadBody(mewkinId, mIsland.mAgentParent ? mIsland.mAgentParent->GetTransform() : nullptr,
                                 {&mIsland, arrived});
}

void IslandResidents::RemoveMewkinResidentFromMewkinId(int32_t mewkinId) {
    // Without an entry here, a body that is still loading is destroyed on arrival.
    m_Coming.Remove(mewkinId);
    MewkinResidentList.RemoveIf([=](const Resident& cat) {
        const bool isIt = cat && cat->MewkinInfo && cat->MewkinInfo->mewkinid == mewkinId;
        if (isIt) Destroy(cat->GetSceneObject());
        // Also clears out references to cats that were destroyed elsewhere.
        return !cat || isIt;
    });
}

void IslandResidents::RemoveMewkinResidentAll() {
    m_Coming.Clear();
    // The list is emptied before the first cat is destroyed, so nothing that runs meanwhile finds
    // a half-cleared list.
    for (const Resident& cat : std::exchange(MewkinResidentList, List<Resident>::Empty()))
        if (cat) Destroy(cat->GetSceneObject());
}

IslandResidents::Resident IslandResidents::GetMewkinResidentFromMewkinId(int32_t mewkinId) const {
    const Resident* found = MewkinResidentList.Find(
        [=](const Resident& cat) { return cat && cat->MewkinInfo && cat->MewkinInfo->mewkinid == mewkinId; });
    return found ? *found : nullptr;
}

IslandResidents::Resident IslandResidents::HostOf(int32_t sectionId) const {
    const auto section = mIsland.Sections->GetSectionDataFromSectionId(sectionId);
    if (!section) return nullptr;
    const Resident saved = GetMewkinResidentFromMewkinId(section->MewkinIcon);
    // The second icon's cat is asked for only if the first one isn't present.
    return saved ? saved : GetMewkinResidentFromMewkinId(section->DirtyMewkinIcon);
}

IslandResidents::Bot IslandResidents::Find(int32_t mewkinId) const {
    // A resident takes precedence over a bot with the same id.
    if (const Resident resident = GetMewkinResidentFromMewkinId(mewkinId)) return resident;
    const Bot* bot = MewkinBotList.Find(
        [=](const Bot& cat) { return cat && cat->MewkinInfo && cat->MewkinInfo->mewkinid == mewkinId; });
    return bot ? *bot : nullptr;
}

void IslandResidents::InitResidentMewkinBot() {
    if (!mIsland.IslandRoot) return;
    for (const auto& home : mIsland.IslandRoot->GetComponents<ResidentMewkinBotCreator>(Search::Below)) home->Setup();
}

// Asks for the home and not for the cat, so it is true even while the bot is away or loading.
bool IslandResidents::HasHome(int32_t mewkinId) const {
    if (mIsland.IslandRoot)
        for (const auto& home : mIsland.IslandRoot->GetComponents<ResidentMewkinBotCreator>(Search::Below))
            if (home->CreateMewkinId == mewkinId) return true;
    return false;
}

void IslandResidents::AddBot(const Bot& bot) {
    // Bots are destroyed by their holders and not here, so their dead references are dropped
    // whenever a new one comes.
    MewkinBotList.RemoveIf([](const Bot& cat) { return !cat; });
    if (!MewkinBotList.Contains(bot)) MewkinBotList.Add(bot);
    if (bot && mIsland.Companions->IsHidden()) IslandCompanions::SetSeen(*bot, false);
}

// Reaches only the cats that are present. Later ones are handled on arrival, in
// CreateMewkinResident and AddBot.
void IslandResidents::SetHidden(bool isHidden) {
    for (const Resident& cat : MewkinResidentList)
        if (cat) IslandCompanions::SetSeen(*cat, !isHidden);
    for (const Bot& cat : MewkinBotList)
        if (cat) IslandCompanions::SetSeen(*cat, !isHidden);
}
