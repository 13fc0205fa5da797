#include "popups/player/FriendPanel.h"

#include "characters/AvatarController.h"
#include "characters/AvatarPicture.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Label.h"
#include "popups/player/UnitMedalHorizontalViewController.h"
#include "social/PlayerProfiles.h"
#include "social/TableFriendListViewData.h"

COMPONENT(FriendPanel, FIELD(Picture), FIELD(Photo), FIELD(PlayerName), FIELD(WallPaperRoot), FIELD(Medals),
          FIELD(IconUnknown), FIELD(ButtonVisit), FIELD(ButtonDelete));

using Type = TableFriendListViewData::TYPE;

void FriendPanel::Show(const Row& row) {
    if (row && m_Row && row->FriendId == m_Row->FriendId) return;
    m_Row = row;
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
    const auto dressed = [this, wallPaper = outfit->WallPaperItemId] {
        const Ref<AvatarController> cat = Picture->Avatar();
        if (!cat) return;
        cat->Dress.SetWallPaper(wallPaper, WallPaperRoot, true);
        cat->PlayEventAnimation("island_normal_wavehand", "idle01");
    };
    Picture->Show(*outfit, {this, dressed});
    if (!PlayerProfiles::IsBot(row->FriendId)) StartTask(this, ShowMedals(row->FriendId));
}

// A new photograph comes onto the others, where it swings out.
void FriendPanel::Drop() {
    constexpr float Hangs = 2.5f, Swings = 4;
    Photo->SetLocalEulerAngles({0, 0, Hangs + Swings});
    TweenLocalRotation(Photo, {0, 0, Hangs}, 0.35f).SetEase(Ease::OutBack);
}

Task<> FriendPanel::ShowMedals(Text friendId) {
    const Shared<PlayerInfoData> info = co_await PlayerProfiles::Fetch(friendId);
    if (info && m_Row && m_Row->FriendId == friendId) Medals->Show(info->m_HonerRewardList); // else another was tapped
}
