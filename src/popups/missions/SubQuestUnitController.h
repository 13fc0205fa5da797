#pragma once

#include "design/missions/SubQuestData.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class RewardUnit;
class TavroButton;

// A row in the list of side quests: a chain of stages or a tour, with its topic, the player's progress and the reward.
class SubQuestUnitController : public Component {
public:
    using Play = Callback<Shared<SubQuestData::Set>, int32_t>; // called with the next stage to play

    // Shows a section's chain of stages, or a tour. If "play" is empty, there is no button.
    void Setup(int32_t id, const Play& play);
    // Shows a section's chain after a won stage: stamps the new mark, and has no button. Returns true if this was the
    // last stage.
    bool SetupForWinPopup(int32_t sectionId);
    void OnUpdate() override;

private:
    void OnTapChallenge();
    void Show();
    void ShowStages(int32_t done);
    void ShowCompanion();
    void ShowBanner();
    void ShowReward();

    Ref<Label> TextTitle, TextSubTitle, TextCount;
    Ref<SceneObject> IconNew, Companion;
    Ref<Image> IconTour;
    Ref<RewardUnit> Reward;
    Ref<TavroButton> BtnChallenge;
    List<Ref<Image>> StampList; // one for each stage of a chain

    Shared<SubQuestData::Set> m_Set;
    int32_t m_Id = -1, m_StageIndex = 0;
    Play m_Play;
    DESCRIBED(SubQuestUnitController);
};
