#pragma once

#include "Call.h"
#include "EventCalendar.h"
#include "ServerClock.h"

#include <memory>
#include <mutex>
#include <thread>

// A failure that the server simulates in place of a response, for tests.
struct Fault {
    Text Path;         // applies to addresses that contain this
    int32_t Count = 1; // the number of calls to fail
    int32_t Status = 0;
    Text Body;       // sent unchanged
    float Delay = 0; // seconds
    bool Drop = false;
    bool Lose = false; // handles the call, but sends no response
    DESCRIBED(Fault);
};

// A game server for one machine: it handles all operations of the game, stores what players send, and serves the
// downloads. It listens on the loopback device only.
//     GameServer server({.Content = "build/server"});
//     server.Start();
//     Use(server.Address());
class GameServer {
public:
    struct Options {
        Text Data;    // the database file; empty to store nothing
        Text Content; // the folder with the downloads
        int Port = 0; // 0 for a free one
        // If set, the server only accepts calls below "/<word>", which keeps out other users of the machine.
        Text Word;
        // When the program was built, in Unix seconds. Much earlier times of the machine are wrong. 0 to accept all.
        int64_t Built = 0;
        bool TakesOrders = false;  // allows clients to set faults and the clock at /control
        bool Remembers = false;    // keeps the latest requests, for tests
        bool TellsRecords = false; // prints the analytics records, one per line
    };

    explicit GameServer(const Options& options);
    ~GameServer();

    void Start(); // throws if the port is taken
    void Wait();  // blocks until the server is stopped from outside
    int Port() const { return m_Port; }
    Text Address() const; // without the word and without a slash at the end

    void Add(const Fault& fault);
    void EndFaults();
    void SetClockAhead(int64_t seconds) { m_ClockAhead = seconds; }
    void EndSubscription(const Text& orderId);

    struct Request {
        Text Method, Path, Session, Body;
        Dict<Text, Text> Query, Headers;
        Text Operation; // the operation that handled it
    };
    struct Answer {
        int Status = 200;
        Text Body;
    };
    // Returns the latest requests that reached an operation. Empty unless the server was told to remember them.
    List<Request> Heard() const;
    const EventCalendar& Events() const { return m_Events; }
    Answer Handle(const Request& request);

private:
    struct Http;

    void AddSignIn(const std::string& callRoot);
    const AppServer::Endpoint* Find(const Request& request, List<Text>& inputs) const;
    Answer Do(const AppServer::Endpoint& endpoint, const Request& request, const List<Text>& inputs);
    Nullable<Fault> TakeFault(const Text& path);

    const Options m_Options;
    const EventCalendar m_Events;
    Store m_Store;
    ServerClock m_Clock{m_Store, m_Options.Built};
    Operations m_Operations;
    mutable std::mutex m_Lock;
    List<Fault> m_Faults;
    List<Request> m_Heard;
    std::atomic<int64_t> m_ClockAhead = 0;
    int m_Port = 0;
    std::unique_ptr<Http> m_Http;
    std::thread m_Thread;
};
