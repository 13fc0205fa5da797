#pragma once

#include "home/HomeGame.h"

class GameEvent;

// The road from a wish to play to the start of the stage. Whoever sends the player there says in GetStageContext()
// which kind of stage it is to be, and goes to the state StagePlayPopup.
class HomeStages : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // Dialogs of events that show the play buttons too may refuse a tap, or take it over.
    using Hook = std::function<bool()>;
    Hook OnClickStagePlayButtonEvent, OnClickMasterStagePlayButtonEvent, OnClickComingsoonButtonEvent;
    bool IsJemTankQuestPlayState = false; // the help of the box with jewels leads to a stage
    bool IsSubQuestPlayState = false;

    void OnClick_StagePlayButton();
    void OnClick_MasterStagePlayButton();
    void OnClick_DisableStagePlayButtonCommingSoon();
    void OnClick_SubQuestStagePlayButton();

    // To the next stage of whichever kind the player can play.
    void OpenPlayPopup();
    void OpenNormalPlayPopup(); // of the main ones alone, which give acorns
    // The same for a dialog of the home, which is busy with it.
    void GoToStagePlayPopupState();
    void OpenLatestStagePlayPopup(); // after moving on to where the player has never been

    Task<> OnStagePlayPopup_Enter();
    Callback<bool> OnDecided; // for the next stage that is offered: whether the player plays it
    // One of the event's own stages. False when the player doesn't want to.
    Task<bool> PlayOfEvent(const GameEvent& event);
    // The server may want an advert shown before the dialog of a stage. False when the player doesn't want to watch it,
    // and thus not to play. Whoever opens such a dialog asks first.
    static Task<bool> WatchAdvertBeforeStage();

    bool CanPlayMasterQuest() const;

private:
    bool MayClick(const Hook& event) const;
    bool IsOver() const;
    static Task<> WarnOfMonster();
    Task<bool> Offer(Task<bool> choice, const GameEvent* event = nullptr); // whether it is played
};
