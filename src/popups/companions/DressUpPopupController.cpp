/*
 * Runs the wardrobe, where the cat tries on clothes that are sorted into tabs. It opens either as
 * the full wardrobe or as a reduced first flow for the player's first cat, and InitPopup resets
 * what an earlier visit left. The state guards the buttons: they work only in Idle, and leaving
 * sets Close before anything else can start. Both ways out take off what was only tried on, report
 * the outfit and end in Leave, which saves before it tells the caller and closes.
 */
#include "popups/companions/DressUpPopupController.h"

#include "analytics/IslandLogs.h"
#include "analytics/MenuLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "characters/AvatarController.h"
#include "characters/AvatarPicture.h"
#include "core/define/IslandTutorialData.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "design/DesignTables.h"
#include "engine/anim/Animator.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "popups/companions/DressUpItemListVerticalViewController.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Option.h"
#include "social/FriendManager.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/header/HeaderCounter.h"

#include <algorithm>

DESCRIBE(DressUpPopupController::TabButton, FIELD(Of), FIELD(Button), FIELD(Select), FIELD(Notice));
COMPONENT(DressUpPopupController, BASE(PopupBase), FIELD(Picture), FIELD(WallPaperRoot), FIELD(Tabs), FIELD(TitleText),
          FIELD(SetText), FIELD(SetObject), FIELD(SetCursorLeft), FIELD(SetCursorRight), FIELD(BtnClose),
          FIELD(NormalHeader), FIELD(Filters), FIELD(BlockBookmarkEmpty), FIELD(FirstViewObjectList),
          FIELD(CloseLimitedFirst), FIELD(Lists), FIELD(OwneFilterMark), FIELD(BookMarkFilterMark),
          FIELD(BlockTextMess), FIELD(Materials), OPERATION(OnClickedTab), OPERATION(OnClickedDecideButton),
          OPERATION(OnClickedCloseButton), OPERATION(OnClickedRandomButton), OPERATION(OnClickDressSetChange),
          OPERATION(OnClickChangeScrollViewType), OPERATION(OnClickFilterOwne), OPERATION(OnClickFilterBookMark));

using namespace Extensions;
using Define::IslandTutorialData::Id;

namespace {

Data::User::DressUp& Save() { return *Data::UserData::Instance()->mDressUp; }

// The tabs that stay visible in the first flow. The tab it opens with, FACE, has to be among them.
constexpr ClothesKind::Types FirstTabs[] = {ClothesKind::Types::FACE, ClothesKind::Types::BODY,
                                            ClothesKind::Types::FUR};

} // namespace

// Returns at once; the caller learns of the end through the event, which is appended to OnClose.
void DressUpPopupController::Show(const Event& closed, bool isFirstFlow) {
    const auto fill = [=](const Ref<DressUpPopupController>& popup) { popup->InitPopup(closed, {}, isFirstFlow); };
    PopupManager::Instance()->Show<DressUpPopupController>(AddressableKeyEnum::DressUpPopup,
                                                           PopupManager::CloseType::Hide, {Process, fill});
}

Task<bool> DressUpPopupController::Show(PopupManager::CloseType closeType, Callback<> leaving, bool isFirstFlow) {
    const auto fill = [=](const Ref<DressUpPopupController>& popup) { popup->InitPopup({}, leaving, isFirstFlow); };
    const Ref<DressUpPopupController> closed =
        co_await PopupManager::Instance()->ShowAndWait<DressUpPopupController>("DressUpPopup", closeType, fill);
    // Leave normally calls this. When no popup comes back, the caller is told here, so that it
    // doesn't wait in vain.
    if (!closed) leaving();
    co_return closed && closed->m_WantsToPlay;
}

