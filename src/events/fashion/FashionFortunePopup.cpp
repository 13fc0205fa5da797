/*
 * Shows the boxes on their shelves, the clothes that can be won and the cat, and lets the player
 * open, peek and change clothes. FashionChests holds the rules and the saved state; m_Shown holds
 * copies for the display, which must be updated after each change. Taps start tasks through Do,
 * while Due picks the next automatic step: the lesson, the honor prize, a stage, new keys or a
 * magnifying glass. The steps change the state first and play their animation afterwards, so an
 * interrupted animation costs the player nothing. After the end of the event, closing the screen
 * first offers to spend the remaining points.
 */
#include "events/fashion/FashionFortunePopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "characters/AvatarPicture.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Item.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/fashion/FashionChests.h"
#include "events/fashion/FashionFortuneRedrawPopup.h"
#include "events/fashion/FashionFortuneUseLoupePopup.h"
#include "events/fashion/FashionFortuneVerticalViewController.h"
#include "guide/tutorials/TutorialTarget.h"
#include "home/HomeGame.h"
#include "home/puzzle/HomeStages.h"
#include "popups/items/ItemShortPopup.h"
#include "popups/items/RewardUnit.h"
#include "save/UserData.h"
#include "save/events/EventFashionFortuneSave.h"
#include "ui/buttons/DoubleTap.h"
#include "ui/buttons/PreviewButton.h"
#include "ui/dialogs/CommonPopup.h"

DESCRIBE(FashionFortunePopup::DressRewardObject, FIELD(RewardItemObject), FIELD(RewardGradeImage), FIELD(CheckedObject),
         FIELD(Glow), FIELD(RewardItemImage), FIELD(Grade), FIELD(RewardButton));
COMPONENT(FashionFortunePopup, BASE(HomeStageScreen), FIELD(BackButtonObject), FIELD(AllCompleteEffectObject),
          FIELD(FortunePointObject), FIELD(LoupeModeObject), FIELD(HonorItemCheckObject), FIELD(RenderImage),
          FIELD(Mirror), FIELD(HonorItem), FIELD(FortunePointCountText), FIELD(OpenedText), FIELD(LoupeCostText),
          FIELD(PeekShade), FIELD(Darkness), FIELD(RewardObjects), FIELD(VerticalViewController),
          OPERATION(OnClickUseLoupe));

namespace Sound = AddressableKeyEnum;

namespace {

constexpr float Scrolling = 1, BoxOpens = 1.3f;

void PlaySound(int32_t sound) { SoundManager::Instance()->Play(sound, {.Priority = 127}); }
Text Words(const char* key) { return LocalizeManager::GetWording(key); }

} // namespace

// --- Display

void FashionFortunePopup::Fill() {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    m_Design = schedules->mCurrentSchedule_FashionFortuneData;
    m_Reached = schedules->mCurrentSave_FashionFortune();
    // Arranges the boxes and draws the clothes if the event is new, so it must come before
    // everything below that reads them.
    m_Chests = New<FashionChests>(m_Design, m_Reached);
    NoteForLogs();
    // Fill starts the screen from a neutral state, without a selected box or a wish to play a
    // stage.
    m_IsPeeking = m_WantsStage = false;
    m_Selected = -1;
    for (const Ref<CanvasGroup>& shade : {PeekShade, Darkness}) {
        shade->SetAlpha(0);
        shade->GetSceneObject()->SetActive(false);
    }
    AllCompleteEffectObject->SetActive(false);
    BackButtonObject->SetActive(true);
    const auto loupe = FashionFortuneUseLoupePopup::Loupe();
    LoupeCostText->SetText(loupe ? ToText(loupe->cost) : "");
    HonorItem->Show(EventItems::Look({m_Design->BaseData->HonorItemId, 1}));
    ResetChest();
    ShowPoints();
    InitDressIcon();
    LetCat(m_Design->BaseData->AvatarWaitAnimationName);
    // Depends on InitDressIcon, which sets the check marks that this looks at.
    ShowNextInMirror();
}

