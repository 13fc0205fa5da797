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

// A chain of stages or a tour in the list of those that can be played: what it is about, how far the player is, and
// what there is to get.
class SubQuestUnitController : public Component {
public:
    using Play = Callback<Shared<SubQuestData::Set>, int32_t>; // the stage that is next

    // Of a section or a tour. Without play it has no button.
    void Setup(int32_t id, const Play& play);
    // After a won stage of a section's chain: the mark that it has brought comes, and nothing can be pressed. Tells
    // whether that was the last one.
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
