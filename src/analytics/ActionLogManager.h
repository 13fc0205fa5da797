#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Routine.h"

// Follows the game for the analytics: when it is played, how long the player waits for it, and which records belong to
// one play of a stage.
class ActionLogManager : public SceneSingleton<ActionLogManager> {
public:
    // What is measured until the player can go on.
    ENUM(FirebaseTimeType, int32_t, BootToTapToPlay, Loading_TitleToHome, Loading_HomeToPuzzle, Loading_PuzzleToPuzzle,
         Loading_PuzzleToHome, Loading_GameToTitle);

    Text playid = "";           // of the present play of a stage
    Text mediaid = "";          // of the present advert
    int64_t chargeListType = 0; // the CHARGE_LIST_TYPE of the shop that was opened last
    void UpdatePuzzlePlayID();
    void UpdateAdMediaID();

    // A session is the time from one pause of the game to the next. It goes on where it was stopped: on the island, in
    // a stage, or in neither.
    void SetPlaySessionsTime(bool finish);
    void SetPlaySessionsTimeMap(bool finish);
    void SetPlaySessionsTimePuzzle(bool finish);
    void PlaySessionLog();

    // The second start of what runs, and the end of what does not, do nothing.
    void StartFirebaseTime(FirebaseTimeType type);
    void StopFirebaseTime(FirebaseTimeType type);

    void LateAwake() override;
    void OnStart() override { StartRoutine(Start()); }
    void OnPause(bool paused) override;
    void OnQuit() override;

private:
    // Counts the seconds that the player spends in one place.
    struct StayTimer {
        Nullable<double> Since; // none while it stands still
        double Seconds = 0;
        void Set(bool finish);
    };

    Routine Start();
    void UpdateAdvertisingId();

    bool IsInitilized = false;         // the save is there
    Nullable<double> m_Begun, m_Ended; // in real time, since a log-in may correct the clock in between
    StayTimer m_Map, m_Puzzle;
    StayTimer* m_Stopped = nullptr; // by the end of the session
    Dict<FirebaseTimeType, double> FirebaseTimeDic = Dict<FirebaseTimeType, double>::Empty(); // when they began
    Text tempIDFA = ""; // the advertising id that the server knows
    DESCRIBED(ActionLogManager);
};
