#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Routine.h"

// Measures play sessions and loading times for the analytics, and provides the ids that connect the records of one play
// of a stage.
class ActionLogManager : public SceneSingleton<ActionLogManager> {
public:
    // The loading times that are measured, until the player can continue.
    ENUM(FirebaseTimeType, int32_t, BootToTapToPlay, Loading_TitleToHome, Loading_HomeToPuzzle, Loading_PuzzleToPuzzle,
         Loading_PuzzleToHome, Loading_GameToTitle);

    Text playid = "";           // id of the current play of a stage
    Text mediaid = "";          // id of the current advert
    int64_t chargeListType = 0; // the CHARGE_LIST_TYPE of the latest opened shop
    void UpdatePuzzlePlayID();
    void UpdateAdMediaID();

    // These start or end a session, which lasts until the game is paused. The time on the island and in stages is
    // measured separately. When a session starts, it continues the measurement that the end of the last one has
    // stopped.
    void SetPlaySessionsTime(bool finish);
    void SetPlaySessionsTimeMap(bool finish);
    void SetPlaySessionsTimePuzzle(bool finish);
    void PlaySessionLog();

    // Starting a running measurement, or stopping one that isn't running, does nothing.
    void StartFirebaseTime(FirebaseTimeType type);
    void StopFirebaseTime(FirebaseTimeType type);

    void LateAwake() override;
    void OnStart() override { StartRoutine(Start()); }
    void OnPause(bool paused) override;
    void OnQuit() override;

private:
    // Measures the time that the player spends in one place.
    struct StayTimer {
        Nullable<double> Since; // empty while it is stopped
        double Seconds = 0;
        void Set(bool finish);
    };

    Routine Start();
    void UpdateAdvertisingId();

    bool IsInitilized = false;         // true once the save is loaded
    Nullable<double> m_Begun, m_Ended; // in real time, since a log-in may correct the clock meanwhile
    StayTimer m_Map, m_Puzzle;
    StayTimer* m_Stopped = nullptr; // the timer that the end of the session has stopped
    Dict<FirebaseTimeType, double> FirebaseTimeDic = Dict<FirebaseTimeType, double>::Empty(); // start times
    Text tempIDFA = ""; // the advertising id that the server has received
    DESCRIBED(ActionLogManager);
};
