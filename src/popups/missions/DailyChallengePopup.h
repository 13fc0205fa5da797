#pragma once

#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Animator;
class Image;
class Label;
class ScrollView;
} // namespace engine
class AchievementUnitController;
class RewardUnit;
class UnitChallenge;

// Shows the daily missions with their treasure box, and the achievements.
class DailyChallengePopup : public PopupBase {
public:
    // Where the player wants to go to continue a mission.
    ENUM(SelectAction, int32_t, NONE, PLAY_NORMAL, PLAY_SUB, TAPEVENT);
    static Task<SelectAction> Show(bool opensAchievements = false);

    void Close() override; // does nothing while rewards are being given
    void Close(bool muteSe) override;
    void OnUpdate() override;

private:
    ENUM(eStateTab, int32_t, DailyChallenge, Achievement);
    struct Tab {
        Ref<SceneObject> Selected, Notice, Page;
        DESCRIBED(Tab);
    };

    void InitPopup(bool opensAchievements);
    void OnClickedTab(int32_t tab);
    void ShowTab(eStateTab tab);
    void SetNotice();
    bool IsBusy() const { return m_IsBusy || !IsPlayable(); }

    void InitDailyChallenge();
    void OnClic_MissionJump(const Ref<UnitChallenge>& row);
    void OnClic_MissionReceive(const Ref<UnitChallenge>& row);
    Task<> FlyKey(Ref<Image> of);
    void DropKeys();
    Task<> Receive(Ref<UnitChallenge> row);
    Task<> UseStock();
    Task<> OpenBox(List<WinEntry> found);
    Task<> MoveBox(const char* state);
    void TreasureBoxItemRedraw();
    void CountKeys();

    void InitAchievement();
    void OnAchievementReceive(const Ref<AchievementUnitController>& row);
    Task<> ReceiveAchievement(Ref<AchievementUnitController> row);

    List<Tab> Tabs;
    Ref<UnitChallenge> Challenge; // the template of the rows
    Ref<AchievementUnitController> Achievement;
    Ref<Transform> Challenges, Achievements;
    Ref<ScrollView> AchievementScroll;
    Ref<Label> RemainTime, KeyNum;
    Ref<Image> BoxKey;
    Ref<Transform> Keys; // the parent of the keys that fly to the box
    Ref<SceneObject> KeyEffect;
    Ref<Animator> Box;
    Ref<RewardUnit> BoxReward, BoxTickets;
    Ref<SceneObject> CloseForNew;       // shown once the day is over
    Ref<SceneObject> Explained, Locked; // Locked is shown until the player can have achievements
    List<Ref<SceneObject>> m_Rows;
    eStateTab m_Tab{};
    SelectAction m_Action{};
    bool m_IsBusy = false;
    DESCRIBED(DailyChallengePopup);
};
