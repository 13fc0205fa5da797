/*
 * Lets the player choose boosters for a stage with three icon buttons, and keeps the choice in the
 * stage context instead of this component. Setup empties that choice, fills the icons and
 * preselects boosters in unlimited use. After that, a tap toggles a booster, explains a lock, or
 * opens the purchase dialog if the player has none. Later changes go through Choose, so that the
 * icon's mark and the stage context stay equal. While one of its dialogs is open, the popup is
 * held busy and taps are ignored.
 */
#include "popups/puzzle/StagePlayBoosters.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "design/puzzle/StageDatas.h"
#include "engine/anim/Animator.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "popups/shop/BuyBoosterPopup.h"
#include "puzzle/stage/EndlessItems.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/items/BoosterIcon.h"

COMPONENT(StagePlayBoosters, FIELD(RocketAndBomb), FIELD(Horn), FIELD(Boomerang), FIELD(Row));

namespace {

using BoosterId = Define::Item::BoosterId;
using ItemId = Define::Item::Id;

constexpr int32_t FreeOnTutorialStage = 11; // number of the tutorial stage on which unlimited boosters can be used
constexpr float SecondsBetweenClocks = 0.125f;

constexpr ItemId Endless[] = {
    ItemId::BoosterMissileInfiniteLife_15,    ItemId::BoosterBombInfiniteLife_15,
    ItemId::BoosterRainbowInfiniteLife_15,    ItemId::BoosterPointCrushInfiniteLife_15,
    ItemId::BoosterCrossCrushInfiniteLife_15, ItemId::BoosterSwapInfiniteLife_15,
    ItemId::BoosterBoomerangInfiniteLife_15,  ItemId::BoosterMissilexBombInfiniteLife_15,
};

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }
StageContext::Boosters& Chosen() { return GetStageContext().mUsePuzzlePreBoosters; }

void EndPeriods() {
    bool hasEnded = false;
    // EndBooster stands before the ||, so that it runs for each item even after one has ended. The
    // other order would stop at the first ended period and leave the rest in place.
    for (const ItemId item : Endless) hasEnded = EndlessItems::EndBooster(item) || hasEnded;
    if (hasEnded) Data::UserData::Instance()->SaveItemData();
}

bool IsLocked(BoosterId booster) {
    const StageContext& stage = GetStageContext();
    // In a beginner event stage only a lent boomerang is open; BoosterRainbow, for example, stays
    // locked there even if the boomerang is lent. In other stages the tutorial locks all boosters
    // or none.
    return stage.IsBeginnerEventStage() ? booster != BoosterId::BoosterBoomerang || !StageLaunch::LendsBoomerang()
                                        : TutorialUIManager::LocksBoosters();
}

bool IsEndless(BoosterId booster) {
    return Items().IsInfinityBoosterEnableFromBoosterId(booster) ||
           Items().IsInfinityBoosterState(Items().GetBoosterItemId(booster));
}

} // namespace

StagePlayPopup& StagePlayBoosters::Popup() const {
    // The result is dereferenced at once, so this component must have a StagePlayPopup above it in
    // the scene.
    return *GetSceneObject()->GetComponent<StagePlayPopup>(Search::Above);
}

void StagePlayBoosters::Setup() {
    // Comes before the loop, which asks for unlimited boosters and shouldn't preselect one whose
    // time is over.
    EndPeriods();
    const bool isTutorial = TutorialUIManager::LocksBoosters();
    const Shared<Stage> stage = GetStageContext().mStage;
    // Also drops boosters that have no icon here, which the loop wouldn't touch.
    Chosen() = StageContext::Boosters::Empty();
    for (const auto& [icon, booster] :
         {std::pair{RocketAndBomb, BoosterId::BoosterMissilexBomb}, std::pair{Horn, BoosterId::BoosterRainbow},
          std::pair{Boomerang, BoosterId::BoosterBoomerang}}) {
        icon->SetData(booster, {this, &StagePlayBoosters::OnClickBoosterButton}, false);
        icon->SetLock(IsLocked(booster));
        icon->UpdateDisplay(false);
        // On the tutorial stage with displayid 11, an unlimited booster is selected although its
        // icon is locked, and a tap can't deselect it. On a tutorial stage with displayid 10, the
        // same booster stays unselected.
        const bool mayChoose = !IsLocked(booster) || (isTutorial && stage && stage->displayid == FreeOnTutorialStage);
        Choose(icon, mayChoose && Items().IsInfinityBoosterEnableFromBoosterId(booster));
    }
    // Kept in a member, so that OnEnable can start the same animation again.
    m_HasAppeal = !isTutorial && !GetStageContext().IsBeginnerEventStage();
    PlayBoosterApealAnimation(m_HasAppeal);
}

