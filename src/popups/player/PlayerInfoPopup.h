#pragma once

#include "engine/async/Task.h"
#include "social/PlayerInfoData.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class AvatarPicture;
class TavroButton;
class UnitMedalHorizontalViewController;

// Shows a player's profile: the dressed cat and the player's progress. The player can send a friend request here, or
// the daily present if they are friends.
class PlayerInfoPopup : public PopupBase {
public:
    // Returns true if the player wants to visit the other one's island.
    static Task<bool> Show(Shared<PlayerInfoData> info);
    static Task<bool> ShowFriend(Text friendId); // bots and players with an old version get a dialog without details
    // Returns true if the island can be visited and the player has confirmed it. Tells the player if it can't.
    static Task<bool> AskToVisit(int32_t version, Text name);

    using PopupBase::Close;
    void Close() override; // does nothing while a request is running

private:
    using State = PlayerInfoData::PlayerState;

    void InitPopup(const Shared<PlayerInfoData>& info);
    void ShowClothes();
    void ShowActivity();
    void ShowCrystals();
    void ShowButtons();
    void OnClickFriend();
    void OnClickPresent();
    void OnClick_VisitConfirm();
    Task<> AskToBeFriends();
    Task<> GoToVisit();
    Task<> SendPresent();

    Ref<AvatarPicture> Picture;
    Ref<Transform> WallPaperRoot;
    Ref<Label> PlayerName, ActivityText, RirePower, StageNum, MasterQuestNum, ClothesNum, BuildingNum;
    Ref<SceneObject> Activity, MedalBlock;
    Ref<UnitMedalHorizontalViewController> Medals;
    List<Ref<SceneObject>> CrystalObjects = List<Ref<SceneObject>>::Empty(); // by crystal, from the first
    List<Ref<Image>> EquipmentIcons = List<Ref<Image>>::Empty();
    List<Text> WaitMotions = List<Text>::Empty(); // a random one is played when the cat appears
    Ref<TavroButton> FriendRequest, SendPresentButton, VisitButton;
    Ref<Label> RequestText;
    Ref<SceneObject> Gift; // the reward for sending a present
    Ref<Image> GiftIcon;
    Ref<Label> GiftNum;

    Shared<PlayerInfoData> m_Info;
    bool m_IsBusy = false;
    Callback<> m_WantsToVisit;
    DESCRIBED(PlayerInfoPopup);
};
