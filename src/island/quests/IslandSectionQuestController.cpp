/*
 * Keeps the monsters of one place, and the cat that fears them, in line with the steps in the
 * save. UpdateSection works out from SpotList which spots should be filled, removes the others and
 * loads what is new. The models arrive later through a callback, so m_Spots holds a spot from the
 * moment its loading starts. SettleMewkin puts the cat there without a show, while AppearMewkin
 * plays its arrival; both rely on the resident list of the island.
 */
#include "island/quests/IslandSectionQuestController.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/async/Wait.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "island/IslandEffects.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "island/signs/MonsterUI3DController.h"
#include "save/UserData.h"
#include "save/island/Island.h"

DESCRIBE(IslandSectionQuestController::Entry, FIELD(ProgressObject), FIELD(IsCreate), FIELD(IsDispMapIcon),
         FIELD(DicKey), FIELD(TemplateName), FIELD(TemplateTransform));
COMPONENT(IslandSectionQuestController, FIELD(SectionId), FIELD(SpotList), FIELD(MewkinData));
COMPONENT(IslandSectionRepelQuestController, BASE(IslandSectionQuestController), FIELD(RepelMasterID),
          FIELD(BattleCamera));
COMPONENT(IslandSectionBossQuestController, BASE(IslandSectionQuestController));

COMPONENT(IslandSectionDrubboController, BASE(IslandSectionQuestController), FIELD(ReleaseAreaId),
          FIELD(SectionProgressList));

static bool IsPassed(const Ref<SceneObject>& step) {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    // Anything that can't be looked up, be it an empty reference, a missing table or an unknown
    // name, becomes -1 and counts as not passed.
    const int32_t id = table && step ? table->GetProgressIdFromObjectName(step->Name()) : -1;
    return id >= 0 && Data::UserData::Instance()->mIsland->IsPassedProgressId(id);
}

// True if other steps have to be made before the fight that this one leads to. The player chooses their order, so the
// monster comes with the last one.
static bool IsAwaited(const Ref<SceneObject>& step) {
    using Kind = IslandData::eProgressType;
    // If a fight needs A and B and only A is passed, B is missing and A is awaited. Once B is
    // passed too, neither is. The table and the step aren't checked here, so IsPassed has to be
    // true for the step first.
    const auto isMissing = [](const Text& key) {
        return !Data::UserData::Instance()->mIsland->IsPassedProgressKey(key);
    };
    for (const Kind kind : {Kind::RepelQuestPrepare, Kind::BossQuestPrepare})
        for (const auto& next : GetTables().IslandMasterData->GetEventProgressDataList(kind))
            if (next->unlockconditions.Contains(step->Name()) && next->unlockconditions.Find(isMissing)) return true;
    return false;
}

void IslandSectionQuestController::UpdateSection() {
    Dict<Text, const Entry*> wanted = Dict<Text, const Entry*>::Empty();
    for (const Entry& entry : SpotList) {
        // Entries apply in list order, so a later one overrides an earlier one with the same key:
        // if a creating entry and then a removing one have passed, the spot is empty. Removal
        // never waits for other steps.
        if (!IsPassed(entry.ProgressObject) || (entry.IsCreate && IsAwaited(entry.ProgressObject))) continue;
        if (entry.IsCreate) wanted.Put(entry.DicKey, &entry);
        else wanted.Remove(entry.DicKey);
    }
    for (const Text& key : m_Spots.Keys()) {
        if (wanted.Contains(key)) continue;
        // A spot that still loads has no object to destroy. Removing its key is enough, as the
        // callback in Load then finds no spot.
        if (const Ref<SceneObject> shown = m_Spots[key].TemplateInstance) Destroy(shown);
        m_Spots.Remove(key);
    }
    for (const auto& [key, entry] : wanted)
        if (!m_Spots.Contains(key)) Load(*entry);
    // Spots that are still loading count as present, so the cat isn't sent away too early.
    if (m_Spots.IsEmpty() && MewkinData.MewkinTransform)
        IslandManager::Instance()->Residents->RemoveMewkinResidentFromMewkinId(MewkinData.MewkinId);
}

