#pragma once

#include "core/SceneSingleton.h"
#include "core/UpdateOrders.h"
#include "engine/async/Routine.h"
#include "engine/async/Subject.h"

class GameStateManager;

// The main object of the program. It initializes everything else, notifies others when the game goes to the background
// and comes back, and ends the program.
class GameMain : public SceneSingleton<GameMain> {
public:
    static constexpr int UpdateOrder = UpdateOrders::Main;

    static inline Static<bool> IsLoaded;         // true once the start is finished
    static inline Static<bool> InitGameFinished; // true once game states may start
    static inline Static<bool> IsQuitting;

    static Ref<GameStateManager> StateManager();

    Observable<bool> OnAppFocus() const { return m_OnAppFocus; }
    Observable<bool> OnAppPause() const { return m_OnAppPause; } // true when the game goes to the background

    void InitGame();
    // Reports that indispensable built-in data is missing or can't be unpacked, and ends the program.
    static void EndIncomplete();
    // Ends the program. If there is an address, opens it in the browser.
    static void ApplicationQuit(const Text& openURL = {});
    // Unlocks an achievement of the platform. Does nothing before the start is finished.
    static void GPGSUnlockAchievement(const Text& id);

    void LateAwake() override;
    void OnStart() override { StartRoutine(Start()); }
    void OnUpdate() override;
    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;
    void OnQuit() override;

private:
    // Returns the storage that must be freed before the game can show anything, or 0 if there is enough.
    static int64_t MegabytesToUnpack();
    Routine EndWhenReplaced();
    Routine Start();
    Routine PrepareFonts();
    Routine StartAdverts();
    Routine Quit(Text openURL);

    Subject<bool> m_OnAppFocus, m_OnAppPause;
    bool m_HasFocus = true;
    DESCRIBED(GameMain);
};