void FashionFortunePopup::ResetChest() {
    const List<int32_t> colors = m_Chests->ColorsOfGrades(), dressed = m_Chests->Dresses.Grades();
    // Indexed by the box's index in the design, not by its place, so that the other methods can
    // find a box directly.
    m_Shown = List<Shared<Chest>>::OfSize(m_Chests->Count());
    VerticalViewController->ClearData();
    for (int32_t place = 0; place < m_Chests->Count(); place += FashionChests::InRow) {
        const auto shelf = New<FashionFortuneVerticalViewDatas>();
        // The limit matters only for a last shelf with fewer than three boxes.
        for (int32_t i = place; i < std::min(place + FashionChests::InRow, m_Chests->Count()); ++i) {
            const int32_t index = m_Chests->At(i), grade = m_Chests->Row(index).Grade;
            const EventItems::Prize prize = m_Chests->PrizeOf(index);
            const auto chest = New<Chest>();
            *chest = {.Index = index,
                      .ChestColorType = colors[grade - 1],
                      .IsOpened = m_Chests->IsOpened(index),
                      .IsUnlocked = m_Chests->IsUnlocked(index),
                      .IsLoupeIdle = m_Chests->IsPeeked(index),
                      .Cost = m_Chests->Row(index).Cost,
                      .ItemId = prize.Id,
                      .ItemNum = prize.Num,
                      .IsRewardGrade = dressed.Contains(grade),
                      .OnClickCallback = [this](const Chest& tapped) { OnClickChestBox(tapped); }};
            // The boxes are sorted by grade, with three for each, so the whole shelf has the grade
            // of any of them.
            shelf->Grade = grade;
            shelf->ItemDatas.Add(chest);
            m_Shown[index] = chest;
        }
        VerticalViewController->AddData(shelf);
    }
    // Sets how each box can be selected, which UpdateView needs to draw them.
    ShowWhatCanBeHad();
    VerticalViewController->UpdateView();
    VerticalViewController->SetScrollPosition(GetGradeScrollPosition(m_Chests->OpenGrade()), 0);
}

// The highest grade is at the top.
int32_t FashionFortunePopup::GetGradeScrollPosition(int32_t grade) const {
    // With 30 boxes there are 10 shelves: grade 10 is at position 0 and grade 1 at position 9.
    // OpenGrade can exceed the highest grade, which would give a negative position, hence the
    // lower limit.
    return std::max(m_Chests->Count() / FashionChests::InRow - grade, 0);
}

void FashionFortunePopup::ShowWhatCanBeHad() {
    for (const Shared<Chest>& chest : m_Shown) {
        const bool hasSecret = !chest->IsLoupeIdle && !m_Chests->IsOpened(chest->Index);
        // While peeking, points don't matter, only whether the content is still unknown. Otherwise
        // the price decides, also for locked boxes; OnClickChestBox checks the lock.
        if (m_IsPeeking) chest->SelectableType = hasSecret ? Chest::Secret : Chest::NoSecret;
        else chest->SelectableType = m_Chests->CanPay(chest->Index) ? Chest::Payable : Chest::TooDear;
    }
    // The button for buying a magnifying glass needs a box to use it on. It is hidden during
    // peeking, and after the end if no further box can be opened.
    LoupeModeObject->SetActive(m_Chests->HasSecrets() && !m_IsPeeking && m_Chests->CanOpenMore());
}

void FashionFortunePopup::ShowPoints() {
    // Taking the honor prize removes the remaining points, so the empty counter disappears with
    // it.
    FortunePointObject->SetActive(!m_Reached->GotHonorItem || m_Chests->Points() > 0);
    FortunePointCountText->SetText(ToText(m_Chests->Points()));
    OpenedText->SetText(Format("{0}/{1}", m_Chests->OpenedCount(), m_Chests->Count()));
    HonorItemCheckObject->SetActive(m_Reached->GotHonorItem);
}

