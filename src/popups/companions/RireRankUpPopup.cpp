#include "popups/companions/RireRankUpPopup.h"

#include "analytics/ItemLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/ActionLog.h"
#include "core/define/IslandTutorialData.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/RirePowerSkills.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/items/GetItemPopup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(RireRankUpPopup, BASE(PopupBase), FIELD(SkillNameText), FIELD(SkillDetailText), FIELD(SkillImage), FIELD(Cat),
          FIELD(Skills), FIELD(Hint), OPERATION(OnClickNext));

namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

bool IsReward(const RirePowerData::RankSkillTable::RankSkillTableData& skill) {
    return skill.skill_system_id == static_cast<int32_t>(Define::RirePower::SkillSystemID::Reward);
}

// The first skill needs some words of explanation.
bool TakeFirst() {
    constexpr auto Lesson = Define::IslandTutorialData::Id::RirePowerGetSkill;
    if (Save().mPlayer->IslandTutorialFlag.IsOn(Lesson)) return false;
    Save().mPlayer->IslandTutorialFlag.On(Lesson);
    Save().SavePlayerData();
    return true;
}

} // namespace

List<Shared<RireRankUpPopup::Skill>> RireRankUpPopup::FindNew() {
    auto found = List<Shared<Skill>>::Empty();
    const Shared<RirePowerData> table = GetTables().RirePowerMasterData;
    if (!table) return found;
    const Data::User::RirePower& power = *Save().RirePower;
    for (const auto& skill : table->MasterRankSkillTable->GetDataListFromDictWithReleaseRank(0, power.CurrentRank()))
        if (!power.LearnedRirePowerSkillIdList.Contains(skill->master_id)) found.Add(skill);
    return found;
}

bool RireRankUpPopup::IsDue() { return !FindNew().IsEmpty(); }

// The show may be cut off at any moment, and nothing is given twice.
List<WinEntry> RireRankUpPopup::Learn(const List<Shared<Skill>>& skills) {
    auto items = List<WinEntry>::Empty();
    const Data::UserData::Together together;
    for (const Shared<Skill>& skill : skills) {
        Save().RirePower->AddLearnedRirePowerSkillIdList(skill->master_id);
        ActionLog::Stack_power_skill(skill->master_id);
        if (!IsReward(*skill)) continue;
        const auto& rewards = GetTables().RirePowerMasterData->MasterRewardSkillTable;
        for (const int32_t id :
             {skill->skill_id1, skill->skill_id2, skill->skill_id3, skill->skill_id4, skill->skill_id5}) {
            const auto reward = rewards->GetDataFromDictWithRewardID(id);
            if (!reward) continue;
            const ItemHelper::ItemNum given[] = {{reward->item_id1, reward->item_num1},
                                                 {reward->item_id2, reward->item_num2},
                                                 {reward->item_id3, reward->item_num3},
                                                 {reward->item_id4, reward->item_num4},
                                                 {reward->item_id5, reward->item_num5}};
            for (const auto& [item, num] : given) {
                if (item <= 0 || num <= 0) continue;
                Save().mItem->AddItemWithActionLog(item, num, Define::ActionLog::GET_SPOT::RirePowerSkillReward,
                                                   skill->master_id, 0, true);
                items.Add({.ItemId = item, .Num = num});
            }
        }
    }
    Save().SaveRirePowerData();
    return items;
}

// Presents come together at the end, however many ranks they are for.
Task<> RireRankUpPopup::Show() {
    List<Shared<Skill>> skills = FindNew();
    if (skills.IsEmpty()) co_return;
    const List<WinEntry> items = Learn(skills);
    skills.RemoveIf([](const Shared<Skill>& skill) { return IsReward(*skill); });
    const auto fill = [=](const Ref<RireRankUpPopup>& popup) {
        popup->m_ToShow = skills;
        popup->Hint->SetActive(TakeFirst());
        UiHooks::ShowMyMewkin(popup->Cat, "dance");
        popup->OnClickNext();
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_288, {.Priority = 127});
    };
    if (!skills.IsEmpty())
        co_await PopupManager::Instance()->ShowAndWait<RireRankUpPopup>(PopupManager::CloseType::Close, fill);
    if (!items.IsEmpty())
        co_await GetItemPopup::ShowAndCount(items, LocalizeManager::GetWording("RIREPOWER_RANKUP_ITEM"),
                                            PopupManager::CloseType::Close);
}

void RireRankUpPopup::OnClickNext() {
    if (m_ToShow.IsEmpty()) return Close();
    Present(m_ToShow.First());
    m_ToShow.RemoveAt(0);
}

void RireRankUpPopup::Present(const Shared<Skill>& skill) {
    SkillNameText->SetText(LocalizeManager::GetWording(skill->skill_name_key));
    SkillDetailText->SetText(LocalizeManager::GetWording(skill->skill_detail_key));
    SkillImage->SetEnabled(false);
    const auto show = [this](const Shared<Sprite>& picture) {
        SkillImage->SetSprite(picture);
        SkillImage->SetEnabled(true);
    };
    ItemHelper::GetIconSprite({"IconRirePowerSkillAtlas", skill->skill_thumb_name}, {this, show});
    Skills->GetTransform()->SetLocalScale(Vector3::One * 0.6f);
    TweenScale(Skills->GetTransform(), 1, 0.3f).SetEase(Ease::OutBack).SetClock(Clock::Real);
}
