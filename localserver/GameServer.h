#pragma once

#include "Call.h"
#include "EventCalendar.h"
#include "ServerClock.h"

#include <memory>
#include <mutex>
#include <thread>

// What the server does in place of an answer, for tests.
struct Fault {
    Text Path;         // for addresses with this part
    int32_t Count = 1; // so many times
    int32_t Status = 0;
    Text Body;       // sent as it is
    float Delay = 0; // seconds
    bool Drop = false;
    bool Lose = false; // it does what it is asked to, but nobody hears so
    DESCRIBED(Fault);
};

// A game server for one machine: it answers every operation of the game, keeps what players send, and hands out what
// the game downloads. It listens on the loopback device only.
//     GameServer server({.Content = "build/server"});
//     server.Start();
//     Use(server.Address());
class GameServer {
public:
    struct Options {
        Text Data;                 // the file that keeps everything; none to forget it
        Text Content;              // the folder with the downloads
        int Port = 0;              // 0 for a free one
        Text Word;                 // the server takes calls only below "/<word>", so that other users can make none
        bool TakesOrders = false;  // faults and the clock can be set from outside, at /control
        bool Remembers = false;    // the latest requests, for tests
        bool TellsRecords = false; // prints those of the analytics, a line for each
    };

    explicit GameServer(const Options& options);
    ~GameServer();

    void Start(); // throws when the port is taken
    void Wait();  // until it is stopped from outside
    int Port() const { return m_Port; }
    Text Address() const; // without the word, nor a slash at the end

    void Add(const Fault& fault);
    void EndFaults();
    void SetClockAhead(int64_t seconds) { m_ClockAhead = seconds; }
    void EndSubscription(const Text& orderId);

    struct Request {
        Text Method, Path, Session, Body;
        Dict<Text, Text> Query, Headers;
        Text Operation; // which the server took it for
    };
    struct Answer {
        int Status = 200;
        Text Body;
    };
    // The last calls that reached an operation, if it remembers them.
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
    ServerClock m_Clock{m_Store};
    Operations m_Operations;
    mutable std::mutex m_Lock;
    List<Fault> m_Faults;
    List<Request> m_Heard;
    std::atomic<int64_t> m_ClockAhead = 0;
    int m_Port = 0;
    std::unique_ptr<Http> m_Http;
    std::thread m_Thread;
};