void FashionFortunePopup::InitDressIcon() {
    const List<int32_t> grades = m_Chests->Dresses.Grades();
    // Slot i belongs to the grade at index i of the sorted list. Slots without a grade are hidden.
    for (int32_t i = 0; i < RewardObjects.Count(); ++i) {
        const DressRewardObject& slot = RewardObjects[i];
        slot.RewardItemObject->SetActive(i < grades.Count());
        if (i >= grades.Count()) continue;
        const EventItems::Prize prize = m_Chests->Dresses.PrizeOf(grades[i]);
        const bool isTaken = m_Chests->IsOpened(m_Design->DressRewardIndex[grades[i]]);
        slot.RewardItemImage->Show({.ItemId = prize.Id, .Num = prize.Num});
        slot.Grade->SetText(ToText(grades[i]));
        slot.RewardGradeImage->SetActive(!isTaken);
        slot.CheckedObject->SetActive(isTaken);
        // Offers a change only while the box is closed, while it can still be opened, and while
        // there are enough other clothes.
        slot.RewardButton->GetSceneObject()->SetActive(!isTaken && m_Chests->CanOpenMore() &&
                                                       m_Chests->Dresses.IsChangeable(grades[i]));
        slot.RewardButton->OnClick.Set(this, [this, i] { OnClickRedrawDress(i); });
        if (const auto preview = slot.RewardItemObject->GetComponent<PreviewButton>()) {
            // A grade whose clothes ran out contains another item, which the cat can't try on, so
            // its preview is empty.
            preview->SetItems(ItemHelper::IsDressUpItem(prize.Id) ? List<int32_t>{prize.Id} : List<int32_t>::Empty());
            preview->AddOnClickAction({this, [this, i] { OnClickRewardForcus(i); }});
        }
    }
}

void FashionFortunePopup::ShowInMirror(int32_t slot) {
    const List<int32_t> grades = m_Chests->Dresses.Grades();
    if (slot < 0 || slot >= grades.Count()) return;
    for (int32_t i = 0; i < RewardObjects.Count(); ++i) RewardObjects[i].Glow->SetActive(i == slot);
    AvatarPicture::ShowWearing(Mirror, m_Chests->Dresses.PrizeOf(grades[slot]).Id,
                               m_Design->BaseData->AvatarWaitAnimationName);
}

// Shows the first clothes that are still available.
void FashionFortunePopup::ShowNextInMirror() {
    // Stops at the last slot even if that is taken too. With three slots of which the first two
    // are checked, it shows the third.
    int32_t next = 0;
    while (next + 1 < RewardObjects.Count() && RewardObjects[next].CheckedObject->IsActive()) ++next;
    ShowInMirror(next);
}

void FashionFortunePopup::LetCat(const Text& act, int32_t wearing) {
    AvatarPicture::ShowWearing(RenderImage, wearing, act);
}

// Once the honor prize is taken, all boxes are open and buttons from stages have no use.
bool FashionFortunePopup::MayPlay() const { return HomeStageScreen::MayPlay() && !m_Reached->GotHonorItem; }

// --- Automatic steps

Task<> FashionFortunePopup::Due() {
    // The checks are in order of priority, and the first that applies returns its task. The lesson
    // comes first, before prizes or keys change the screen. The hand's target must be set before
    // the lesson begins.
    if (!IsOver() && !Knows(LessonId::FashionFortune)) {
        PointAtLowestShelf();
        return Teach(LessonId::FashionFortune);
    }
    if (m_Chests->IsHonorDue()) return TakeHonor();
    // The exchange comes first in the condition so that the wish is cleared in any case. Otherwise
    // a wish that can't be met now could open the stage's dialog at a later, unexpected moment.
    if (std::exchange(m_WantsStage, false) && MayPlay() && HomeGame::IsExist()) {
        HomeGame::Instance()->Stages->OpenPlayPopup(); // the dialog returns to this screen
        return {};
    }
    // Keys come before magnifying glasses, so that the player sees the newly opened grade before
    // choosing a box to peek into.
    if (m_Chests->HasNewKeys()) return Unlock();
    if (m_Chests->Loupes() > 0) {
        // Magnifying glasses are used one at a time, and each must be spent on a closed box with
        // unknown content. If there is none, they are removed, so that this step doesn't come up
        // again.
        if (m_Chests->HasSecrets()) return Peek();
        m_Chests->DropLoupes();
    }
    // Runs once after the end: the flag is saved, and the buttons for buying and changing are
    // shown or hidden by the rules that now apply.
    if (IsOver() && !m_Reached->IsEventEnd) {
        m_Reached->IsEventEnd = true;
        Data::UserData::Instance()->SaveEventData();
        ShowWhatCanBeHad();
        InitDressIcon();
    }
    return HomeStageScreen::Due();
}

