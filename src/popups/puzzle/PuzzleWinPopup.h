#pragma once

#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class CanvasGroup;
class Label;
class Sprite;
} // namespace engine
struct WinParamter;
class PowUpBonusBlock;
class RewardBoxUnit;
class SubQuestUnitController;
class WinHeader;
class WinLesson;
class WinRanking;
class WinRewardItem;

// The result of a won stage: what it has brought, one thing after the other, and then the way on. A tap hurries it.
class PuzzleWinPopup : public PopupBase {
public:
    ENUM(ButtonType, int32_t, Normal, NextOnly, MapOnly);

    // Opens it over the stage. One of the two calls comes when the player has left it, or when it can't be shown.
    static void Show(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home,
                     bool openAnimeSkip = false, ButtonType type = ButtonType::Normal);

    bool IsSetupEnd = false; // the way on is open

    void OnClick_Next() { Leave(true); }
    void OnClick_Map() { Leave(false); }
    void OnClick_PowUp();
    void PushBackKey() override;
    void OnUpdate() override;

private:
    void InitPopup(const Shared<WinParamter>& wp, bool openanimeskip, const Callback<>& nextcb,
                   const Callback<>& closecb, ButtonType type);
    Routine Perform();   // however it ends, the buttons follow
    Task<> ShowChance(); // what was won besides the rewards has a dialog of its own
    Routine Cheer();     // the player's cat
    Task<> ShowEvent();  // a contest may have changed its leader
    Routine WaitSkippable(float seconds);
    Routine ShowRewards();
    Routine FlyGains();
    Routine ShowPowerUp(); // wins in a row
    Task<> OfferDoubleUp();
    Ref<WinRewardItem> Find(int32_t itemId) const; // in the row, but not as a reward of the stage
    void SetUpButtons();
    void Leave(bool toNext);
    Routine LeaveWithBox(Callback<> then);
    Routine ShowSubQuest();
    Routine FillBoxes();

    Ref<CanvasGroup> Panel;
    Ref<Label> StageName, Warning;
    Ref<Transform> Items;
    Ref<WinHeader> Header;
    Ref<WinRanking> Ranking;
    Ref<WinLesson> Lesson;
    Ref<PowUpBonusBlock> PowerUp;
    Ref<SceneObject> Next, Map;
    Ref<SceneObject> Board; // below the rewards, and hidden until they come
    Ref<SubQuestUnitController> SubQuest;
    Ref<Label> SubQuestComplete;
    Ref<RewardBoxUnit> JewelBox, RewardBox;
    Ref<WinRewardItem> Item;             // one of the row
    Shared<Sprite> HardLook, MasterLook; // of the button to such a stage

    List<Ref<WinRewardItem>> m_Items;
    Shared<WinParamter> m_Win;
    Routine m_Performance;
    Callback<> mNextCallBack, mCloseCallBack;
    ButtonType mType = ButtonType::Normal;
    bool mSkip = false, isNextOrClose = false;
    DESCRIBED(PuzzleWinPopup);
};