void DressUpPopupController::InitPopup(const Event& cbClose, const Callback<>& cbCloseToCaller, bool isFirstFlow) {
    // MayAct refuses the buttons for deciding and closing as long as the state isn't Idle.
    m_State = State::Init;
    m_IsFirstFlow = isFirstFlow;
    m_IsOnlyOwned = m_IsOnlyMarked = m_IsRandomSelect = m_IsBuying = m_WantsToPlay = false;
    m_Leaving = cbCloseToCaller;
    if (cbClose) OnClose.Append(cbClose);
    // Has to come before the lists are set up below, so that they can count the free pieces as
    // owned.
    if (const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData)
        table->AddFreeMyMewkinClothes();
    ShowParts();
    ShowOutfitNumber();
    ShowOutfit(State::Idle);

    const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
    // The first flow can't start with HEAD, since ShowParts hides that tab.
    Tab tab = isFirstFlow ? Tab::FACE : Tab::HEAD;
    // In this phase of the tutorial, the wardrobe opens at the tab of a piece that is still marked
    // as new, provided its type is a known kind. The tutorial moves on only when the popup has
    // opened.
    if (tutorials->IsDoingTutorial(Id::DressUp, 1)) {
        OnOpend.Append(this, [tutorials] { tutorials->GoNextPhase(); });
        const auto news = Save().SearchNoticeItemData();
        if (news && ClothesKind::Find(static_cast<Tab>(news->ClothesType))) tab = static_cast<Tab>(news->ClothesType);
    }
    // The saved number may not fit the lists: with two of them, 5 becomes 1 and -1 becomes 0.
    // There must be at least one list, since std::clamp needs an upper bound that isn't below the
    // lower one.
    m_View = std::clamp(Data::UserData::Instance()->mOption->DressUpPopupViewType, 0, Lists.Count() - 1);
    // ChangeTab takes off tried clothes before it sets the new tab, and must not find the tab of
    // an earlier visit then.
    m_Tab = Tab::NONE;
    ChangeTab(tab);
    InitMenuScroll(false);
    UpdateMenuButton();
}

// Switches between two sets of parts. The first flow has no close button, header, outfit choice or
// filters, so the player can only finish by deciding.
void DressUpPopupController::ShowParts() {
    for (const Ref<SceneObject>& part : FirstViewObjectList) SafeSetActive(part, m_IsFirstFlow);
    for (const Ref<SceneObject>& part : {BtnClose, NormalHeader, SetObject, Filters})
        SafeSetActive(part, !m_IsFirstFlow);
    for (const TabButton& tab : Tabs) {
        const bool isThere = !m_IsFirstFlow || std::ranges::find(FirstTabs, tab.Of) != std::end(FirstTabs);
        tab.Button->GetSceneObject()->SetActive(isThere);
    }
}

void DressUpPopupController::ShowOutfitNumber() {
    // Counted from 0 in the save and from 1 on the label: outfit 0 reads as 1 and has no left
    // arrow, and the last one has no right arrow.
    const int32_t outfit = Save().DressUpSetIndex;
    SetText->SetText(Format(LocalizeManager::GetWording("DRESSUP_STATE_SET"), outfit + 1));
    SafeSetActive(SetCursorLeft, outfit > 0);
    SafeSetActive(SetCursorRight, outfit < Data::User::DressUp::MAX_DRESSUP_SET - 1);
}

// Asked before deciding or closing. It refuses while another step is under way: loading, leaving,
// buying or a tutorial.
bool DressUpPopupController::MayAct() const {
    return m_State == State::Idle && !m_IsBuying && !TutorialUIManager::Instance()->IsRequestProcessing;
}

void DressUpPopupController::OnClickedTab(int32_t type) {
    const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
    // Tabs are less strict than MayAct: in the wardrobe's own tutorial they work up to phase 1 and
    // are locked afterwards. A click on the current tab does nothing, so tried clothes stay on.
    const bool isLed = tutorials->IsRequestProcessing && tutorials->RequestFunction == Id::DressUp;
    if (m_State == State::Close || (isLed && tutorials->IndexPhase > 1) || static_cast<Tab>(type) == m_Tab) return;
    ChangeTab(static_cast<Tab>(type));
    InitMenuScroll(false);
}

// Changes only the title, the marks on the tabs and the wallpaper area. The callers run
// InitMenuScroll afterwards to bring the list in line with m_Tab.
void DressUpPopupController::ChangeTab(Tab tab) {
    // The keys don't always match the names of the tabs: BODY takes its title from
    // DRESSUP_STATE_WEAR. A tab without a row here would leave the old title standing.
    static constexpr struct {
        Tab Of;
        const char* Title;
    } titles[] = {{Tab::HEAD, "HEAD"}, {Tab::FACE, "FACE"},           {Tab::BODY, "WEAR"},
                  {Tab::BACK, "BACK"}, {Tab::RIGHTHAND, "RIGHTHAND"}, {Tab::LEFTHAND, "LEFTHAND"},
                  {Tab::FUR, "FUR"},   {Tab::EFFECT, "EFFECT"},       {Tab::WALLPAPER, "WALLPAPER"}};
    MyMewkinRevertClothes();
    m_Tab = tab;
    for (const auto& row : titles)
        if (row.Of == tab) TitleText->SetText(LocalizeManager::GetWording(Text("DRESSUP_STATE_") + row.Title));
    for (const TabButton& button : Tabs) SafeSetActive(button.Select, button.Of == tab);
    SafeSetActive(WallPaperRoot->Parent(), tab == Tab::WALLPAPER);
}

