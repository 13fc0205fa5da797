/*
 * Answers a game's HTTP calls on the loopback device, and also serves its web pages, adverts,
 * pictures, downloads and sign-in form. Start registers the routes and runs the library's listener
 * on m_Thread; the general route turns an HTTP request into a Request, lets TakeFault spoil it if
 * a test asked for that, and passes it to Handle. Handle carries out control orders itself, or has
 * Find choose the endpoint and Do run its operation on m_Store. Library threads run the handlers
 * at the same time, so m_Lock guards the store, the faults and the remembered requests. Find and
 * Do expect their caller to hold it, while TakeFault and Handle lock it themselves and so can't be
 * called under it.
 */
#include "GameServer.h"

#include "Accounts.h"
#include "DataFile.h"
#include "Neighbours.h"
#include "Pages.h"
#include "Payments.h"
#include "SignIn.h"
#include "core/define/Common.h"
#include "engine/platform/Device.h"
#include "engine/text/Characters.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/web/WebRequest.h"
#include "server/Api.h"
#include "shop/adverts/PictureAdverts.h"

#include <httplib.h>

#include <atomic>
#include <random>

using AppServer::API;
using AppServer::Endpoint;
using namespace tavro_App_API;

DESCRIBE(Fault, FIELD(Path), FIELD(Count), FIELD(Status), FIELD(Body), FIELD(Delay), FIELD(Drop), FIELD(Lose));

namespace {

constexpr size_t LargestBody = 16 << 20; // enough for a whole save
// This is the number of threads in the pool, as a connection occupies one until it is closed.
constexpr size_t MostConnections = 32;   // at the same time; further ones are queued

// Gives the method's name as HTTP spells it, for the comparison in Find. Whatever is neither Get
// nor Post becomes "PUT", so a further WebMethod needs its own case here.
const char* NameOf(WebMethod method) {
    return method == WebMethod::Get ? "GET" : method == WebMethod::Post ? "POST" : "PUT";
}

// True for calls that log in, and for those that the game sends before it logs in.
bool NeedsNoSession(API id) {
    // Do lets these calls pass with an absent Call.Player, so an operation listed here must work
    // without a player.
    return id == API::PostLogin || id == API::GetMaintenanceCheck || id == API::GetVersionCheck ||
           id == API::PutActionLog;
}

// False for requests that a web page in the player's browser may have sent: they have an Origin header, or name another
// host. The port isn't compared, since it may be that of a tunnel. Also refuses compressed and chunked bodies, which
// could exceed the size limit.
bool IsOfGame(const httplib::Request& request) {
    return Device::IsThisMachine(request.get_header_value("Host")) && !request.has_header("Origin") &&
           !request.has_header("Content-Encoding") && !request.has_header("Transfer-Encoding");
}

// What a page or an advert says in one language. Adverts use the title and content only.
struct PageText {
    Text Title, Content;
    Text Winner;                 // names the winner of the last vote, for its page
    Dict<Text, Text> Candidates; // their names, by id
    DESCRIBED(PageText);
};
DESCRIBE(PageText, FIELD(Title), FIELD(Content), FIELD(Winner), FIELD(Candidates));
// An entry of pages.json or of adverts.json. For an advert, In is the file name of its picture
// instead of a part of an address.
struct Page {
    Text In; // the page is shown for addresses that contain this
    Dict<Text, PageText> Texts;
    DESCRIBED(Page);

