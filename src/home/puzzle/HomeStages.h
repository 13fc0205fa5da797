#pragma once

#include "home/HomeGame.h"

class GameEvent;

// Leads the player from a play button to the start of a stage. Other code that offers a stage sets its kind in
// GetStageContext(), and then enters the state StagePlayPopup.
class HomeStages : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    // Called when a play button is tapped while it is lent to an event's dialog. The tap is ignored if it returns
    // false.
    using Hook = std::function<bool()>;
    Hook OnClickStagePlayButtonEvent, OnClickMasterStagePlayButtonEvent, OnClickComingsoonButtonEvent;
    bool IsJemTankQuestPlayState = false; // true while the jewel box's help leads the player to a stage
    bool IsSubQuestPlayState = false;

    void OnClick_StagePlayButton();
    void OnClick_MasterStagePlayButton();
    void OnClick_DisableStagePlayButtonCommingSoon();
    void OnClick_SubQuestStagePlayButton();

    // Offers the next stage that the player can play, of the main stages or the master quest.
    void OpenPlayPopup();
    void OpenNormalPlayPopup(); // offers only main stages, which give acorns

    // These also work while the home is busy, such as in a job of one of its states.
    void OpenPlayPopupFromJob();                 // does what OpenPlayPopup does
    void GoToStagePlayPopupState(bool isMaster); // offers the next stage of the master quest, or the next main one
    void OpenLatestStagePlayPopup();             // moves on to the newest stage first

    Task<> OnStagePlayPopup_Enter();
    Callback<bool> OnDecided; // called once with whether the player plays the next stage that is offered
    // Offers a stage of this event. Returns false if the player doesn't play it.
    Task<bool> PlayOfEvent(const GameEvent& event);
    // Shows an advert before the dialog of a stage, if the server demands one. Returns false if the player refuses to
    // watch it, and so to play. Call it before each such dialog.
    static Task<bool> WatchAdvertBeforeStage();

    bool CanPlayMasterQuest() const;

private:
    bool MayClick(const Hook& event) const;
    bool IsOver() const;
    bool IsMasterNext() const; // true if the player can play the master quest, but no main stage
    static Task<> WarnOfMonster();
    Task<bool> Offer(Task<bool> choice, const GameEvent* event = nullptr); // returns whether the player plays it
};
