#pragma once

#include "events/frame/EventScreen.h"
#include "save/events/EventEatingContestSave.h"

class EatingContestAvatarInfo;
class EatingContestBoostIconController;
class EatingContestRenderController;
class EatingTeams;

// The screen of an eating contest, in front of the noodle tables. Both teams eat, and a slice of fish cake moves
// towards the leading team. At the end the player sees the winners, the best eater and the prizes.
class EatingContestPopup : public EventScreen {
public:
    static Task<Left> Show(const GameEvent& event, Shared<EatingTeams> teams); // shows the screen with these new scores

    EatingContestPopup();
    ~EatingContestPopup() override;

    void OnClick_Reward();
    void OnClick_Boost();
    void OnScreenTouch() { m_IsTapped = true; } // continues at any moment of the result
    void PushBackKey() override;
    void OnUpdate() override;

protected:
    void Fill() override;
    Task<> Due() override;
    Task<> ShowHelp() override;

private:
    void ShowCards();
    void PlaceCards();
    void PlaceNoodle();
    void Eat();
    Task<> Explain();
    Task<> Start();
    Task<> BuyBoost();

    // --- The result
    void ShowControls(bool isShown);
    Task<> TellResult();
    Task<> TellWinner();
    Task<> TellBestEater();
    Task<> Say(Text words, float seconds);
    Task<> Rest(float seconds);

    Shared<engine::Template> FieldObjectTemplate;
    List<Ref<EatingContestAvatarInfo>> avatars; // by their places at the tables
    List<Ref<Label>> groupNameText, groupPointText;
    List<Ref<SceneObject>> Controls, PlayControls; // hidden during the result; PlayControls stay hidden afterwards
    Ref<SceneObject> touchScreen, TapText;
    Ref<RectTransform> Noodle, Fishcake;
    Ref<SceneObject> Strand; // the part between the mouths
    Ref<Label> Words;
    Ref<EatingContestBoostIconController> boostController;

    Ref<EatingContestRenderController> m_Field; // null if the scene can't be shown
    Shared<EatingTeams> m_Teams;
    Shared<Data::User::EventEatingContestSave> m_Reached;
    bool m_IsTapped = false, m_IsEating = false, m_IsBoosted = false;
    bool m_HasToldResult = false, m_KnowsEnd = false; // whether the final scores are known
    float m_Lead = 0;                                 // of the rivals; -1 is the largest lead of the player's team
    double m_Begins = 0;                              // the latest time at which the screen starts
    DESCRIBED(EatingContestPopup);
};
