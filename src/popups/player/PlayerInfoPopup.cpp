/*
 * Shows a player's profile with the buttons for friendship, presents and visits. ShowFriend gets
 * the profile and chooses between this dialog and a plain one; Show opens it and returns whether
 * the player wants to visit, which is left to the caller. InitPopup fills all parts from m_Info,
 * and ShowButtons runs again after each request or present, because those change what is possible.
 * While such a request runs, m_IsBusy blocks Close() and the buttons.
 */
#include "popups/player/PlayerInfoPopup.h"

#include "analytics/FriendLogs.h"
#include "analytics/MenuLogs.h"
#include "assets/LocalizeManager.h"
#include "characters/AvatarController.h"
#include "characters/AvatarPicture.h"
#include "core/RaisedFlag.h"
#include "core/define/Common.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "design/DesignTables.h"
#include "design/events/UserActivityManifest.h"
#include "design/items/ItemHelper.h"
#include "design/stories/MasterQuestMemoryStoryData.h"
#include "engine/describe/Json.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/Random.h"
#include "popups/player/UnitMedalHorizontalViewController.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "social/FriendPresents.h"
#include "social/FriendRequests.h"
#include "social/PlayerProfiles.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/AppUpdatePopup.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(PlayerInfoPopup, BASE(PopupBase), FIELD(Picture), FIELD(WallPaperRoot), FIELD(PlayerName), FIELD(Activity),
          FIELD(ActivityText), FIELD(RirePower), FIELD(StageNum), FIELD(MasterQuestNum), FIELD(ClothesNum),
          FIELD(BuildingNum), FIELD(MedalBlock), FIELD(Medals), FIELD(CrystalObjects), FIELD(EquipmentIcons),
          FIELD(WaitMotions), FIELD(FriendRequest), FIELD(SendPresentButton), FIELD(RequestText), FIELD(VisitButton),
          FIELD(Gift), FIELD(GiftIcon), FIELD(GiftNum), OPERATION(OnClickFriend), OPERATION(OnClickPresent),
          OPERATION(OnClick_VisitConfirm));

using namespace Extensions;

Task<bool> PlayerInfoPopup::Show(Shared<PlayerInfoData> info) {
    // The popup's handler writes the answer and this coroutine reads it after the popup has
    // closed, so both share ownership.
    const auto goes = std::make_shared<bool>(false);
    const auto fill = [info, goes](const Ref<PlayerInfoPopup>& popup) {
        popup->m_WantsToVisit.Set(Process, [goes] { *goes = true; });
        popup->InitPopup(info);
    };
    co_await PopupManager::Instance()->ShowAndWait<PlayerInfoPopup>(PopupManager::CloseType::Back, fill);
    co_return *goes;
}

// Shows a dialog without details for bots, and for players whose version of the game is too old.
Task<bool> PlayerInfoPopup::ShowFriend(Text friendId) {
    // The player's own profile needs neither Fetch nor the version check.
    if (friendId == Data::UserData::Instance()->mPlayer->FriendCode)
        co_return co_await Show(PlayerProfiles::OfPlayer());
    Shared<PlayerInfoData> info;
    if (!PlayerProfiles::IsBot(friendId)) {
        info = co_await PlayerProfiles::Fetch(friendId);
        if (!info) co_return false; // the player has been told
        if (info->m_Version >= PlayerProfiles::FirstShownVersion) co_return co_await Show(info);
    }
    co_await PopupManager::Instance()->ShowAndWait("PlayerInfoBotPopup", PopupManager::CloseType::Back,
                                                   [](const Ref<PopupBase>&) {});
    co_return false;
}

void PlayerInfoPopup::InitPopup(const Shared<PlayerInfoData>& info) {
    m_Info = info;
    m_IsBusy = false;
    PlayerName->SetText(info->m_Name);
    const std::pair<Ref<Label>, int32_t> figures[] = {{RirePower, info->m_RirePower},
                                                      {StageNum, info->m_StageNum},
                                                      {MasterQuestNum, info->m_MasterQuestNum},
                                                      {ClothesNum, info->m_ClothesNum},
                                                      {BuildingNum, info->m_BuildingNum}};
    for (const auto& [label, figure] : figures) label->SetText(ToText(figure));
    Gift->SetActive(false);
    ShowActivity();
    ShowClothes();
    ShowCrystals();
    // The block is active while the medals are filled in, and is hidden afterwards if the list
    // turns out to be empty.
    MedalBlock->SetActive(true);
    Medals->Show(info->m_HonerRewardList);
    MedalBlock->SetActive(!Medals->GetItemListData().IsEmpty());
    ShowButtons();

    // 1 is the player's own profile, 2 a friend's and 3 any other, so a pending request counts as
    // 3 too.
    const int32_t type = info->m_PlayerState == State::Mine ? 1 : info->m_PlayerState == State::Friend ? 2 : 3;
    ActionLog::Send_profile_dialog({.enter_route = ActionLog::RouteToDialog(), .type = type}, false);
}

