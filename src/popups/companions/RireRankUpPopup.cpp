/*
 * Works out which skills the player's rank has unlocked, books them with their presents, and then
 * plays the announcement. Show calls Learn first and passes its result to the dialog, so the
 * animations only replay what is already saved. Perform runs them in order: the rank-up, then each
 * skill, followed by its presents. Taps only set m_IsSkip; Play reads it to jump to the end of an
 * animation, and AwaitTap uses it up before the next step.
 */
#include "popups/companions/RireRankUpPopup.h"

#include "analytics/ItemLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/StringUtils.h"
#include "core/define/ActionLog.h"
#include "core/define/IslandTutorialData.h"
#include "design/DesignTables.h"
#include "design/items/ItemConversion.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/RirePowerSkills.h"
#include "engine/anim/Animator.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/items/GetItemPopup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"
#include "ui/dialogs/UiHooks.h"

DESCRIBE(RireRankUpPopup::RankImageBox, FIELD(BeforeRankImage), FIELD(CurrentRankImage));
COMPONENT(RireRankUpPopup, BASE(PopupBase), FIELD(RankUpText), FIELD(RankUpIcon), FIELD(GetSkillTitle),
          FIELD(GetSkillMakimono), FIELD(GetSkill), FIELD(RankBoxList), FIELD(RankText), FIELD(SkillTitleText),
          FIELD(SkillNameText), FIELD(SkillDetailText), FIELD(SkillImage), FIELD(Cat), FIELD(Hint), FIELD(Next),
          OPERATION(OnClickNext));

namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Returns true once, for the player's first skill, which is explained.
bool TakeFirst() {
    constexpr auto Lesson = Define::IslandTutorialData::Id::RirePowerGetSkill;
    if (Save().mPlayer->IslandTutorialFlag.IsOn(Lesson)) return false;
    Save().mPlayer->IslandTutorialFlag.On(Lesson);
    Save().SavePlayerData();
    return true;
}

} // namespace

// A skill refers to up to five rewards with up to five items each. Unused places have ids or
// numbers of 0 and are skipped. The same item can appear more than once, since entries aren't
// merged.
List<ItemHelper::ItemNum> RireRankUpPopup::RewardsOf(const Skill& skill) {
    auto rewards = List<ItemHelper::ItemNum>::Empty();
    if (skill.skill_system_id != static_cast<int32_t>(Define::RirePower::SkillSystemID::Reward)) return rewards;
    const auto& table = GetTables().RirePowerMasterData->MasterRewardSkillTable;
    for (const int32_t id : {skill.skill_id1, skill.skill_id2, skill.skill_id3, skill.skill_id4, skill.skill_id5}) {
        const auto reward = id > 0 ? table->GetDataFromDictWithRewardID(id) : nullptr;
        if (!reward) continue;
        const ItemHelper::ItemNum given[] = {{reward->item_id1, reward->item_num1},
                                             {reward->item_id2, reward->item_num2},
                                             {reward->item_id3, reward->item_num3},
                                             {reward->item_id4, reward->item_num4},
                                             {reward->item_id5, reward->item_num5}};
        for (const auto& [item, num] : given)
            if (item > 0 && num > 0) rewards.Add(ItemHelper::GetConversionItem(item, num).Item);
    }
    return rewards;
}

// Two presents give a text like "Fish ×3, Ball ×1". A skill without presents gets its own wording.
Text RireRankUpPopup::DetailOf(const Skill& skill, const List<ItemHelper::ItemNum>& rewards) {
    Text presents = "";
    for (const auto& [item, num] : rewards)
        presents = presents + (presents.IsEmpty() ? "" : ", ") + ItemHelper::GetName(item) + Format(" ×{0}", num);
    return presents.IsEmpty() ? LocalizeManager::GetWording(skill.skill_detail_key) : presents;
}

// Compares with the list of learned skills and not with the previous rank. So it also finds skills
// from several rank-ups at once, or ones that were added to the table for a rank the player
// already has.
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