// The first flow hides the close button, so the back key decides there instead of leaving without
// a choice.
void DressUpPopupController::PushBackKey() { m_IsFirstFlow ? OnClickedDecideButton() : OnClickedCloseButton(); }

void DressUpPopupController::OnClickedDecideButton() {
    if (MayAct()) StartTask(this, Decide());
}

Task<> DressUpPopupController::Decide() {
    // Set before the first wait, so that another click during the cheering can't start a second
    // farewell.
    m_State = State::Close;
    try {
        co_await Cheer();
    } catch (...) { // closes all the same, since the game may wait for the player's first cat
        Log::Error("The wardrobe: " + DescribeError(std::current_exception()));
    }
    Leave();
}

// Takes off what the player has only tried on, reports the outfit, and lets the cat cheer.
Task<> DressUpPopupController::Cheer() {
    // In seconds of real time, so that an animation that never ends can't keep the wardrobe open.
    constexpr float LongestJoy = 3;
    using Define::ActionLog::STEP;
    for (const Ref<SceneObject>& part : FirstViewObjectList) SafeSetActive(part, false);
    MyMewkinRevertClothes();
    TellOutfit();
    if (m_IsFirstFlow)
        ActionLog::Send_step({.step = m_IsRandomSelect ? STEP::ISLAND_AVATAR_RANDOM : STEP::ISLAND_AVATAR_DECIDE,
                              .place = Define::ActionLog::TutorialPlace::Island});
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_046, {.Port = Define::Common::Port::SE3});
    if (const Ref<AvatarController> cat = Picture->Avatar(); cat && cat->mAnimator) {
        Picture->FaceViewer();
        cat->PlayEventAnimation("island_tourist_gutspose", "island_tourist_gutspose");
        // Gives the animator a frame to take up the new animation; HasEnded might otherwise still
        // answer for the previous one.
        co_await Frame();
        const double latest = Time::RealSeconds() + LongestJoy;
        // The cat is checked first, since it may be destroyed during the wait.
        co_await Until([=] { return !cat || cat->mAnimator->HasEnded() || Time::RealSeconds() > latest; });
    }
}

void DressUpPopupController::OnClickedCloseButton() {
    if (!MayAct()) return;
    // Unlike deciding, closing clears all marks for new pieces, and the cat doesn't cheer.
    Save().ChangeNoticeAll();
    MyMewkinRevertClothes();
    TellOutfit();
    Data::UserData::Instance()->mItem->UpdateListRequiredMaterialYet();
    m_State = State::Close;
    Leave();
}

void DressUpPopupController::Leave() {
    Data::UserData::Instance()->SaveItemData(); // including free items
    Data::UserData::Instance()->SaveDressUpData();
    // Emptied before the call, so that the caller is told only once even if the callback leads
    // back here.
    std::exchange(m_Leaving, {})();
    Close();
}

// Sends the outfit to friends and to the log. The set is counted from 1 as on the label, so index
// 0 is sent as 1.
void DressUpPopupController::TellOutfit() const {
    const Data::User::DressUp& worn = Save();
    FriendManager::SendPutMeMewkin();
    ActionLog::Send_skin_wear({.id_body = worn.WearItemId,
                               .id_head = worn.HelmItemId,
                               .id_rhand = worn.RightHandItemId,
                               .id_lhand = worn.LeftHandItemId,
                               .id_effect = worn.EffectItemId,
                               .id_fur = worn.MaterialItemId,
                               .id_face = worn.FaceItemId,
                               .id_back = worn.BackItemId,
                               .id_motion = -1,
                               .id_wallpaper = worn.WallPaperItemId,
                               .my_mewkin_id = 0,
                               .set_id = worn.DressUpSetIndex + 1});
}

// If the popup is disabled during a purchase, a flag that stayed set would make MayAct refuse from
// then on.
void DressUpPopupController::OnDisable() { m_IsBuying = false; }
