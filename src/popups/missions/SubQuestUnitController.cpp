/*
 * Draws one side quest as a row, either in the list with a button or in the win dialog with a
 * freshly stamped mark. Both setups pick the quest's set and the stage index from the save, hide
 * the row if the design table has no set, and then share Show for the texts, stamps, picture and
 * reward. Chains show stamps and a companion, while tours show a banner instead. Limited tours are
 * also refreshed in every update, because their tries run out and recover over time.
 */
#include "popups/missions/SubQuestUnitController.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/items/ItemHelper.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"
#include "save/UserData.h"
#include "save/missions/SubQuest.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(SubQuestUnitController, FIELD(TextTitle), FIELD(TextSubTitle), FIELD(TextCount), FIELD(IconNew),
          FIELD(Companion), FIELD(IconTour), FIELD(Reward), FIELD(BtnChallenge), FIELD(StampList),
          OPERATION(OnTapChallenge));

using Type = SubQuestData::Set::SubQuestType;

static const Data::User::SubQuest& Quests() { return *Data::UserData::Instance()->mSubQuest; }
static Text Wording(const Text& key) { return key.IsEmpty() ? Text("") : LocalizeManager::GetWording(key); }

void SubQuestUnitController::Setup(int32_t id, const Play& play) {
    const auto chain = Quests().GetUnitPerSection(id);
    const auto tour = Quests().GetUnitPerMaterialTour(id);
    m_Id = id;
    m_Play = play;
    // A chain moves through several sets by its index; a tour uses index 0.
    m_Set = GetTables().SubQuestMasterData->GetSubQuestSet(id, chain ? chain->Index : 0);
    m_StageIndex = chain ? chain->UnitPerIndex->StageIndex : tour ? tour->StageIndex : 0;
    GetSceneObject()->SetActive(static_cast<bool>(m_Set));
    if (!m_Set) return;
    // An empty callback means that nothing can be started from here, so both the button and the
    // new mark are hidden.
    const bool isOffered = static_cast<bool>(play);
    // A chain counts as new until its start story has been seen; a tour has a flag of its own.
    IconNew->SetActive(isOffered && (chain ? !chain->UnitPerIndex->IsSawStartStory : tour && tour->IsNew));
    BtnChallenge->GetSceneObject()->SetActive(isOffered);
    Show();
}

// The save has moved on already: to the next stage or, at the end of a chain, to the next set.
bool SubQuestUnitController::SetupForWinPopup(int32_t sectionId) {
    const auto chain = Quests().GetUnitPerSection(sectionId);
    // Stage index 0 right after a win means that the save has moved on to the next set.
    const bool isComplete = chain && chain->UnitPerIndex->StageIndex == 0;
    m_Id = sectionId;
    // Subtracting the bool steps back one set after the last stage. With index 3 and stage index
    // 0, set 2 is shown with all its stages done; with index 2 and stage index 3, set 2 is shown
    // with three done.
    m_Set = chain ? GetTables().SubQuestMasterData->GetSubQuestSet(sectionId, chain->Index - isComplete) : nullptr;
    GetSceneObject()->SetActive(static_cast<bool>(m_Set));
    if (!m_Set) return false;
    m_StageIndex = isComplete ? m_Set->stageidlist.Count() : chain->UnitPerIndex->StageIndex;
    IconNew->SetActive(false);
    BtnChallenge->GetSceneObject()->SetActive(false);
    Show();
    constexpr float Big = 3, Seconds = 0.4f;
    // Without a stamp image for this stage there is nothing to animate, but the result still
    // holds.
    if (m_StageIndex < 1 || m_StageIndex > StampList.Count()) return isComplete;
    const Ref<Transform> earned = StampList[m_StageIndex - 1]->GetTransform();
    // The mark starts at three times its size and shrinks to normal, slowly at first and then
    // faster, like a stamp coming down.
    earned->SetLocalScale({Big, Big, 1});
    TweenScale(earned, 1, Seconds).SetEase(Ease::InCubic);
    return isComplete;
}