// Saves all skills and presents before anything is shown, so that nothing is lost or given twice if the show is
// interrupted.
List<RireRankUpPopup::Learned> RireRankUpPopup::Learn() {
    auto all = List<Learned>::Empty();
    auto honors = List<int32_t>::Empty();
    {
        // Lasts until the end of this block, so all skills and presents are booked within it, and
        // the stacked log is sent afterwards.
        const Data::UserData::Together together;
        // FindNew runs once, before the first pass, so marking skills as learned inside the loop
        // doesn't change the list.
        for (const Shared<Skill>& skill : FindNew()) {
            // Must come first, since substitutes for unique items depend on what the player owns.
            const auto rewards = RewardsOf(*skill);
            Learned& learned =
                all.Add({.What = skill, .Detail = DetailOf(*skill, rewards), .Items = List<WinEntry>::Empty()});
            Save().RirePower->AddLearnedRirePowerSkillIdList(skill->master_id);
            ActionLog::Stack_power_skill(skill->master_id);
            for (const auto& [item, num] : rewards) {
                Save().mItem->AddItemWithActionLog(item, num, Define::ActionLog::GET_SPOT::RirePowerSkillReward,
                                                   skill->master_id, 0, false);
                learned.Items.Add({.ItemId = item, .Num = num});
                // Two skills may bring the same honor item, which is reported only once.
                if (ItemHelper::IsHonorRewardItem(item) && !honors.Contains(item)) honors.Add(item);
            }
        }
    }
    ActionLog::SendStack();
    if (!honors.IsEmpty()) PopupManager::Instance()->SendHonorRewards(honors);
    return all;
}

Task<> RireRankUpPopup::Show() {
    const List<Learned> learned = Learn();
    const auto fill = [=](const Ref<RireRankUpPopup>& popup) { popup->InitPopup(learned); };
    // If nothing was due, no dialog opens and the caller goes on at once.
    if (!learned.IsEmpty())
        co_await PopupManager::Instance()->ShowAndWait<RireRankUpPopup>(PopupManager::CloseType::Close, fill);
}

void RireRankUpPopup::InitPopup(const List<Learned>& learned) {
    m_IsSkip = false;
    HideAll();
    UiHooks::ShowMyMewkin(Cat, "dance");
    // Captures a copy of the list, because the reference doesn't outlive InitPopup and the show
    // starts only when the dialog has opened.
    OnOpend.Append(this, [=, this] { StartTask(this, OrClose(Perform(learned))); });
}

void RireRankUpPopup::HideAll() {
    for (const Ref<Animator>& part : {RankUpText, RankUpIcon, GetSkillTitle, GetSkillMakimono, GetSkill})
        part->GetSceneObject()->SetActive(false);
    Hint->SetActive(false);
    Next->SetActive(false);
}

Task<> RireRankUpPopup::Perform(List<Learned> learned) {
    // Resets the counter while reading it, so the rank-up is shown once. Three ranks gained
    // together also give a single animation, for the rank reached.
    if (std::exchange(Save().RirePower->RankUpNum, 0) > 0) co_await RankUp();
    for (int32_t i = 0; i < learned.Count(); ++i) {
        co_await PlayGetSkill(learned[i].What, learned[i].Detail, i == 0);
        if (learned[i].Items.IsEmpty()) continue;
        // Presents of the following skills, which the player owns but the counters must still leave out.
        auto later = List<WinEntry>::Empty();
        // If three skills bring presents, the items of the second and third are held back while
        // those of the first are counted, and only those of the third during the second.
        for (int32_t next = i + 1; next < learned.Count(); ++next) later.AddAll(learned[next].Items);
        co_await GetItemPopup::HoldBack(later, PlayGetItem(learned[i].Items));
    }
    Close();
}

// Returns at the end of the animation, or at a tap.
Task<> RireRankUpPopup::Play(Ref<Animator> animator, const char* state) {
    animator->GetSceneObject()->SetActive(true);
    // The last argument is the starting point within the animation, from 0 to 1. After a tap it
    // starts at its end.
    animator->Play(state, 0, m_IsSkip ? 1 : 0);
    // Lets the animator enter the new state before HasEnded is asked about it.
    co_await Frame();
    co_await Until([=, this] { return m_IsSkip || animator->HasEnded(); });
    // Leaves m_IsSkip set, so that one tap also skips the animations that follow, up to the next
    // AwaitTap.
    if (m_IsSkip) animator->Play(state, 0, 1);
}

// Without an earlier tap, waits for one. If a tap has already skipped the animation, that same tap
// also closes this step after 0.6 seconds. Clearing the flag at the end makes the next step play
// normally.
Task<> RireRankUpPopup::AwaitTap() {
    constexpr float Glance = 0.6f;
    Next->SetActive(true);
    if (m_IsSkip) co_await Seconds(Glance); // impatient players should still see what it was
    co_await Until([this] { return m_IsSkip; });
    m_IsSkip = false;
    Next->SetActive(false);
}