// At the end of the lesson, the hand points to the lowest shelf, where the player starts.
void FashionFortunePopup::PointAtLowestShelf() const {
    const List<Ref<SceneObject>> shelves = VerticalViewController->Cells();
    const auto target = VerticalViewController->GetComponent<TutorialTarget>();
    if (target && !shelves.IsEmpty()) target->PositionTarget = target->SizeTarget = shelves.Last();
}

Task<> FashionFortunePopup::Unlock() {
    constexpr float Arriving = 1.2f, Opening = 0.9f;
    // Saves the keys as counted before the animation, so OpenGrade below already returns the new
    // grade.
    m_Chests->UseKeys();
    VerticalViewController->SetScrollPosition(GetGradeScrollPosition(m_Chests->OpenGrade()), Scrolling);
    co_await Seconds(Arriving);
    // The copy still has the old state and the rules the new one, so the difference marks the
    // boxes that opened just now. With two new keys, these are the boxes of two shelves.
    for (const Shared<Chest>& chest : m_Shown)
        chest->UnlockedTrigger = !chest->IsUnlocked && m_Chests->IsUnlocked(chest->Index);
    PlaySound(Sound::RC_SE_165);
    co_await Seconds(Opening);
    LetCat(m_Design->BaseData->AvatarWaitAnimationName); // ends the dance about the key
}

// Lets the player choose a box, and shows its content.
Task<> FashionFortunePopup::Peek() {
    constexpr float In = 0.5f, Out = 0.3f, Looking = 0.8f, Quiet = 50, Loud = 90, MusicFade = 1;
    // From here on, OnClickChestBox treats taps as choices for the magnifying glass. It reports
    // the confirmed box through m_Peeked, in which -1 means none yet.
    m_IsPeeking = true;
    m_Peeked = -1;
    Select(-1);
    ShowWhatCanBeHad();
    // Hidden because the magnifying glass has to be used before the player can go on.
    BackButtonObject->SetActive(false);
    PeekShade->GetSceneObject()->SetActive(true);
    TweenAlpha(PeekShade, 1, In);
    LetCat("island_tourist_lookat");
    SoundManager::Instance()->SetBGMVolume(Quiet, MusicFade);
    co_await Until([this] { return m_Peeked >= 0; });
    // The magnifying glass is spent and the box recorded before the animation starts.
    m_Chests->Peek(m_Peeked);
    Select(-1);
    m_Shown[m_Peeked]->LoupeUse = true;
    PlaySound(Sound::RC_SE_136);
    co_await Seconds(Looking);
    // Must be reset before the boxes are shown again, so that they are marked by price and not by
    // secret.
    m_IsPeeking = false;
    ShowWhatCanBeHad();
    BackButtonObject->SetActive(true);
    TweenAlpha(PeekShade, 0, Out);
    LetCat(m_Design->BaseData->AvatarWaitAnimationName);
    SoundManager::Instance()->SetBGMVolume(Loud, MusicFade);
    co_await Seconds(Out);
    // Switched off only after it has faded out.
    PeekShade->GetSceneObject()->SetActive(false);
}

Task<> FashionFortunePopup::TakeHonor() {
    constexpr float Joy = 3;
    // Granted first, so the points are already gone when ShowPoints runs after the dance.
    const List<WinEntry> honor = m_Chests->TakeHonor();
    AllCompleteEffectObject->SetActive(true);
    PlaySound(Sound::RC_SE_201);
    LetCat("dance");
    co_await Seconds(Joy);
    AllCompleteEffectObject->SetActive(false);
    ShowPoints();
    co_await EventItems::Show(honor, Words("SEASONPASS_REWARD_GET_TITLE"));
    LetCat(m_Design->BaseData->AvatarWaitAnimationName);
}

