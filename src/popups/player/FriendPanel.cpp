/*
 * Shows the player who was tapped last as a photograph on a pile, with name, buttons, wallpaper
 * and medals. Show does the visible change at once, while the cat's wallpaper and greeting follow
 * in a callback and the medals in a task. Because of that delay, ShowMedals compares its friend ID
 * with m_Row before it touches the panel. The wool and paw move independently of the row.
 */
#include "popups/player/FriendPanel.h"

#include "characters/AvatarController.h"
#include "characters/AvatarPicture.h"
#include "engine/async/Wait.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "popups/player/UnitMedalHorizontalViewController.h"
#include "social/PlayerProfiles.h"
#include "social/TableFriendListViewData.h"

COMPONENT(FriendPanel, FIELD(Picture), FIELD(Photo), FIELD(Former), FIELD(Paw), FIELD(WoolBall), FIELD(PlayerName),
          FIELD(WallPaperRoot), FIELD(Medals), FIELD(IconUnknown), FIELD(ButtonVisit), FIELD(ButtonDelete));

using Type = TableFriendListViewData::TYPE;

void FriendPanel::Show(const Row& row) {
    // A second tap on the same friend changes nothing, so neither the animation nor the fetch
    // starts again. New data for that friend therefore doesn't appear until another row or null
    // has been shown.
    if (row && m_Row && row->FriendId == m_Row->FriendId) return;
    // This has to come before Drop, because PutAway copies the angle of the photograph and Drop
    // then changes it.
    if (row && m_Row) PutAway();
    m_Row = row;
    // The old medals go at once, since the new ones arrive later, or not at all for a bot.
    Medals->Show({});
    IconUnknown->SetActive(!row);
    Picture->GetSceneObject()->SetActive(static_cast<bool>(row));
    WallPaperRoot->GetSceneObject()->SetActive(static_cast<bool>(row));
    ButtonVisit->SetActive(row && (row->Type == Type::FrienList || row->Type == Type::Request));
    ButtonDelete->SetActive(row && row->Type == Type::FrienList);
    PlayerName->SetText(row ? row->Name : Text(""));
    if (!row) return;
    Drop();
    const auto outfit =
        row->UserMewkinData ? row->UserMewkinData->GetDressUpSaveData() : New<Data::User::DressUp::DrsssUpSetData>();
    // The wallpaper's ID is captured by value, so the callback doesn't need the local outfit. The
    // avatar is looked up only when the callback runs, and may be null then.
    const auto dressed = [this, wallPaper = outfit->WallPaperItemId] {
        const Ref<AvatarController> cat = Picture->Avatar();
        if (!cat) return;
        cat->Dress.SetWallPaper(wallPaper, WallPaperRoot, true);
        cat->PlayEventAnimation("island_normal_wavehand", "idle01");
    };
    Picture->Show(*outfit, {this, dressed});
    if (!PlayerProfiles::IsBot(row->FriendId)) StartTask(this, ShowMedals(row->FriendId));
}

// Slides the previous photograph below the pile.
void FriendPanel::PutAway() {
    constexpr float Seconds = 0.2f;
    // After a quick second tap the previous slide may still be running, and its end would hide
    // Former in the middle of the new one.
    KillTweens(Former);
    Former->GetSceneObject()->SetActive(true);
    Former->SetLocalPosition(Photo->LocalPosition());
    Former->SetLocalScale(Photo->LocalScale());
    Former->SetLocalEulerAngles(Photo->LocalEulerAngles());
    TweenLocalRotation(Former, {0, 0, 8}, Seconds);
    TweenLocalPosition(Former, Photo->LocalPosition() - Vector3{68, 6, 0}, Seconds).OnComplete(this, [this] {
        Former->GetSceneObject()->SetActive(false);
    });
}

Routine FriendPanel::PlayWithWool() {
    constexpr float SecondsBetween = 6;
    while (true) {
        co_await Seconds(SecondsBetween);
        TweenPunchPosition(Paw, {-16, 12, 0}, 0.7f, 5);
        TweenPunchRotation(WoolBall, {0, 0, 9}, 0.9f, 4);
    }
}

void FriendPanel::WindWool(int32_t friends) {
    constexpr float Smallest = 0.86f, Turn = 0.01f;
    // The size grows evenly and has no upper limit here: 0 friends give 0.86, 14 give 1.0 and 50
    // give 1.36.
    const float size = Smallest + Turn * static_cast<float>(friends);
    WoolBall->SetLocalScale({size, size, 1});
}

// Drops a new photograph onto the pile, where it swings for a moment.
void FriendPanel::Drop() {
    constexpr float Hangs = 2.5f, Swings = 4;
    // The photograph starts at 6.5 degrees and comes to rest at 2.5; OutBack carries it slightly
    // past that angle first, which makes the swing.
    Photo->SetLocalEulerAngles({0, 0, Hangs + Swings});
    TweenLocalRotation(Photo, {0, 0, Hangs}, 0.35f).SetEase(Ease::OutBack);
}

// The ID is taken by value, so that the coroutine still has its own copy after the wait.
Task<> FriendPanel::ShowMedals(Text friendId) {
    const Shared<PlayerInfoData> info = co_await PlayerProfiles::Fetch(friendId, true);
    // Unless the player has tapped another friend meanwhile.
    if (info && m_Row && m_Row->FriendId == friendId) Medals->Show(info->m_HonerRewardList);
}