void StagePlayBoosters::OnEnable() { PlayBoosterApealAnimation(m_HasAppeal); }

void StagePlayBoosters::PlayBoosterApealAnimation(bool play) {
    if (Row) Row->Play(play ? "in" : "disable", 0, 0);
}

void StagePlayBoosters::UpdateDisplayBoosterIcons(bool animates) {
    for (const auto& icon : {RocketAndBomb, Horn, Boomerang}) icon->UpdateDisplay(animates);
}

Task<> StagePlayBoosters::CheckBoosterAnimationWait() {
    co_await Until(
        [this] { return !RocketAndBomb->IsAnimePlaying() && !Horn->IsAnimePlaying() && !Boomerang->IsAnimePlaying(); });
}

void StagePlayBoosters::PlayBoosterIconTimerEffect() {
    // Grows only for icons that start a clock. If the first and third icons have one, they start
    // after 0 and 0.125 seconds, without a gap for the second.
    float delay = 0;
    for (const auto& icon : {RocketAndBomb, Horn, Boomerang})
        if (icon->StartTimerBirthAnimation(delay)) delay += SecondsBetweenClocks;
}

Ref<BoosterIcon> StagePlayBoosters::FindIcon(BoosterId booster) const {
    for (const auto& icon : {RocketAndBomb, Horn, Boomerang})
        if (icon->mBoosterId == booster) return icon;
    return nullptr;
}

bool StagePlayBoosters::HasAllThatIsNeeded() const {
    return !StageLaunch::LendsBoomerang() || Chosen().Contains(BoosterId::BoosterBoomerang);
}

void StagePlayBoosters::Choose(const Ref<BoosterIcon>& icon, bool isChosen) {
    // The icon must have received its booster through SetData in Setup before it can be chosen.
    const BoosterId booster = icon->mBoosterId;
    icon->SetChosen(isChosen);
    if (isChosen) Chosen().Put(booster, static_cast<ItemId>(Items().GetBoosterItemId(booster)));
    else Chosen().Remove(booster);
}

void StagePlayBoosters::OnClickBoosterButton(BoosterId booster, const Ref<BoosterIcon>& icon) {
    if (Popup().IsBusy()) return;
    if (IsLocked(booster)) {
        // In a beginner event stage, a tap on a locked icon has no effect at all.
        if (!GetStageContext().IsBeginnerEventStage()) StartTask(this, TellLocked());
        return;
    }
    const bool isChosen = Chosen().Contains(booster), isLent = GetStageContext().IsBeginnerEventStage();
    // A chosen booster skips this test, so that it can be deselected even when its count is 0. A
    // lent one skips it too, since the player needn't own it.
    if (!isChosen && !isLent && Items().GetBooster(booster) < 1 && !IsEndless(booster)) {
        StartTask(this, Buy(booster));
        return;
    }
    SoundManager::Instance()->Play(isChosen ? AddressableKeyEnum::RC_SE_014 : AddressableKeyEnum::RC_SE_012,
                                   {.Port = Define::Common::Port::SE3});
    Choose(icon, !isChosen);
}

Task<> StagePlayBoosters::TellLocked() {
    // Lives as long as the coroutine, so that the popup stays busy until the message has been
    // answered.
    const StagePlayPopup::Holding holding(Popup(), StagePlayPopup::BoosterDialog);
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "",
                              LocalizeManager::GetWording("COMMON_PUZZLEITEM_UNLOCK_MESSAGE"),
                              PopupManager::CloseType::Hide);
}

Task<> StagePlayBoosters::Buy(BoosterId booster) {
    const StagePlayPopup::Holding holding(Popup(), StagePlayPopup::BoosterDialog);
    // The player may also buy unlimited boosters in the shop behind this dialog. These are selected afterwards.
    auto others = List<Ref<BoosterIcon>>::Empty();
    // Only boosters that aren't unlimited before the purchase are noted. If the horn was unlimited
    // already and the player had deselected it, it stays deselected afterwards.
    for (const auto& icon : {RocketAndBomb, Horn, Boomerang})
        if (!IsEndless(icon->mBoosterId)) others.Add(icon);
    co_await BuyBoosterPopup::Show(booster, PopupManager::CloseType::Hide);
    UpdateDisplayBoosterIcons(false);
    for (const auto& icon : others)
        if (IsEndless(icon->mBoosterId)) Choose(icon, true);
    // If the player closed the dialog without getting the booster, the choice stays as it was.
    if (Items().GetBooster(booster) > 0 || IsEndless(booster)) Give(booster);
}

void StagePlayBoosters::Give(BoosterId booster) {
    const Ref<BoosterIcon> icon = FindIcon(booster);
    // Not every booster has an icon in this row; such a one is neither shown nor selected.
    if (!icon) return;
    icon->UpdateDisplay(true, true);
    Choose(icon, true);
}
