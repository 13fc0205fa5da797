/*
 * Keeps one shared set of hooks, whose defaults do nothing or return fixed values, so they can be
 * called before anything is assigned.
 */
#include "server/ServerHooks.h"

#include "engine/values/Static.h"

ServerHooks::ServerHooks()
    : GameState([] { return Text("Title"); }),
      IsErrorDialogOpen([] { return false; }),
      RestartGame([] {}),
      HasLoggedInAgain([] {}),
      LoginLog([](int32_t) { return Text("{}"); }),
      LogDevice([] {}),
      NotificationToken([] { return Text(""); }),
      IsStoreConnecting([] { return false; }) {}

ServerHooks& GetServerHooks() {
    static Static<ServerHooks> s_Hooks;
    return s_Hooks;
}