    void AfterRead() {
        // PageFor and NextAdvert fall back to the English text without checking that it exists.
        if (!Texts.Contains("en")) ThrowError(ErrorKind::Format, "there is no text in English");
    }
};
DESCRIBE(Page, FIELD(In), FIELD(Texts));

// Builds the HTML page for a path, or returns an empty text if no entry fits. The first entry
// whose In occurs anywhere in the path wins, so in pages.json an entry for "terms/shop" has to
// stand before one for "terms".
Text PageFor(const Text& path, const Text& accepted,
             const std::function<Text(const List<Text>& candidates)>& findWinner) {
    constexpr const char* File = "pages.json";
    for (const Page& page : DataFile::ReadEntries<Page>(File, DataFile::Read(File))) {
        if (!path.Contains(page.In)) continue;
        const PageText* text = page.Texts.Find(LanguageOf(accepted));
        if (!text) text = &page.Texts["en"];
        Text content = text->Content;
        List<Text> candidates;
        for (const auto& [id, name] : text->Candidates) candidates.Add(id);
        // Only pages with candidates ask for a winner, which spares the others the wait for the
        // server's lock. The winner must be one of the given ids, since its name is looked up by
        // it. The sentence goes before the content: "Mia won" and "Vote again" become "Mia
        // won<p>Vote again".
        if (const Text winner = candidates.IsEmpty() ? Text("") : findWinner(candidates); !winner.IsEmpty())
            content = Format(text->Winner, text->Candidates[winner]) + "<p>" + content;
        // Title and content are inserted as they are, so the texts in pages.json may contain
        // markup.
        return "<!doctype html><meta charset=utf-8><title>" + text->Title + "</title><h1>" + text->Title + "</h1><p>" +
               content;
    }
    return "";
}

// Returns the next advert; empty if there is none. The island's cats appear in turns.
Text NextAdvert(const Text& server, const Text& accepted) {
    constexpr const char* File = "adverts.json";
    const auto adverts = DataFile::ReadEntries<Page>(File, DataFile::Read(File));
    if (adverts.IsEmpty()) return "";
    // Starts at a random advert and is atomic, because several library threads may get here
    // without a lock. With 3 adverts, the values 7, 8 and 9 choose the indexes 1, 2 and 0. The
    // unsigned division keeps the index from becoming negative.
    static std::atomic<uint32_t> s_Next = std::random_device()();
    const Page& advert = adverts[static_cast<int>(s_Next++ % static_cast<uint32_t>(adverts.Count()))];
    const PageText* text = advert.Texts.Find(LanguageOf(accepted));
    if (!text) text = &advert.Texts["en"];
    // The picture's address leads to the "/pictures" mount point that Start sets up.
    return Json::Write(PictureAdverts::Notice{
        .Picture = server + "/pictures/" + advert.In, .Title = text->Title, .Content = text->Content});
}

void TellRecords(const Call& call, ResponseBase&) {
    for (const ActionLog& record : call.Read<PutActionLogRequest>().Logs)
        std::printf("%s %s\n", record.FlagName.Str().c_str(), record.FlagBody.Str().c_str());
    // Output to a pipe or file is buffered, so without this a program that reads along would get
    // the records late.
    std::fflush(stdout);
}

} // namespace

// Looks only at the first language of an Accept-Language header and ignores the rest.
// "en-US,en;q=0.9" gives "en", "zh-TW" gives "zh-hant" and "zh-CN" gives "zh-hans". The result is
// a key of Page::Texts.
Text LanguageOf(const Text& accepted) {
    const Text first = ToLower(Split(accepted, ",")[0]);
    if (first.StartsWith("zh"))
        return first.Contains("hant") || first.Contains("tw") || first.Contains("hk") ? "zh-hant" : "zh-hans";
    return first.Slice16(0, 2);
}

// Derives from the library's server to reach its protected socket. LetManyWait needs a bound
// socket, so Start calls it after binding.
struct GameServer::Http : httplib::Server {
    // Enlarges the queue of waiting connections. The library's default is 5, and further clients retry only after a
    // second.
    void LetManyWait() { ::listen(svr_sock_, 128); }
};

Text RandomCode(int groups) {
    static std::random_device random; // from the system, since these codes give access to accounts
    constexpr std::string_view Letters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";
    std::string code;
    for (int i = 0; i < groups * 4; ++i) {
        if (i > 0 && i % 4 == 0) code += '-';
        code += Letters[random() % Letters.size()];
    }
    return code;
}