// Shows the new rank. Five ranks share an icon, and the row starts again when the icon changes.
Task<> RireRankUpPopup::RankUp() {
    // Needs no check, since FindNew finds nothing without the table, and then the dialog isn't
    // opened.
    const Shared<RirePowerData> table = GetTables().RirePowerMasterData;
    const int32_t rank = Save().RirePower->CurrentRank();
    // Rank 1 has no rank before it, so it is compared with itself.
    const auto before = table->MasterRankTable->GetDataFromDict(std::max(rank - 1, 1));
    const auto now = table->MasterRankTable->GetDataFromDict(rank);
    if (!before || !now) co_return;
    const auto show = [](const Ref<Image>& place, const Text& icon) {
        place->SetEnabled(false);
        const auto take = [place](const Shared<Sprite>& badge) {
            place->SetSprite(badge);
            place->SetEnabled(true);
        };
        ItemHelper::GetIconSprite({"HudRirePowerAtlas", icon}, {place, take});
    };
    // Fills both icons in all places; the animation chosen below decides which place moves up.
    for (const RankImageBox& box : RankBoxList) {
        show(box.BeforeRankImage, before->icon_name);
        show(box.CurrentRankImage, now->icon_name);
    }
    RankText->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("RIREPOWER_RANK"), rank));
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_287, {.Priority = 127});
    co_await Play(RankUpText, "In");
    // With five places, rank 8 is at (8 - 1) % 5 = 2 and plays "RireRankUp3". If the icon differs
    // from that of the rank before, the place is 0 and "RireRankUp1" plays.
    const int32_t place = before->icon_name == now->icon_name ? (rank - 1) % RankBoxList.Count() : 0;
    // The text must be built inside this expression. Play takes a bare pointer and may use it
    // again after waiting, and the temporary text lives until the whole co_await is done.
    co_await Play(RankUpIcon, Format("RireRankUp{0}", place + 1).Str().c_str());
    co_await AwaitTap();
    HideAll();
}

Task<> RireRankUpPopup::PlayGetSkill(Shared<Skill> skill, Text detail, bool isFirst) {
    const bool worksInStages = skill->skill_system_id != static_cast<int32_t>(Define::RirePower::SkillSystemID::Reward);
    GetSkill->GetSceneObject()->SetActive(false);
    SkillTitleText->SetText(
        LocalizeManager::GetWording(worksInStages ? "RIREPOWER_RANKUP_TITLE" : "RIREPOWER_RANKUP_ITEM"));
    SkillNameText->SetText(LocalizeManager::GetWording(skill->skill_name_key));
    SkillDetailText->SetText(detail);
    // The title and the scroll unroll only for the first skill. The title isn't awaited, so both
    // move together.
    if (isFirst) {
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_288, {.Priority = 127});
        GetSkillTitle->GetSceneObject()->SetActive(true);
        GetSkillTitle->Play("in", 0, 0);
        co_await Play(GetSkillMakimono, "RireSkillGet_SkillGet");
    }
    // For later skills the scroll has to be open at once. PlayGetItem may have hidden these parts,
    // so they are activated again and the scroll is put at the end of its open state.
    for (const Ref<Animator>& part : {GetSkillTitle, GetSkillMakimono}) part->GetSceneObject()->SetActive(true);
    GetSkillMakimono->Play("RireSkillGet_SkillGetAfter", 0, 1);
    SkillImage->SetEnabled(false);
    const auto show = [this](const Shared<Sprite>& picture) {
        SkillImage->SetSprite(picture);
        SkillImage->SetEnabled(true);
    };
    ItemHelper::GetIconSprite({"IconRirePowerSkillAtlas", skill->skill_thumb_name}, {this, show});
    co_await Play(GetSkill, "RireSkillContents_In");
    // The order matters: TakeFirst marks the lesson as seen, so it must not be called for a skill
    // that only brings presents.
    const bool teaches = worksInStages && TakeFirst();
    Hint->SetActive(teaches);
    if (teaches) m_IsSkip = false; // a tap during the animation doesn't close the explanation
    co_await AwaitTap();
}

Task<> RireRankUpPopup::PlayGetItem(List<WinEntry> items) {
    // Clears the scroll away before the presents are shown. The next PlayGetSkill brings it back.
    HideAll();
    co_await GetItemPopup::ShowAndCount(items, LocalizeManager::GetWording("RIREPOWER_RANKUP_ITEM"),
                                        PopupManager::CloseType::Back);
}
