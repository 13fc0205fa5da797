#pragma once

#include "events/frame/EventScreen.h"
#include "save/events/EventEatingContestSave.h"

class EatingContestAvatarInfo;
class EatingContestBoostIconController;
class EatingContestRenderController;
class EatingTeams;

// The booth before the noodle tables. Both teams eat, and a slice of fish cake goes towards those who are ahead. When
// it is over, the player hears who has won, who ate most, and what that has brought.
class EatingContestPopup : public EventScreen {
public:
    static Task<Left> Show(const GameEvent& event, Shared<EatingTeams> teams); // with new scores

    EatingContestPopup();
    ~EatingContestPopup() override;

    void OnClick_Reward();
    void OnClick_Boost();
    void OnScreenTouch() { m_IsTapped = true; } // leads on at any moment of the result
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

    // The result
    void ShowControls(bool isShown);
    Task<> TellResult();
    Task<> TellWinner();
    Task<> TellBestEater();
    Task<> Say(Text words, float seconds);
    Task<> Rest(float seconds);

    Shared<engine::Template> FieldObjectTemplate;
    List<Ref<EatingContestAvatarInfo>> avatars; // by their places
    List<Ref<Label>> groupNameText, groupPointText;
    List<Ref<SceneObject>> Controls, PlayControls; // that the result does without; the latter don't come back
    Ref<SceneObject> touchScreen, TapText;
    Ref<RectTransform> Noodle, Fishcake;
    Ref<SceneObject> Strand; // of it, from mouth to mouth
    Ref<Label> Words;
    Ref<EatingContestBoostIconController> boostController;

    Ref<EatingContestRenderController> m_Field; // none when it can't be shown
    Shared<EatingTeams> m_Teams;
    Shared<Data::User::EventEatingContestSave> m_Reached;
    bool m_IsTapped = false, m_IsEating = false, m_IsBoosted = false;
    bool m_HasToldResult = false, m_KnowsEnd = false; // the last scores
    float m_Lead = 0;                                 // of the rivals; -1 is the most of the player's team
    double m_Begins = 0;                              // at the latest
    DESCRIBED(EatingContestPopup);
};