// The initializer of m_Clock uses m_Store and m_Options, so the class must keep declaring it after
// them.
GameServer::GameServer(const Options& options) : m_Options(options), m_Events(options.Content), m_Store(options.Data) {
    for (const auto add :
         {AddAccounts, AddFriends, AddBackups, AddGoods, AddPayments, AddContests, AddLoginBonuses, AddTeamEvents})
        add(m_Operations);
    if (options.TellsRecords) m_Operations.Put(API::PutActionLog, TellRecords);
    // Runs before Start, so no call finds a store without the neighbours and first events. It
    // needs neither m_Lock, as no other thread knows the server yet, nor m_ClockAhead, which is
    // still 0.
    m_Store.Change([this] {
        Neighbours::MoveIn(m_Store, m_Clock.Now());
        NoteFirstEvents(m_Store, m_Options.Content, m_Clock.Now());
    });
}

// The stop must come first, because the thread only ends when the listener does. Both checks are
// needed: m_Http is null if Start was never called, and the thread isn't joinable after Wait or
// after a Start that threw.
GameServer::~GameServer() {
    if (m_Http) m_Http->stop();
    if (m_Thread.joinable()) m_Thread.join();
}

// Has the real port only once Start has bound it.
Text GameServer::Address() const { return "http://127.0.0.1:" + ToText(m_Port); }