void IslandSectionQuestController::SettleMewkin() {
    if (!m_Spots.IsEmpty() && MewkinData.MewkinTransform)
        IslandManager::Instance()->Residents->Settle(MewkinData, true);
}

Task<> IslandSectionQuestController::AppearMewkin() {
    static constexpr std::string_view Comes = "island_normal_warp_out";
    constexpr double Longest = 3;
    // A copy, like the captures of the lambdas below, so that nothing after a wait depends on this
    // component.
    const SectionProgressData::SectionMewkinData who = MewkinData;
    if (!who.MewkinTransform) co_return;
    // Looks the cat up anew each time, because it can be removed or replaced during the waits.
    const auto find = [id = who.MewkinId] {
        return IslandManager::IsExist() ? IslandManager::Instance()->Residents->GetMewkinResidentFromMewkinId(id)
                                        : nullptr;
    };
    IslandManager::Instance()->Residents->CreateMewkinResident(
        who.MewkinId, who.MewkinTransform, who.MewkinTransform->EulerAngles(), Comes, who.MewkinTransform, "");
    // Ends when the cat is there, or when it is no longer expected because its loading failed or
    // was cancelled.
    co_await Until([=] { return find() || !IslandManager::Instance()->Residents->IsComing(who.MewkinId); });
    if (!find()) co_return; // the show goes on without it
    const double end = Time::RealSeconds() + Longest;
    IslandEffects::CreateEffectTemporary(AddressableKeyEnum::ParticleWarpMewkin, find()->GetTransform()->Position());
    // Waits for the end of the arrival animation, but for 3 real seconds at most, so a cat that
    // plays something else can't hold up the show.
    co_await Until([=] {
        const Ref<MewkinResidentController> cat = find();
        return !cat || (cat->CheckAnimationName(Comes) && cat->IsEndAnimation()) || Time::RealSeconds() > end;
    });
    if (const Ref<MewkinResidentController> cat = find()) cat->GoOnWith(who.AnimationName, who.EmotionName);
}

void IslandSectionQuestController::Load(const Entry& entry) {
    // Registered before the request: the key keeps UpdateSection from loading the spot twice, and
    // tells the callback that it is still wanted.
    m_Spots.Put(entry.DicKey, {});
    const auto arrived = [this, key = entry.DicKey, place = entry.TemplateTransform](const Shared<Template>& made) {
        Spot* spot = m_Spots.Find(key);
        // If a spot was removed and added again while loading, two models arrive. The first fills
        // the spot and the second is ignored.
        if (spot && !spot->TemplateInstance) spot->TemplateInstance = ResManager::InstantiateSceneObject(made, place);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(entry.TemplateName, {this, arrived},
                                                           ResManager::CachePriority::Scene);
}

List<Ref<MonsterUI3DController>> IslandSectionQuestController::Signs() const {
    List<Ref<MonsterUI3DController>> signs = List<Ref<MonsterUI3DController>>::Empty();
    for (const Entry& entry : SpotList) {
        const Spot* spot = entry.IsCreate && entry.IsDispMapIcon ? m_Spots.Find(entry.DicKey) : nullptr;
        const auto sign = spot && spot->TemplateInstance
                              ? spot->TemplateInstance->GetComponent<MonsterUI3DController>(Search::Below, true)
                              : nullptr;
        // Several entries can share a spot, which would otherwise give its sign more than once.
        if (sign && !signs.Contains(sign)) signs.Add(sign);
    }
    return signs;
}

Task<> IslandSectionQuestController::CreateMonsterIcon() {
    if (const auto signs = Signs(); !signs.IsEmpty()) co_await signs[0]->PlayGeneAnim();
}
