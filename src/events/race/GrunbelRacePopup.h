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

// The race: both run for the acorn as far as their scores say. When one of them has got there, the player sees the goal
// and takes his prize.
class GrunbelRacePopup : public EventScreen {
public:
    // Over the result of a stage it stays behind the screen.
    static Task<Left> Show(const GameEvent& event, Shared<RaceDuel> duel, bool isOverResult = false);

    void OnClick_Play(); // what there is to win
    void OnClick_GetReward();
    void OnClick_Skip(); // the show that goes on
    void OnUpdate() override;

protected:
    void Fill() override;
    Task<> Due() override;
    Task<> ShowHelp() override;
    bool IsThrough() const override { return false; } // the next race may come

private:
    // One of the two sides.
    struct Side {
        Ref<GrunbelRaceUserUnitController> Card;
        Ref<RectTransform> Face, Way; // on the map of the way
        Ref<engine::RawImage> Icon;   // on the face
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
    Ref<SceneObject> LeftIcon, RightIcon; // where the rival is when he runs out of sight
    Ref<SceneObject> PlayButton, PuzzlePlayButton, GetRewardButton, CloseButton, InfoButton, Skip, Minimap, BlockTime;
    Ref<Label> PerformanceText;
    List<Ref<RewardUnit>> Items; // won
    Ref<PortraitStudio> Portraits;
    Shared<Template> FieldObjectTemplate;

    Shared<RaceDuel> m_Duel;
    Ref<GrunbelRaceField> m_Field;
    List<WinEntry> m_Won;
    bool m_HasBegun = false, m_IsSkipping = false, m_IsDone = false;
    DESCRIBED(GrunbelRacePopup);
};
