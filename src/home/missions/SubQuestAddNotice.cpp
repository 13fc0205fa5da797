/*
 * Checks the save on each update for a request to announce a sub-quest, and shows a balloon with
 * its icon. While the home is missing or busy, the request stays in the save and is taken up
 * later.
 */
#include "home/missions/SubQuestAddNotice.h"

#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/missions/SubQuestData.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "home/HomeGame.h"
#include "home/NoticeBalloon.h"
#include "save/UserData.h"
#include "save/missions/SubQuest.h"

COMPONENT(SubQuestAddNotice, FIELD(Balloon), FIELD(mIcon));

void SubQuestAddNotice::OnUpdate() {
    if (!HomeGame::IsExist() || HomeGame::Instance()->IsBusy()) return;
    Data::User::SubQuest& quests = *Data::UserData::Instance()->mSubQuest;
    // The flag is cleared before the notice starts, so a request is used up even if NoticeStart
    // finds nothing to show.
    if (std::exchange(quests.mSubQuestAddNoticeRequest, false)) NoticeStart(quests.mSubQuestAddNoticeSetId);
}

void SubQuestAddNotice::NoticeStart(int32_t setId) {
    using Kind = SubQuestData::Set::SubQuestType;
    const Shared<SubQuestData> table = GetTables().SubQuestMasterData;
    // The id is that of the section for new chains, and of the set for tours. Sections are searched first, since
    // another set may have the same id.
    Shared<SubQuestData::Set> set = table ? table->GetSubQuestSet(setId, 0) : nullptr;
    if (table && !set) set = table->GetSubQuestSet(setId);
    if (!set || set->type() == Kind::MaterialTour || set->type() == Kind::MonsterTour) return;
    // The number is padded to six digits, so icon 42 becomes resident_000042.
    const Text icon = set->type() == Kind::Normal ? Format("IconResidentAtlas/resident_{0:D6}", set->iconid)
                                                  : Text("HudAtlas/reward_box_02");
    const auto show = [this](const Shared<Sprite>& sprite) {
        if (sprite) mIcon->SetSprite(sprite);
    };
    // The balloon below doesn't wait for the icon. If no sprite arrives, the image keeps the one
    // it had.
    ResManager::Instance()->AddressableLoadAsset<Sprite>(icon, {this, show}, ResManager::CachePriority::Scene);
    StartTask(this, ShowNoticeBalloon(Balloon, 4));
}
