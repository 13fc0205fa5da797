/*
 * Benchmarks requests from the game's client code to a server process on the same machine.
 * ServerProcess starts the server and learns its address from what it prints first. The benchmark
 * puts that address into a copy of the settings, loads the copy, logs in for a session id, and
 * then sends the measured calls, before it loads the original settings again.
 */
#include "core/Prelude.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/platform/Device.h"
#include "engine/testing/Driver.h"
#include "server/Api.h"
#include "server/AppServer.h"
#include "server/records/SessionRecords.h"

#include <benchmark/benchmark.h>

#include <sys/wait.h>
#include <unistd.h>
#include <csignal>
#include <cstdio>
#include <thread>

namespace {

// Runs the server in a separate process, so that its work isn't measured.
struct ServerProcess {
    ServerProcess() {
        const std::string program = Folders::Package().Str() + "/../localserver";
        int ends[2];
        if (pipe(ends) != 0) throw Error(ErrorKind::Io, "no pipe to the server");
        Id = fork();
        if (Id == 0) {
            dup2(ends[1], STDOUT_FILENO);
            execl(program.c_str(), program.c_str(), nullptr);
            // Reached only if execl fails. Ends the child at once, without running exit handlers
            // or flushing buffers copied from the parent.
            _exit(1);
        }
        // The parent has to close its copy of the writing end, or the read below would wait
        // forever if the server ended without printing anything.
        close(ends[1]);
        char line[100];
        const ssize_t length = read(ends[0], line, sizeof(line));
        close(ends[0]);
        // Zero means that the server ended without output, -1 that reading failed, and 1 leaves
        // nothing once the line's last byte is dropped below.
        if (length <= 1) throw Error(ErrorKind::Io, program + " does not start");
        Address = std::string(line, length - 1);
    }
    ~ServerProcess() {
        kill(Id, SIGTERM);
        // Waits for the server to end, so that no zombie process is left behind.
        waitpid(Id, nullptr, 0);
    }
    pid_t Id;
    Text Address;
};

} // namespace

// Measures 1,000 calls, 50 at a time. Only the game's processor time counts; the reported milliseconds are microseconds
// per call.
static void ServerCalls(benchmark::State& state) {
    const ServerProcess server;
    Driver game;
    const Text own = Folders::Package() + "/settings.ini", file = Folders::Temporary() + "/settings.ini";
    Files::Write(file, Files::ReadText(own).Replace("http://127.0.0.1:8080", server.Address));
    Settings::Load(file);
    WebWire::Replace(nullptr);
    Device::Get().FixedReachability = Network::Local;
    // Runs game frames until the test holds. The sleep between them costs hardly any processor
    // time, which is what this benchmark counts.
    const auto await = [&](const std::function<bool()>& test) {
        while (!test()) {
            game.Frames();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    const auto login = AppServer::Send(AppServer::API::PostLogin, {tavro_App_API::LoginDevicesRequest{.Uuid = "ann"}});
    await([&] { return login->IsDone(); });
    tavro_App_API::LoginDevicesResponse::SetSessionId(
        login->ResponseObject.As<tavro_App_API::LoginDevicesResponse>()->SessionID);

    int lost = 0;
    for (auto _ : state) {
        int sent = 0;
        List<Shared<AppServer::RequestHandle>> open;
        await([&] {
            open.RemoveIf([&](const auto& handle) {
                lost += handle->IsDone() && !handle->IsSuccess();
                return handle->IsDone();
            });
            // Refills the open requests: if 3 of 50 are done, 3 more are sent, until 1,000 are
            // reached. The round ends when the last of them is done.
            for (; sent < 1000 && open.Count() < 50; ++sent) open.Add(AppServer::Send(AppServer::API::GetPresents, {}));
            return sent == 1000 && open.IsEmpty();
        });
    }
    state.counters["lost"] = lost;
    Settings::Load(own);
}
BENCHMARK(ServerCalls)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);
