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

// Offers the stage that StageLaunch has chosen: its goals, its rewards and what the player may take along. Each subject
// has a part of the dialog with a class of its own.
class StagePlayPopup : public PopupBase {
public:
    // What no tap may disturb.
    enum Busy : uint32_t {
        Playing = 1, // also while hearts are sold
        BoosterDialog = 2,
        Lesson = 4,
        Chance = 8,
        WatchingAdvert = 16,
        Leaving = 32,
        QuestSkip = 64,
        QuestTimeUp = 128,
        PowerUpDialog = 256,
    };
    // Sets a flag as long as it lives.
    class Holding {
    public:
        Holding(StagePlayPopup& popup, Busy flag) : m_Popup(popup), m_Flag(flag) { popup.m_Busy |= flag; }
        ~Holding() { m_Popup.m_Busy &= ~static_cast<uint32_t>(m_Flag); }
        Holding(const Holding&) = delete;

    private:
        StagePlayPopup& m_Popup;
        Busy m_Flag;
    };

    // One of the two is called. When it is play, the dialog has closed, and the start is paid and saved.
    static void Open(bool isRetry, const Callback<>& play, const Callback<>& cancel);

    bool IsBusy() const { return m_Busy != 0; }

    void OnClick_Play();
    void OnClick_EmergencyQuestCancel();
    void OnClick_HeartChance();
    void OnClickToBeginnerEvent();
    void OnClick_PowUp();

    using PopupBase::Close;
    void Close() override; // the player leaves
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
    void ShowPowerUp(); // its event may begin and end while the dialog is open
    Routine Opened();   // once it is open, and again whenever it comes back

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
    Ref<SceneObject> StageNumber, TitleStage, TitleMaster; // as the home calls it, too
    Ref<SceneObject> WindowNormal, WindowHard, WindowMaster, WindowMonster;
    Ref<Image> Peeking; // over the title
    Shared<Sprite> Cat, Monster;
    Ref<SceneObject> Goals, RewardRow, QuestRow, HeartChance, ToBeginnerEvent, ThinkMewkinHeart;
    List<Ref<RewardUnit>> Rewards;
    Ref<SubQuestUnitController> SubQuest;
    Ref<CockpitHeader> Header; // of a tour: how much the player has of its material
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
    int32_t m_PowerUpLevel = -1;   // as it is shown; below 0 for not at all
    bool m_HasHeartChance = false; // an advert was watched for a heart
    DESCRIBED(StagePlayPopup);
};
