#pragma once

#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine
class CockpitHeader;
class EmergencyQuestFrame;
class PowUpBonusBlock;
class PuzzleCampaignBlock;
class RewardUnit;
class StagePlayBonuses;
class StagePlayBoosters;
class StagePlayChance;
class StagePlayHearts;
class StagePlayLesson;
class SubQuestUnitController;

// The start dialog of the stage that StageLaunch has chosen, with its goals, its rewards and the boosters. Each part of
// the dialog has a class of its own.
class StagePlayPopup : public PopupBase {
public:
    // While any of these flags is set, taps are ignored.
    enum Busy : uint32_t {
        Playing = 1, // also while hearts are being sold
        BoosterDialog = 2,
        Lesson = 4,
        Chance = 8,
        WatchingAdvert = 16,
        Leaving = 32,
        QuestSkip = 64,
        QuestTimeUp = 128,
        PowerUpDialog = 256,
    };
    // Sets a flag during its lifetime.
    class Holding {
    public:
        Holding(StagePlayPopup& popup, Busy flag) : m_Popup(popup), m_Flag(flag) { popup.m_Busy |= flag; }
        ~Holding() { m_Popup.m_Busy &= ~static_cast<uint32_t>(m_Flag); }
        Holding(const Holding&) = delete;

    private:
        StagePlayPopup& m_Popup;
        Busy m_Flag;
    };

    // Calls "play" or "cancel". When "play" is called, the dialog has closed, and the stage's price has been paid and
    // saved.
    static void Open(bool isRetry, const Callback<>& play, const Callback<>& cancel);

    bool IsBusy() const { return m_Busy != 0; }

    void OnClick_Play();
    void OnClick_EmergencyQuestCancel();
    void OnClick_HeartChance();
    void OnClickToBeginnerEvent();
    void OnClick_PowUp();

    using PopupBase::Close;
    void Close() override; // leaves the stage
    void OnUpdate() override;

protected:
    Tween Move(bool isOpening) override;

private:
    static Task<> Offer(bool isRetry, Callback<> play, Callback<> cancel);
    void InitPopup(bool isRetry, const Callback<>& play, const Callback<>& cancel);
    void ShowTitle();
    void ShowSubQuest();
    void ShowFrame();
    void ShowRewards();
    void ShowPowerUp(); // called each frame, since the power-up event may begin or end while the dialog is open
    Routine Opened();   // runs when the dialog has opened, and whenever it is shown again

    // In StagePlayPopupStart.cpp
    Task<> Play();
    bool NeedsHeart() const;
    void Start(bool isInfinityLife);
    Task<> Leave();
    static void ForgetWay();
    Task<> WatchForHeart();
    Task<> ExplainPowerUp();
    Task<> SkipQuest();
    Task<> TellTooLate();

    Ref<Label> Number, SubQuestTitle, StageTitleText;
    // The words for stages and master stages are those of the home screen.
    Ref<SceneObject> StageNumber, TitleStage, TitleMaster;
    Ref<SceneObject> WindowNormal, WindowHard, WindowMaster, WindowMonster;
    Ref<Image> Peeking; // peeks over the title
    Shared<Sprite> Cat, Monster;
    Ref<SceneObject> Goals, RewardRow, QuestRow, HeartChance, ToBeginnerEvent, ThinkMewkinHeart;
    List<Ref<RewardUnit>> Rewards;
    Ref<SubQuestUnitController> SubQuest;
    Ref<CockpitHeader> Header; // for tours: counts the material that the tour brings
    Ref<EmergencyQuestFrame> Quest;
    Ref<StagePlayLesson> Lessons;
    Ref<StagePlayBoosters> Boosters;
    Ref<StagePlayHearts> Hearts;
    Ref<StagePlayBonuses> Bonuses;
    Ref<StagePlayChance> Prize;
    Ref<PuzzleCampaignBlock> Campaign;
    Ref<PowUpBonusBlock> PowerUp;

    Callback<> m_Play, m_Cancel;
    uint32_t m_Busy = 0;
    int32_t m_PowerUpLevel = -1;   // the displayed level; below 0 if it is hidden
    bool m_HasHeartChance = false; // the player has watched an advert for a heart
    DESCRIBED(StagePlayPopup);
};
