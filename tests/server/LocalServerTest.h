#pragma once

#include "GameServer.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/platform/Device.h"
#include "engine/testing/GameTest.h"
#include "engine/web/WebWire.h"

// Base class for tests with the local server over real connections.
struct LocalServerTest : GameTest {
    GameServer Server{{.Content = Folders::Package() + "/../server", .Remembers = true}};

    LocalServerTest() {
        Start(Server);
        WebWire::Replace(nullptr);
        Device::Get().FixedReachability = Network::Local;
    }
    ~LocalServerTest() { Settings::Load(Folders::Package() + "/settings.ini"); }

    // Starts the server, and lets the game use it.
    static void Start(GameServer& server) {
        server.Start();
        const Text settings = Files::ReadText(Folders::Package() + "/settings.ini");
        const Text file = Folders::Temporary() + "/settings.ini";
        Files::Write(file, settings.Replace("http://127.0.0.1:8080", server.Address()));
        Settings::Load(file);
    }
    int Heard(const char* path) const {
        int count = 0;
        for (const GameServer::Request& request : Server.Heard()) count += request.Path.Contains(path);
        return count;
    }
    // Sets the server's clock to the next day on which such an event runs.
    void GoTo(const char* event) {
        constexpr int64_t Hour = 3600, Year = 365 * 24 * Hour;
        const int64_t now = std::time(nullptr);
        for (const auto& schedule : Server.Events().Between(now, now + Year)) {
            if (schedule.ScheduleType != event || schedule.InvalidAt < now + Hour) continue;
            Server.SetClockAhead(std::max<int64_t>(schedule.ValidAt + Hour - now, 0));
            return;
        }
        ADD_FAILURE() << "No " << event << " is planned";
    }
    // Runs frames until the condition is true, with short pauses for the server.
    void Await(const std::function<bool()>& test, std::source_location place = std::source_location::current()) {
        for (int i = 0; i < 10000 && !test(); ++i) {
            Frames();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        RunUntil(test, 1, place); // times out with a message that tells what is missing
    }
};
