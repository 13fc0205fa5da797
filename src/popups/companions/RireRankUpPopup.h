#pragma once

#include "design/puzzle/RirePowerData.h"
#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The player's cat has learned something new with its rank.
class RireRankUpPopup : public PopupBase {
public:
    // A skill of the present rank has not been learned yet.
    static bool IsDue();
    // Learns all of them, gives what they bring, and then shows it.
    static Task<> Show();

private:
    using Skill = RirePowerData::RankSkillTable::RankSkillTableData;

    static List<Shared<Skill>> FindNew();
    static List<WinEntry> Learn(const List<Shared<Skill>>& skills);
    void Present(const Shared<Skill>& skill);
    void OnClickNext();
    void PushBackKey() override { OnClickNext(); }

    Ref<Label> SkillNameText, SkillDetailText;
    Ref<Image> SkillImage;
    Ref<SceneObject> Cat, Skills, Hint;
    List<Shared<Skill>> m_ToShow; // after the one that is shown
    DESCRIBED(RireRankUpPopup);
};
