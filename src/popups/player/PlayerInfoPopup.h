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

// What a player shows to others: the dressed cat, and how far he has come. Others can be asked to become friends here,
// and friends get their present of the day.
class PlayerInfoPopup : public PopupBase {
public:
    // Whether the player wants to see the island of the other one.
    static Task<bool> Show(Shared<PlayerInfoData> info);
    static Task<bool> ShowFriend(Text friendId); // of whom little may be known
    // Whether that island can be visited, and the player is sure. He is told if not.
    static Task<bool> AskToVisit(int32_t version, Text name);

    using PopupBase::Close;
    void Close() override; // not while it asks the server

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
    List<Ref<SceneObject>> CrystalObjects = List<Ref<SceneObject>>::Empty(); // from the first one
    List<Ref<Image>> EquipmentIcons = List<Ref<Image>>::Empty();
    List<Text> WaitMotions = List<Text>::Empty(); // one of them is played when the cat comes
    Ref<TavroButton> FriendRequest, SendPresentButton, VisitButton;
    Ref<Label> RequestText;
    Ref<SceneObject> Gift; // what the player gets for a present
    Ref<Image> GiftIcon;
    Ref<Label> GiftNum;

    Shared<PlayerInfoData> m_Info;
    bool m_IsBusy = false;
    Callback<> m_WantsToVisit;
    DESCRIBED(PlayerInfoPopup);
};