void PlayerInfoPopup::ShowActivity() {
    Text activity = "";
    // A manifest that can't be read leaves the text empty, which hides the block just as an empty
    // manifest does.
    try {
        if (!m_Info->m_ActivityManifest.IsEmpty())
            activity = Json::Read<UserActivityManifest>(m_Info->m_ActivityManifest.View()).GetMessage();
    } catch (const Error&) { // written by another player's version of the game
    }
    ActivityText->SetText(activity);
    Activity->SetActive(!activity.IsEmpty());
}

void PlayerInfoPopup::ShowCrystals() {
    const Shared<MasterQuestMemoryStoryData> table = GetTables().MasterQuestMemoryStoryMasterData;
    const int32_t last = table ? table->GetLastCompleteCrystalId(m_Info->m_MemoryCrystal) : -1;
    // With last = 3, objects 0, 1 and 2 are shown. Without the table last is -1, and none are.
    for (int32_t i = 0; i < CrystalObjects.Count(); ++i) CrystalObjects[i]->SetActive(i < last);
}

void PlayerInfoPopup::ShowClothes() {
    const Data::User::DressUpItems& outfit = *m_Info->m_DressData;
    const auto dressed = [this] {
        const Ref<AvatarController> cat = Picture->Avatar();
        // The picture may have no avatar when it calls back, and then there is nothing to decorate
        // or animate.
        if (!cat) return;
        cat->Dress.SetWallPaper(m_Info->m_DressData->WallPaperItemId, WallPaperRoot, true);
        if (!WaitMotions.IsEmpty())
            cat->PlayEventAnimation(WaitMotions[Random::Range(0, WaitMotions.Count())], "idle01");
    };
    Picture->Show(outfit, {this, dressed});
    // Counts the places filled, not the kinds visited, so that the icons leave no gaps. If only
    // the first and third kind have something to show, they take places 0 and 1, and the loop at
    // the end hides the rest.
    int32_t shown = 0;
    // Has to be a reference: the test below compares its address with the result of Find, and a
    // copy would never match.
    for (const ClothesKind& kind : ClothesKind::All()) {
        // Worn points to a member, so this reads the field of the outfit that belongs to this
        // kind.
        const int32_t item = outfit.*kind.Worn;
        // Skips parts without clothes and those with the original look.
        if (ClothesKind::Find(item) != &kind || item == kind.NoItem || shown == EquipmentIcons.Count()) continue;
        // In range, because the test above skips all further clothes once the places are used up.
        const Ref<Image> place = EquipmentIcons[shown++];
        place->GetSceneObject()->SetActive(true);
        // The image stays disabled until its own sprite arrives, so that no earlier icon shows in
        // this place.
        place->SetEnabled(false);
        const auto show = [place](const Shared<Sprite>& icon) {
            place->SetSprite(icon);
            place->SetEnabled(true);
        };
        ItemHelper::GetIconSprite(item, {place, show});
    }
    for (; shown < EquipmentIcons.Count(); ++shown) EquipmentIcons[shown]->GetSceneObject()->SetActive(false);
}

// A stranger gets the request button, and someone who has asked gets the same button with the
// approving text. A friend gets the present button instead. After the player's own request neither
// shows. The visit button is there for everyone but the player.
void PlayerInfoPopup::ShowButtons() {
    const State state = m_Info->m_PlayerState;
    const bool isAsked = state == State::FriendRequestReceive;
    SafeSetActive(FriendRequest, state == State::NotFriend || isAsked);
    RequestText->SetText(
        LocalizeManager::GetWording(isAsked ? "OPTIONFRIEND_APPROVE_BTN" : "OPTIONFRIEND_REQUEST_BTN"));
    SafeSetActive(SendPresentButton, state == State::Friend);
    SafeSetActive(VisitButton, state != State::Mine);
    // Set apart from the visibility, since a friend may be unable to receive a present at the
    // moment. SendPresent calls this method again to update it.
    SendPresentButton->SetInteractable(FriendPresents::IsEnableSendPresent(m_Info->m_FriendId), false);
}