// The routes are complete before the thread starts. The library takes the first route that
// matches, so those for ".*" have to be registered last.
void GameServer::Start() {
    m_Http = std::make_unique<Http>();
    m_Http->set_payload_max_length(LargestBody);
    // Closes connections after each response, since an idle one would block a thread.
    m_Http->set_keep_alive_max_count(1);
    // A client that connects and sends nothing gives its thread back after a second.
    m_Http->set_read_timeout(1);
    m_Http->new_task_queue = [] { return new httplib::ThreadPool(MostConnections); };
    // Begins and ends with a slash: the word "abc" gives "/abc/".
    const std::string callRoot = m_Options.Word.IsEmpty() ? "/" : "/" + m_Options.Word.Str() + "/";
    // Runs before the body is read.
    m_Http->set_pre_routing_handler([callRoot](const httplib::Request& from, httplib::Response& to) {
        // GET requests pass without the word, as pages, pictures and downloads are fetched without
        // it. The general route checks it again for the remaining ones.
        if (IsOfGame(from) && (from.method == "GET" || from.path.starts_with(callRoot)))
            return httplib::Server::HandlerResponse::Unhandled;
        to.status = 403;
        return httplib::Server::HandlerResponse::Handled;
    });
    if (!m_Options.Content.IsEmpty()) m_Http->set_mount_point("/content", m_Options.Content.Str());
    m_Http->set_mount_point("/pictures", LOCALSERVER_DATA "/pictures");
    // Serves the pages that the game opens in its web view: terms, help and the like.
    m_Http->Get("/(content/Web|content/Terms|notice|store|site|share|apps).*",
                [this](const httplib::Request& from, httplib::Response& to) {
                    // Takes the lock only for the look into the store, not while the page is read
                    // and put together.
                    const auto findWinner = [this](const List<Text>& candidates) {
                        const std::lock_guard guard(m_Lock);
                        return WinnerOfVote(m_Store, candidates, m_Clock.Now() + m_ClockAhead);
                    };
                    const Text page = PageFor(from.path, from.get_header_value("Accept-Language"), findWinner);
                    to.set_content(page.Str(), "text/html; charset=utf-8");
                });
    m_Http->Get("/adverts/.*", [this](const httplib::Request& from, httplib::Response& to) {
        const Text advert = NextAdvert(Address(), from.get_header_value("Accept-Language"));
        if (advert.IsEmpty()) to.status = 404;
        else to.set_content(advert.Str(), "application/json");
    });
    AddSignIn(callRoot);
    const auto handle = [this, callRoot](const httplib::Request& from, httplib::Response& to) {
        // Uses the undecoded path, since a name in it may contain an escaped slash.
        std::string path = from.target.substr(0, from.target.find('?'));
        if (!path.starts_with(callRoot)) {
            to.status = 403;
            return;
        }
        // Keeps the last slash of callRoot: for "/abc/", four characters go and "/abc/api/x"
        // becomes "/api/x". For "/", nothing is removed.
        path.erase(0, callRoot.size() - 1);
        Request request{.Method = from.method,
                        .Path = path,
                        .Session = from.get_header_value("TAVRO-SESSION-ID"),
                        .Body = from.body};
        for (const auto& [key, value] : from.params) request.Query.Put(key, value);
        for (const auto& [name, value] : from.headers) request.Headers.Put(name, value);
        const Nullable<Fault> fault = TakeFault(request.Path);
        if (fault.HasValue()) {
            const Fault& what = fault.Value();
            // TakeFault has released m_Lock by now, so the delay holds up this call only.
            std::this_thread::sleep_for(std::chrono::duration<float>(what.Delay));
            // The call takes effect although the client never learns of it, as when a connection
            // fails after the work is done. This lets a test see what a repeated call does.
            if (what.Lose) Handle(request);
            if (what.Drop || what.Lose) {
                // Announces more bytes than it sends, which breaks the connection.
                to.set_content_provider(1 << 20, "application/json",
                                        [](size_t, size_t, httplib::DataSink&) { return false; });
                return;
            }
            // Drop and Lose take precedence over Status and Body. A body without a status is sent
            // with 200. A fault that has only a delay gets past this, and the call is then handled
            // as usual.
            if (what.Status != 0 || !what.Body.IsAbsent()) {
                to.status = what.Status == 0 ? 200 : what.Status;
                to.set_content(what.Body.Str(), "application/json");
                return;
            }
        }
        const Answer answer = Handle(request);
        to.status = answer.Status;
        to.set_content(answer.Body.Str(), "application/json");
    };
    m_Http->Get(".*", handle);
    m_Http->Post(".*", handle);
    m_Http->Put(".*", handle);

    // Replaces the library's socket options, which would let two servers share a port.
    m_Http->set_socket_options([](int socket) {
        const int yes = 1;
        // Lets a restarted server take its port again while old connections still linger in the
        // system.
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof(yes));
    });
    m_Port = m_Options.Port;
    // The library returns -1 if it finds no free port, so the check below covers both ways of
    // binding.
    if (m_Port == 0) m_Port = m_Http->bind_to_any_port("127.0.0.1");
    else if (!m_Http->bind_to_port("127.0.0.1", m_Port)) m_Port = -1;
    if (m_Port <= 0) throw Error(ErrorKind::Io, "the port is taken");
    m_Http->LetManyWait();
    // m_Port is final before this thread exists, so handlers can read it without a lock.
    m_Thread = std::thread([this] { m_Http->listen_after_bind(); });
    // Waits until the server runs, since an earlier stop would have no effect.
    while (!m_Http->is_running()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

// Registers the form and the address that it posts to. Posts must lie below callRoot, or the
// pre-routing handler refuses them.
void GameServer::AddSignIn(const std::string& callRoot) {
    const auto give = [](httplib::Response& to, const Text& page) {
        to.set_content(page.Str(), "text/html; charset=utf-8");
    };
    m_Http->Get(std::string(SignIn::Page), [this, give](const httplib::Request& from, httplib::Response& to) {
        // The form must send its data to this server only.
        const Text action = from.get_param_value("redirectUrl");
        // The slash marks the end of the port. Without it, a server on port 80 would also accept
        // an address on port 8080.
        if (!action.StartsWith(Address() + "/")) to.status = 400;
        else give(to, SignIn::Form(action, from.get_header_value("Accept-Language")));
    });
    // callRoot already ends with a slash, so the first character of SignIn::Answer is left out.
    const std::string answer = callRoot + std::string(SignIn::Answer.substr(1));
    m_Http->Post(answer, [this, give, answer](const httplib::Request& from, httplib::Response& to) {
        const SignIn::Fields fields{.Name = from.get_param_value("name"),
                                    .Password = from.get_param_value("password"),
                                    .IsNew = from.get_param_value("act") == "new"};
        const std::lock_guard guard(m_Lock);
        give(to, SignIn::Check(m_Store, fields, Address() + answer, from.get_header_value("Accept-Language")));
    });
}

// Needs a started server and works once, since joining a thread that isn't joinable throws.
void GameServer::Wait() { m_Thread.join(); }

void GameServer::Add(const Fault& fault) {
    const std::lock_guard guard(m_Lock);
    m_Faults.Add(fault);
}

void GameServer::EndSubscription(const Text& orderId) {
    const std::lock_guard guard(m_Lock);
    Payments::EndSubscription(m_Store, orderId, m_Clock.Now() + m_ClockAhead);
}

void GameServer::EndFaults() {
    const std::lock_guard guard(m_Lock);
    m_Faults.Clear();
}

// Returns the earliest added fault that fits the path and uses up one of its calls. With a Count
// of 2, the first call leaves 1 and the second removes the fault.
Nullable<Fault> GameServer::TakeFault(const Text& path) {
    const std::lock_guard guard(m_Lock);
    for (int i = 0; i < m_Faults.Count(); ++i) {
        if (!path.Contains(m_Faults[i].Path)) continue;
        // A copy, since RemoveAt may destroy the entry before it is returned.
        const Fault fault = m_Faults[i];
        if (--m_Faults[i].Count <= 0) m_Faults.RemoveAt(i);
        return fault;
    }
    return nullptr;
}

List<GameServer::Request> GameServer::Heard() const {
    const std::lock_guard guard(m_Lock);
    return m_Heard;
}

// Compares the path part by part with each endpoint and returns the first that fits, or null. The
// parts that stand at "{}" are put into inputs, in order.
const Endpoint* GameServer::Find(const Request& request, List<Text>& inputs) const {
    const Text system = Define::Common::GetOS(), version = Define::Common::URLVersion();
    const List<Text> asked = Split(request.Path, "/");
    for (const Endpoint& endpoint : Endpoint::All()) {
        if (request.Method != NameOf(endpoint.Method)) continue;
        const Text path = Text(endpoint.Path).Replace("{appver}", version).Replace("{os}", system);
        // The query isn't part of the comparison; Do reads its keys later.
        const std::string_view place = path.View().substr(0, path.View().find('?'));
        const std::string root = endpoint.IsVersioned ? "/api/" + version.Str() + "/" + system.Str() : "/api";
        const List<Text> parts = Split(root + std::string(place), "/");
        if (parts.Count() != asked.Count()) continue;
        // An endpoint that failed at a later part may have left inputs behind.
        inputs.Clear();
        bool fits = true;
        for (int i = 0; i < parts.Count() && fits; ++i) {
            // Decodes after splitting, so "a%2Fb" stays one part and gives the input "a/b". The
            // false keeps a plus sign from becoming a space.
            if (parts[i] == "{}") inputs.Add(httplib::detail::decode_url(asked[i].Str(), false));
            else fits = parts[i] == asked[i];
        }
        if (fits) return &endpoint;
    }
    return nullptr;
}

// Holds m_Lock to the end, so calls run one after another and an operation never sees another's
// half-done work.
GameServer::Answer GameServer::Handle(const Request& request) {
    const std::lock_guard guard(m_Lock);
    const int64_t now = m_Clock.Now() + m_ClockAhead;
    const auto refuse = [&](int status, int32_t code) {
        ErrorResponse error;
        error.Code = code;
        error.Message = "";
        error.ServerTime = now;
        return Answer{status, Json::Write(error)};
    };
    if (m_Options.TakesOrders && request.Path == "/control/clock") {
        // The body is the number of seconds to add to the clock, so "3600" puts later calls an
        // hour ahead. Text without a number gives 0, which ends the shift.
        m_ClockAhead = std::atoll(request.Body.Str().c_str());
        return {};
    }
    if (m_Options.TakesOrders && request.Path == "/control/fault") {
        m_Faults.Add(Json::Read<Fault>(request.Body.View()));
        return {};
    }
    if (request.Path == "/practice-store") {
        Payments::Receipt receipt;
        m_Store.Change(
            [&] { receipt = Payments::Sell(m_Store, Json::Read<Payments::Wish>(request.Body.View()), now); });
        return {.Body = Json::Write(receipt)};
    }
    if (m_Options.TakesOrders && request.Path == "/control/refund") {
        Payments::Refund(m_Store, request.Body, now);
        return {};
    }
    if (m_Options.TakesOrders && request.Path == "/control/end-subscription") {
        Payments::EndSubscription(m_Store, request.Body, now);
        return {};
    }
    List<Text> inputs;
    const Endpoint* endpoint = Find(request, inputs);
    if (!endpoint) return refuse(404, 0);
    // Notes the request before it runs, so refused ones are included, but not those without an
    // endpoint. The 1001st pushes out the oldest.
    if (m_Options.Remembers) {
        m_Heard.Add(request);
        m_Heard.Last().Operation = EnumName(endpoint->Id);
        if (m_Heard.Count() > 1000) m_Heard.RemoveAt(0);
    }
    try {
        return Do(*endpoint, request, inputs);
    } catch (const Refusal& refusal) {
        // A refusal thrown by an operation has left m_Store.Change by now, so Note runs outside
        // that change, though still under m_Lock.
        if (refusal.Note) refusal.Note();
        return refuse(refusal.Status, refusal.Code);
    } catch (const Error& error) {
        std::fprintf(stderr, "%s failed: %s\n", EnumName(endpoint->Id).Str().c_str(), error.what());
        // A format error counts as the client's mistake, everything else as the server's.
        return refuse(error.Kind() == ErrorKind::Format ? 400 : 500, 0);
    }
}

GameServer::Answer GameServer::Do(const Endpoint& endpoint, const Request& request, const List<Text>& inputs) {
    Call call{.Of = endpoint,
              .Session = request.Session,
              .Player = m_Store.GetText("", "session", request.Session),
              .Inputs = inputs,
              .Body = request.Body,
              .Data = m_Store,
              .Events = m_Events,
              .Now = m_Clock.Now() + m_ClockAhead,
              .Server = Address(),
              .IsPrivate = !m_Options.Word.IsEmpty()};
    const std::string_view path = endpoint.Path;
    // Adds the query values after those from the path, in the endpoint's order and not the
    // client's. Keys with a fixed value are skipped: "/rank/{}?kind=a&from&to" gives the part at
    // "{}", then "from" and "to". A missing one becomes an empty text, so the positions stay the
    // same.
    if (const size_t query = path.find('?'); query != path.npos)
        for (const Text& key : Split(path.substr(query + 1), "&"))
            if (!key.Contains("=")) call.Inputs.Add(request.Query.Get(key, ""));
    // Handle turns this into an error response. The code tells a session that was replaced from
    // one that is unknown.
    if (call.Player.IsAbsent() && !NeedsNoSession(endpoint.Id))
        throw Refusal{401, IsReplaced(m_Store, request.Session) ? PlayedElsewhere : 0};

    const Shared<ResponseBase> answer = endpoint.Answer.Make();
    // An endpoint without an operation still answers, with the response as it was made. Otherwise
    // everything the operation stores belongs to one change.
    if (const Operation* act = m_Operations.Find(endpoint.Id)) m_Store.Change([&] { (*act)(call, *answer); });
    answer->ServerTime = call.Now;
    const int status = endpoint.Statuses & Endpoint::S200 ? 200 : 201;
    // The cast gives the start of the whole object, which is what the type describes; the
    // ResponseBase part may lie elsewhere in it.
    return {status, Json::Write(*endpoint.Answer.Type, dynamic_cast<void*>(answer.Get()))};
}
