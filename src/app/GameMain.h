#pragma once

#include "core/SceneSingleton.h"
#include "core/UpdateOrders.h"
#include "engine/async/Routine.h"
#include "engine/async/Subject.h"

class GameStateManager;

// The main object of the program: it brings up what everything else needs, hears when the game goes to the background
// and comes back, and ends it.
class GameMain : public SceneSingleton<GameMain> {
public:
    static constexpr int UpdateOrder = UpdateOrders::Main;

    static inline Static<bool> IsLoaded;         // the start is over
    static inline Static<bool> InitGameFinished; // states of the game may begin
    static inline Static<bool> IsQuitting;

    static Ref<GameStateManager> StateManager();

    Observable<bool> OnAppFocus() const { return m_OnAppFocus; }
    Observable<bool> OnAppPause() const { return m_OnAppPause; } // true when the game goes to the background

    void InitGame();
    // Something that ships with the game and that no screen can do without is not there, or can't be unpacked.
    static void EndIncomplete();
    // Ends the program, and opens an address in its place if there is one.
    static void ApplicationQuit(const Text& openURL = {});
    // One of the platform's achievements; nothing before the start is over.
    static void GPGSUnlockAchievement(const Text& id);

    void LateAwake() override;
    void OnStart() override { StartRoutine(Start()); }
    void OnUpdate() override;
    void OnPause(bool paused) override;
    void OnFocus(bool focused) override { m_OnAppFocus.Next(focused); }
    void OnQuit() override;

private:
    // What must be free before the game can show anything, or 0 when there is room.
    static int64_t MegabytesToUnpack();
    Routine Start();
    Routine PrepareFonts();
    Routine StartAdverts();
    Routine Quit(Text openURL);

    Subject<bool> m_OnAppFocus, m_OnAppPause;
    DESCRIBED(GameMain);
};
