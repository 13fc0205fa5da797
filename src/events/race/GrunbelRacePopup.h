#pragma once

#include "events/frame/EventScreen.h"
#include "puzzle/results/WinEntries.h"

namespace engine {
class RawImage;
}
class GrunbelRaceField;
class GrunbelRaceUserUnitController;
class PortraitStudio;
class RaceDuel;
class RewardUnit;

// The screen of a race: both pigs run as far as their scores say. When one has reached the goal, the player sees the
// finish and gets a prize.
class GrunbelRacePopup : public EventScreen {
public:
    // If isOverResult is true, the result of a stage stays behind the screen.
    static Task<Left> Show(const GameEvent& event, Shared<RaceDuel> duel, bool isOverResult = false);

    void OnClick_Play(); // opens the list of prizes
    void OnClick_GetReward();
    void OnClick_Skip();         // skips the current animation
    void PushBackKey() override; // presses the button that leads on
    void OnUpdate() override;

protected:
    void Fill() override;
    Task<> Due() override;
    Task<> ShowHelp() override;
    bool IsThrough() const override { return false; } // another race may follow

private:
    // The widgets of one racer.
    struct Side {
        Ref<GrunbelRaceUserUnitController> Card;
        Ref<RectTransform> Face, Way; // on the map
        Ref<engine::RawImage> Icon;   // the portrait
        DESCRIBED(Side);
    };
    enum class Buttons { None, Race, Prize, End };

    void ShowRacers(bool fromStart);
    void ShowWay(int32_t side, float share, float seconds);
    void ShowFar();
    void ShowButtons(Buttons which);
    Task<> Perform();
    Task<> Begin();
    Task<> SeeEnd();
    Task<> Decide();
    Task<> Announce(const char* text, float seconds);
    void ShowPrizes();
    Task<> TakePrize();

    List<Side> Sides;                     // the player's first
    Ref<SceneObject> LeftIcon, RightIcon; // on which side the rival is, when out of sight
    Ref<SceneObject> PlayButton, PuzzlePlayButton, GetRewardButton, CloseButton, InfoButton, Skip, Minimap, BlockTime;
    Ref<Label> PerformanceText;
    List<Ref<RewardUnit>> Items; // the prizes
    Ref<PortraitStudio> Portraits;
    Shared<Template> FieldObjectTemplate;

    Shared<RaceDuel> m_Duel;
    Ref<GrunbelRaceField> m_Field;
    List<WinEntry> m_Won;
    bool m_HasBegun = false, m_IsSkipping = false, m_IsDone = false;
    DESCRIBED(GrunbelRacePopup);
};
