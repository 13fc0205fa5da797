/*
 * Fills the bar over a friend's island with what FriendManager knows of the current visit, so the
 * host has to be set before Show, as HomeVisit does. The button hands over to HomeVisit::Return.
 */
#include "home/player/VisitHeader.h"

#include "characters/AvatarIcon.h"
#include "engine/ui/Label.h"
#include "home/player/HomeVisit.h"
#include "social/FriendManager.h"

COMPONENT(VisitHeader, FIELD(mFriendName), FIELD(AvatarIconControllerFriend),
          OPERATION(OnClick_ReturnFromFriendIsland));

void VisitHeader::Show() {
    GetSceneObject()->SetActive(true);
    const Ref<FriendManager> friends = FriendManager::Instance();
    const Shared<FriendInfoData> host = friends->GetFriendInfoDataVisiting();
    // A visit goes on without the profile: the name is then empty and the ribbon 0.
    mFriendName->SetText(host ? host->Name : Text());
    if (const Shared<VisitMyMewkinData> cat = friends->GetFriendVisitMyMewkinDataVisiting())
        AvatarIconControllerFriend->SetData(*cat->GetDressUpSaveData(), host ? host->MasterRankingRibbonID : 0);
    else AvatarIconControllerFriend->ShowLoading(); // the server has not sent the clothes of the host's cat
}

void VisitHeader::Hide() { GetSceneObject()->SetActive(false); }

void VisitHeader::OnClick_ReturnFromFriendIsland() { HomeVisit::Return(*HomeGame::Instance()); }
