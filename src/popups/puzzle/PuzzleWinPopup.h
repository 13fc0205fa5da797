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

// The result of a won stage: presents the gains one after the other, and then the buttons to continue. A tap skips the
// animations.
class PuzzleWinPopup : public PopupBase {
public:
    ENUM(ButtonType, int32_t, Normal, NextOnly, MapOnly);

    // Opens the dialog above the stage, with openAnimeSkip at once instead of after a pause. Calls "next" or "home"
    // when the player leaves it, or "next" if it can't be shown.
    static void Show(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home,
                     bool openAnimeSkip = false, ButtonType type = ButtonType::Normal);

    bool IsSetupEnd = false; // the buttons to continue are available

    void OnClick_Next() { Leave(true); }
    void OnClick_Map() { Leave(false); }
    void OnClick_PowUp();
    void PushBackKey() override;
    void OnUpdate() override;

private:
    void InitPopup(const Shared<WinParamter>& wp, bool openanimeskip, const Callback<>& nextcb,
                   const Callback<>& closecb, ButtonType type);
    Routine Perform();   // runs the whole presentation; the buttons appear even if it fails
    Task<> ShowChance(); // opens the dialog for a prize that was won besides the rewards
    Routine Cheer();     // animates the player's cat
    Task<> ShowEvent();  // shows what the win has changed in an event, such as a contest's new leader
    Routine WaitSkippable(float seconds);
    Routine ShowRewards();
    Routine FlyGains();
    Routine ShowPowerUp(); // shows the winning streak
    Task<> OfferDoubleUp();
    Ref<WinRewardItem> Find(int32_t itemId) const; // finds the item, but skips tokens from the stage's reward table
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
    Ref<SceneObject> Board; // behind the rewards; hidden until they appear
    Ref<SubQuestUnitController> SubQuest;
    Ref<Label> SubQuestComplete;
    Ref<RewardBoxUnit> JewelBox, RewardBox;
    Ref<WinRewardItem> Item;             // the template of the row's items
    Shared<Sprite> HardLook, MasterLook; // the next button's images for hard and master stages

    List<Ref<WinRewardItem>> m_Items;
    Shared<WinParamter> m_Win;
    Routine m_Performance;
    Callback<> mNextCallBack, mCloseCallBack;
    ButtonType mType = ButtonType::Normal;
    bool mSkip = false, isNextOrClose = false;
    DESCRIBED(PuzzleWinPopup);
};