// --- The player's actions

void FashionFortunePopup::OnClickChestBox(const Chest& chest) {
    const int32_t index = chest.Index;
    if (m_IsPeeking) {
        // As soon as a box is confirmed, further taps are ignored, since Peek still reads m_Peeked
        // during its animation.
        if (m_Peeked >= 0 || chest.SelectableType != Chest::Secret) return;
        // The first tap selects the box and the second confirms it, so a single slip doesn't spend
        // the magnifying glass.
        if (m_Selected == index) m_Peeked = index;
        else Select(index);
        return;
    }
    if (IsBusy()) return;
    // Opening a box also takes two taps, but a locked box explains itself at the first one.
    if (!m_Chests->IsUnlocked(index)) return Do(TellLocked());
    if (m_Chests->IsOpened(index)) return;
    if (m_Selected != index) return Select(index);
    Do(m_Chests->CanPay(index) ? Open(index) : TellShortage());
}

void FashionFortunePopup::Select(int32_t chest) {
    // At most one box is selected. The old one is released first, and -1 leaves none selected.
    if (m_Selected >= 0) m_Shown[m_Selected]->IsSelect = false;
    m_Selected = chest;
    if (chest < 0) return;
    m_Shown[chest]->IsSelect = true;
    DoubleTap::HasNewMeaning(); // the next tap opens the box
    PlaySound(Sound::RC_SE_011);
}

Task<> FashionFortunePopup::Open(int32_t chest) {
    using Item = Define::Item::Id;
    // Read from the display's copy, which Redraw therefore has to keep up to date.
    const int32_t item = m_Shown[chest]->ItemId;
    const bool isDress = m_Chests->Row(chest).Type == 1;
    const bool isKey = item == static_cast<int32_t>(Item::FashionFortuneKey);
    const bool isLoupe = item == static_cast<int32_t>(Item::FashionFortuneLoupe);
    Select(-1);
    // Pays for the box and grants its content; everything after this is only display.
    const List<WinEntry> won = m_Chests->Open(chest);
    m_Shown[chest]->OpenTrigger = true;
    PlaySound(Sound::RC_SE_023);
    ShowPoints();
    ShowWhatCanBeHad();
    // After the end, this payment may have used the points that another box would need, and then
    // changing clothes is no longer offered.
    if (IsOver()) InitDressIcon();
    co_await Seconds(BoxOpens);
    // For other items, the opening of the box is the whole presentation.
    if (!isDress && !isKey && !isLoupe) co_return;
    PlaySound(Sound::RC_SE_025);
    if (isDress) {
        // Sets the check mark of this grade, by which Present later finds the next clothes for the
        // mirror.
        InitDressIcon();
        co_return co_await Present(won);
    }
    co_await EventItems::Show(won,
                              Words(isKey ? "FASHIONFORTUNE_KEY_GET_MESSAGE" : "FASHIONFORTUNE_GLASS_GET_MESSAGE"));
    // The cat keeps dancing until the next step, Unlock or Peek, which Due starts for the new
    // item.
    LetCat("dance");
}

// Presents clothes: the attic goes dark, a lamp comes on, and the cat turns around in it with the new clothes.
Task<> FashionFortunePopup::Present(List<WinEntry> dress) {
    constexpr float Dark = 0.4f, Turning = 2.2f;
    // 0 stands for no clothes, in case nothing was granted.
    const int32_t item = dress.IsEmpty() ? 0 : dress.First().ItemId;
    Darkness->GetSceneObject()->SetActive(true);
    TweenAlpha(Darkness, 1, Dark);
    co_await Seconds(Dark);
    LetCat("dance", item);
    co_await Seconds(Turning);
    const bool isNew = ItemHelper::IsDressUpItem(item); // players who have all clothes get jewels instead
    co_await EventItems::Show(dress,
                              Words(isNew ? "FASHIONFORTUNE_MAIN_REWARD_GET_MESSAGE" : "SEASONPASS_REWARD_GET_TITLE"));
    // Done while the attic is still dark, so the change in the mirror isn't seen.
    ShowNextInMirror();
    TweenAlpha(Darkness, 0, Dark);
    co_await Seconds(Dark);
    Darkness->GetSceneObject()->SetActive(false);
    LetCat(m_Design->BaseData->AvatarWaitAnimationName);
}

