#pragma once

#include "design/items/ItemHelper.h"
#include "design/puzzle/RirePowerData.h"
#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Animator;
class Image;
class Label;
} // namespace engine

// Announces the skills that the player's cat has learned with its new rank: a scroll for each skill, and the presents
// that some of them bring.
class RireRankUpPopup : public PopupBase {
public:
    // Returns true if the cat hasn't learned all skills of its present rank yet.
    static bool IsDue();
    // Learns all due skills and gives their presents, and then shows them.
    static Task<> Show();

    void PushBackKey() override { OnClickNext(); }

    using Skill = RirePowerData::RankSkillTable::RankSkillTableData;
    static List<ItemHelper::ItemNum> RewardsOf(const Skill& skill); // empty for skills that help in stages
    // For presents, lists their contents.
    static Text DetailOf(const Skill& skill, const List<ItemHelper::ItemNum>& rewards);

private:
    struct Learned {
        Shared<Skill> What;
        Text Detail;
        List<WinEntry> Items;
    };
    // A place in the row of ranks that share an icon, with the icons before and after the rank-up.
    struct RankImageBox {
        Ref<Image> BeforeRankImage, CurrentRankImage;
        DESCRIBED(RankImageBox);
    };

    static List<Shared<Skill>> FindNew();
    static List<Learned> Learn();
    void InitPopup(const List<Learned>& learned);
    Task<> Perform(List<Learned> learned);
    Task<> RankUp();
    Task<> PlayGetSkill(Shared<Skill> skill, Text detail, bool isFirst);
    Task<> PlayGetItem(List<WinEntry> items);
    Task<> Play(Ref<Animator> animator, const char* state);
    Task<> AwaitTap();
    void HideAll();
    void OnClickNext() { m_IsSkip = true; }

    // These animations are stacked on top of each other, so only one is active at a time.
    Ref<Animator> RankUpText, RankUpIcon, GetSkillTitle, GetSkillMakimono, GetSkill;
    List<RankImageBox> RankBoxList;
    Ref<Label> RankText, SkillTitleText, SkillNameText, SkillDetailText;
    Ref<Image> SkillImage;
    Ref<SceneObject> Cat, Hint, Next;
    bool m_IsSkip = false; // set by a tap, which ends the running animation and continues
    DESCRIBED(RireRankUpPopup);
};
