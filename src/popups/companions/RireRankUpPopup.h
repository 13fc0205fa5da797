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

// The player's cat has learned something new with its rank: a scroll for each skill, and presents for some.
class RireRankUpPopup : public PopupBase {
public:
    // A skill of the present rank has not been learned yet.
    static bool IsDue();
    // Learns all of them, gives what they bring, and then shows it.
    static Task<> Show();

    void PushBackKey() override { OnClickNext(); }

    using Skill = RirePowerData::RankSkillTable::RankSkillTableData;
    static List<ItemHelper::ItemNum> RewardsOf(const Skill& skill); // none for one that helps in stages
    static Text DetailOf(const Skill& skill, const List<ItemHelper::ItemNum>& rewards); // of a present, what is in it

private:
    struct Learned {
        Shared<Skill> What;
        Text Detail;
        List<WinEntry> Items;
    };
    // A place in the row of those that share an icon.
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

    // All of them lie over each other.
    Ref<Animator> RankUpText, RankUpIcon, GetSkillTitle, GetSkillMakimono, GetSkill;
    List<RankImageBox> RankBoxList;
    Ref<Label> RankText, SkillTitleText, SkillNameText, SkillDetailText;
    Ref<Image> SkillImage;
    Ref<SceneObject> Cat, Hint, Next;
    bool m_IsSkip = false; // a tap ends what moves, and leads on
    DESCRIBED(RireRankUpPopup);
};