Task<> FashionFortunePopup::TellLocked() {
    co_await CommonPopup::Ask("FashionFortuneLockedPopup", CommonPopup::ButtonType::Ok,
                              Words("FASHIONFORTUNE_LOCKED_TITLE"));
}

Task<> FashionFortunePopup::TellShortage() {
    if (!IsOver()) {
        // Only remembers the player's wish to play. Due opens the stage's dialog when this task is
        // over.
        m_WantsStage = co_await ItemShortPopup::Show("FashionFortuneNoitemsPopup");
        co_return;
    }
    // After the end, the player can't earn more points, so there is only a message and no way to a
    // stage.
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "",
                              Words("FASHIONFORTUNE_TOKEN_NOT_ENOUGH"));
}

// The magnifying glass is used at once, by Due.
Task<> FashionFortunePopup::BuyLoupe() {
    // The purchase dialog doesn't open if there is no box left to peek into, as the magnifying
    // glass would be removed unused.
    if (m_Chests->HasSecrets() &&
        co_await FashionFortuneUseLoupePopup::Show(m_Chests, m_Reached->GetActionLogEventID()))
        LetCat("dance");
}

void FashionFortunePopup::OnClickRedrawDress(int32_t slot) {
    const List<int32_t> grades = m_Chests->Dresses.Grades();
    if (slot >= 0 && slot < grades.Count()) Do(Redraw(grades[slot]));
}

Task<> FashionFortunePopup::Redraw(int32_t grade) {
    const bool isChanged = co_await FashionFortuneRedrawPopup::Show(m_Chests, grade);
    // The slots are refreshed also if the player kept the clothes.
    InitDressIcon();
    if (!isChanged) co_return;
    // The box has its own copy of the item from ResetChest. Without this update it would still
    // show the old clothes when it is opened.
    const Shared<Chest>& chest = m_Shown[m_Design->DressRewardIndex[grade]];
    chest->ItemId = m_Chests->Dresses.PrizeOf(grade).Id;
    chest->ItemNum = 1;
    ShowInMirror(m_Chests->Dresses.Grades().IndexOf(grade));
}

void FashionFortunePopup::OnClickRewardForcus(int32_t slot) {
    const List<int32_t> grades = m_Chests->Dresses.Grades();
    if (slot < 0 || slot >= grades.Count()) return;
    ShowInMirror(slot);
    // Also scrolls to the shelf with the box that contains these clothes.
    VerticalViewController->SetScrollPosition(GetGradeScrollPosition(grades[slot]), Scrolling);
}

// --- The end of the event

void FashionFortunePopup::Close() {
    // The offer replaces closing, so the screen stays open and the player sees the boxes being
    // opened. There are no boxes to ask about before Fill has run.
    if (m_Chests && !IsBusy() && IsOver() && m_Chests->CanOpenRest()) return Do(OfferRest());
    HomeStageScreen::Close();
}

Task<> FashionFortunePopup::OfferRest() {
    if (!co_await CommonPopup::Ask("FashionFortuneFinalOpenPopup", CommonPopup::ButtonType::OkAndCancel,
                                   Words("FASHIONFORTUNE_FINAL_TITLE")))
        co_return;
    const List<WinEntry> won = m_Chests->OpenRest();
    // Any number of boxes may have changed, so the shelves are built anew instead of triggering
    // each box.
    ResetChest();
    LoupeModeObject->SetActive(false);
    ShowPoints();
    InitDressIcon();
    co_await EventItems::Show(won, Words("COMMON_GET_PRESENT_TITLE"));
}