void PlayerInfoPopup::Close() {
    if (!m_IsBusy) PopupBase::Close();
}

void PlayerInfoPopup::OnClickFriend() {
    if (!m_IsBusy) StartTask(this, AskToBeFriends());
}
Task<> PlayerInfoPopup::AskToBeFriends() {
    // Held until the player has closed the message below, not just until the server has answered.
    const RaisedFlag busy(m_IsBusy);
    // Kept from before the request, because it decides both which call is made and which state
    // follows from it.
    const bool isAsked = m_Info->m_PlayerState == State::FriendRequestReceive;
    const FriendRequests::Answer answer = isAsked ? co_await FriendRequests::Accept(m_Info->m_FriendId)
                                                  : co_await FriendRequests::Send(m_Info->m_FriendId);
    // Accepting makes a friend, while sending only leaves a request pending. If it fails, the
    // state stays and the button remains for another try. The profile is shared, so others who
    // hold it see the new state too.
    if (answer.IsDone) m_Info->m_PlayerState = isAsked ? State::Friend : State::FriendRequest;
    ShowButtons();
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {}, answer.Message);
}

void PlayerInfoPopup::OnClick_VisitConfirm() {
    if (!m_IsBusy) StartTask(this, GoToVisit());
}
Task<> PlayerInfoPopup::GoToVisit() {
    if (!co_await AskToVisit(m_Info->m_Version, m_Info->m_Name)) co_return;
    // Has to come before Close, because Show reads the answer once the popup has closed.
    m_WantsToVisit();
    // Works only because this task doesn't raise m_IsBusy, unlike the other two.
    Close();
}

Task<bool> PlayerInfoPopup::AskToVisit(int32_t version, Text name) {
    constexpr int32_t FirstWithIslands = 2000;
    // Version 1999 gets the error text, while 2000 and later pass on to the next test. Both
    // refusals return false without asking the question.
    if (version < FirstWithIslands) {
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("OPTIONFRIEND_VISIT_ERRO_TITLE"),
                                  LocalizeManager::GetWording("OPTIONFRIEND_VISIT_ERRO_BODY"));
        co_return false;
    }
    if (version > Define::Common::Ver) { // the island may have things that this version doesn't know
        co_await AppUpdatePopup::Show(AppUpdatePopup::TYPE::FriendVersionIsHigher, PopupManager::CloseType::Back);
        co_return false;
    }
    const Text question = Format(LocalizeManager::GetWording("OPTIONFRIEND_CONFIRM_VISIT"), name);
    // Only this answer can make the result true.
    co_return co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::OkAndCancel, {}, question);
}

void PlayerInfoPopup::OnClickPresent() {
    if (!m_IsBusy) StartTask(this, SendPresent());
}
Task<> PlayerInfoPopup::SendPresent() {
    const RaisedFlag busy(m_IsBusy);
    const FriendPresents::Sent sent = co_await FriendPresents::Send(m_Info->m_FriendId, FriendPresents::Place::Profile);
    // Runs before the result is looked at, so that the button is up to date after a failure too.
    ShowButtons();
    if (!sent.IsSent) co_return;
    if (Picture->Avatar()) Picture->Avatar()->PlayEventAnimation("dance", "idle01");
    // A present can be sent without a reward for the sender, and then only the avatar dances.
    if (!sent.Reward) co_return;
    const auto show = [this](const Shared<Sprite>& icon) { GiftIcon->SetSprite(icon); };
    ItemHelper::GetIconSprite(sent.Reward->itemId, {this, show});
    GiftNum->SetText(Format("+{0}", sent.Reward->num));
    Gift->SetActive(true);
    // Starts at 30 percent of its size and grows to full size; OutBack overshoots a little before
    // it settles.
    Gift->GetTransform()->SetLocalScale({0.3f, 0.3f, 1});
    TweenScale(Gift->GetTransform(), 1, 0.3f).SetEase(Ease::OutBack);
    // Isn't awaited, so m_IsBusy drops at once and the player can go on while the gift still
    // shows.
    CallAfter(this, 2, [this] { Gift->SetActive(false); });
}