void SubQuestUnitController::Show() {
    TextTitle->SetText(Wording(m_Set->titlekey));
    const bool isTour = m_Set->IsTour(), isLimited = m_Set->type() == Type::LimitedTour;
    TextSubTitle->SetText(Wording(isTour ? m_Set->rewardkey : m_Set->subtitlekey));
    TextCount->GetSceneObject()->SetActive(isLimited);
    // -1 hides all the stamps, whereas 0 would show them as open.
    ShowStages(isTour ? -1 : m_StageIndex);
    Companion->SetActive(!isTour);
    IconTour->GetSceneObject()->SetActive(isTour);
    if (isTour) ShowBanner();
    const bool hasReward = !m_Set->itemlist.IsEmpty();
    Reward->GetSceneObject()->SetActive(hasReward);
    if (hasReward) ShowReward();
    if (!isTour) ShowCompanion();
}

void SubQuestUnitController::ShowReward() {
    const SubQuestData::Item& first = *m_Set->itemlist.First();
    // Differing item ids mean that one of them will be drawn. The ids 5 and 5 show the first item
    // with its number; 5 and 7 show the box.
    const bool isDrawn =
        m_Set->itemlist.Find([&](const auto& item) { return item->rewarditemid != first.rewarditemid; }) != nullptr;
    // The icon of a closed box, since the reward is drawn later.
    if (isDrawn) Reward->Show(static_cast<int32_t>(Define::Item::Id::FriendPresent), Text(""));
    else Reward->Show(first.rewarditemid, first.rewarditemnum);
}

void SubQuestUnitController::ShowBanner() {
    // The name is copied, so the callback doesn't depend on which set the row holds when the atlas
    // arrives. If the atlas or the sprite is missing, the image stays as it is.
    const auto show = [this, name = m_Set->iconimagename](const Shared<SpriteAtlas>& atlas) {
        if (const Shared<Sprite> banner = atlas ? atlas->GetSprite(name) : nullptr) IconTour->SetSprite(banner);
    };
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(AddressableKeyEnum::HudSubQuestAtlas, {this, show},
                                                              ResManager::CachePriority::Scene);
}

void SubQuestUnitController::ShowStages(int32_t done) {
    constexpr Color Done{1, 0.62, 0.25, 1}, Open{0.8f, 0.72f, 0.6f, 0.55f};
    for (int32_t i = 0; i < StampList.Count(); ++i) {
        // With 6 stamps, 4 stages and 2 done, the first two get the colour for done, the next two
        // the one for open, and the last two are hidden.
        StampList[i]->GetSceneObject()->SetActive(done >= 0 && i < m_Set->stageidlist.Count());
        StampList[i]->SetColor(i < done ? Done : Open);
    }
}

void SubQuestUnitController::ShowCompanion() {
    if (const auto info = MewkinData::Find(m_Set->iconid))
        UiHooks::ShowMewkin(Companion, m_Set->iconid, info->chanceresultanimation);
}

void SubQuestUnitController::OnUpdate() {
    // An update may come before Setup, when there is no set yet.
    if (!m_Set || m_Set->type() != Type::LimitedTour) return;
    // While tries are left their number is shown, otherwise the time until they recover.
    const int32_t left = Quests().GetMaterialTourLimitCount(m_Id);
    TextCount->SetText(left > 0 ? Format(LocalizeManager::GetWording("SUBQUESTUNIT_TRYLIMIT"), left)
                                : DateTimeUtil::RemainTimeMsg(Quests().GetMaterialTourLimitRecoverSec(m_Id)).Message);
    // Sets the button only when its state changes, not in each update.
    if (BtnChallenge->Interactable() != (left > 0)) BtnChallenge->SetInteractable(left > 0, true);
}

void SubQuestUnitController::OnTapChallenge() {
    // The index equals the count once every stage is done, and there is no next stage to pass on.
    if (m_StageIndex < m_Set->stageidlist.Count()) m_Play(m_Set, m_Set->stageidlist[m_StageIndex]);
}
