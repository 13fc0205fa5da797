/*
 * Carries out web calls with libcurl's multi interface on one thread. Send() puts an exchange into
 * a locked queue and wakes the thread, which turns it into a Transfer, lets libcurl drive all
 * transfers together, and hands each result back through the exchange. The callbacks run inside
 * curl_multi_perform, so the transfers belong to that thread alone and need no lock; only the
 * queue and the closing flag are shared.
 */
#include "engine/web/CurlWire.h"

#include "engine/platform/Device.h"

#include <curl/curl.h>

#include <chrono>
#include <optional>

namespace engine {

using Clock = std::chrono::steady_clock;

namespace {

constexpr int c_MostRedirections = 10;
constexpr long c_StandstillSeconds = 60;

// The cast is explicit because the clock counts whole ticks, so fractions of a tick are lost.
Clock::duration Seconds(double seconds) {
    return std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds));
}

const char* MethodName(WebMethod method) {
    switch (method) {
        case WebMethod::Get: return "GET";
        case WebMethod::Post: return "POST";
        case WebMethod::Put: return "PUT";
    }
    ThrowError(ErrorKind::Argument, "unknown web method");
}

} // namespace

// One libcurl handle and what it needs. The handle keeps pointers to this object and to the
// request body, so a transfer must stay at its address, and hold its exchange, until the handle is
// gone.
struct CurlWire::Transfer {
    explicit Transfer(std::shared_ptr<WebExchange> exchange) : Exchange(std::move(exchange)) {}
    // The handle leaves the multi handle before it is freed, and the header list goes last because
    // libcurl uses it without copying.
    ~Transfer() {
        curl_multi_remove_handle(Multi, Easy);
        curl_easy_cleanup(Easy);
        curl_slist_free_all(Headers);
    }

    void Start(CURLM* multi);
    void SetAddress(const Text& address);
    void SetHeaders(bool redirected);
    void Finished(CURLcode code);
    bool Redirect();

    static size_t OnHeader(char* data, size_t, size_t size, Transfer* self);
    static size_t OnBody(char* data, size_t, size_t size, Transfer* self);
    static int OnConnected(Transfer* self, char*, char*, int, int);

    std::shared_ptr<WebExchange> Exchange;
    CURLM* Multi = nullptr;
    CURL* Easy = nullptr;
    curl_slist* Headers = nullptr;
    WebAnswer Answer;
    // Tells Finished() why OnBody() refused data, which libcurl itself reports only as a write
    // error.
    bool IsTooLong = false;
    bool IsConnected = false;
    std::optional<Clock::time_point> Deadline; // counted from the connection
    int Redirections = 0;
};

void CurlWire::Transfer::Start(CURLM* multi) {
    const WebCall& call = Exchange->Call;
    Multi = multi;
    Easy = curl_easy_init();
    // curl_easy_setopt is variadic and converts nothing, so each value must already have the exact
    // type that libcurl reads, such as 1L instead of 1.
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(Easy, option, value); };
    set(CURLOPT_PRIVATE, this);
    SetAddress(call.Address);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // a DNS query that hangs must not delay other requests
    // libcurl doesn't copy the body; the exchange keeps it alive. The explicit size lets it
    // contain zero bytes, and "" stands in for an empty body because a null pointer would make
    // libcurl ask a read callback for data. These options select POST, and the custom method below
    // turns it into PUT where needed.
    if (call.Method != WebMethod::Get) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(call.Body.Count()));
        set(CURLOPT_POSTFIELDS, call.Body.IsEmpty() ? "" : reinterpret_cast<const char*>(call.Body.Data()));
    }
    set(CURLOPT_CUSTOMREQUEST, MethodName(call.Method));
    SetHeaders(false);
    set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(call.ConnectTimeout * 1000));
    // Less than one byte per second for the whole period ends the transfer. Standstill 5 gives 5
    // seconds; Timeout 0 with Standstill 0 gives 60; Timeout 30 with Standstill 0 sets no such
    // limit, since the deadline covers it.
    if (call.Timeout <= 0 || call.Standstill > 0) {
        set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        set(CURLOPT_LOW_SPEED_TIME, call.Standstill > 0 ? std::lround(call.Standstill) : c_StandstillSeconds);
    }
    set(CURLOPT_PREREQFUNCTION, &OnConnected);
    set(CURLOPT_PREREQDATA, this);
    set(CURLOPT_SUPPRESS_CONNECT_HEADERS, 1L);
    set(CURLOPT_HEADERFUNCTION, &OnHeader);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_WRITEFUNCTION, &OnBody);
    set(CURLOPT_WRITEDATA, this);
    curl_multi_add_handle(Multi, Easy);
}

void CurlWire::Transfer::SetAddress(const Text& address) {
    // libcurl copies the string, so the temporary may end here.
    curl_easy_setopt(Easy, CURLOPT_URL, address.Str().c_str());
    // A proxy can't reach servers on this machine, and could read the requests.
    curl_easy_setopt(Easy, CURLOPT_NOPROXY, Device::IsThisMachine(address) ? "*" : nullptr);
}

void CurlWire::Transfer::SetHeaders(bool redirected) {
    // The old list may be freed only while no transfer uses it; Redirect() therefore takes the
    // handle out of the multi handle first.
    curl_slist_free_all(std::exchange(Headers, nullptr));
    const auto add = [this](const std::string& line) { Headers = curl_slist_append(Headers, line.c_str()); };
    HeaderList given = Exchange->Call.Headers;
    if (redirected) {
        // The other headers may contain the session, which is only meant for the first server.
        HeaderList harmless;
        for (const char* name : {"accept", "accept-encoding", "accept-language", "content-type", "user-agent"})
            if (given.Has(name)) harmless.Set(name, given.Get(name));
        given = harmless;
    }
    // libcurl sends a header with an empty value only if it is written with a semicolon: "X-Tag;"
    // goes out as "X-Tag:", whereas "X-Tag:" would suppress it.
    for (const HeaderList::Header& header : given.All())
        add(header.Value.IsEmpty() ? header.Name.Str() + ";" : header.Name.Str() + ": " + header.Value.Str());
    // A header without a value keeps libcurl from adding its own.
    for (const char* name : {"Accept", "Content-Type", "Expect"})
        if (!given.Has(name)) add(std::string(name) + ":");
    curl_easy_setopt(Easy, CURLOPT_HTTPHEADER, Headers);
}

// libcurl calls this once a connection stands and before it sends the request, again after each
// redirection. Only the first call sets the deadline, so a chain of redirections shares one
// Timeout.
int CurlWire::Transfer::OnConnected(Transfer* self, char*, char*, int, int) {
    if (!std::exchange(self->IsConnected, true) && self->Exchange->Call.Timeout > 0)
        self->Deadline = Clock::now() + Seconds(self->Exchange->Call.Timeout);
    return CURL_PREREQFUNC_OK;
}

// Gets one header line at a time, not null-terminated. The status line is tested first, since it
// starts a new response.
size_t CurlWire::Transfer::OnHeader(char* data, size_t, size_t size, Transfer* self) {
    std::string_view line(data, size);
    while (!line.empty() && (line.back() == '\n' || line.back() == '\r')) line.remove_suffix(1);
    const size_t colon = line.find(':');
    if (line.starts_with("HTTP/")) {
        self->Answer = {}; // drops an interim response that came before this one
    } else if (colon != std::string_view::npos) {
        std::string_view value = line.substr(colon + 1);
        // "Content-Length: 5" yields "5". For a blank value the search returns npos, which min()
        // cuts to the size, leaving an empty value.
        value.remove_prefix(std::min(value.find_first_not_of(" \t"), value.size()));
        self->Answer.Headers.Add(line.substr(0, colon), value);
    }
    return size;
}

size_t CurlWire::Transfer::OnBody(char* data, size_t, size_t size, Transfer* self) {
    Bytes& body = self->Answer.Body;
    const size_t before = body.Count();
    curl_off_t total = 0;
    // The length is -1 if the server didn't state it, hence the signed comparison below and the
    // max() for the progress.
    curl_easy_getinfo(self->Easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
    const size_t longest = self->Exchange->Call.LongestAnswer;
    // Checked before anything is stored: with a limit of 100, 20 bytes after 90 are refused, and a
    // stated length of 101 is refused with the first piece. Returning 0 for a piece that has bytes
    // makes libcurl end the transfer.
    if (before + size > longest || total > static_cast<curl_off_t>(longest)) {
        self->IsTooLong = true;
        return 0;
    }
    if (before == 0 && total > 0) body.Reserve(total);
    body.Resize(before + size);
    std::copy_n(data, size, body.Data() + before);
    self->Exchange->ReportProgress(body.Count(), std::max<curl_off_t>(total, 0));
    return size;
}

// Follows a redirection, if there is one. Only for Get requests, which have no body.
bool CurlWire::Transfer::Redirect() {
    long status = 0;
    char* address = nullptr;
    curl_easy_getinfo(Easy, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(Easy, CURLINFO_REDIRECT_URL, &address);
    const WebCall& call = Exchange->Call;
    // The counter rises only when the other conditions hold. Ten redirections are followed; the
    // eleventh is delivered as an ordinary answer with its 3xx status.
    if (!address || status < 300 || status > 399 || call.Method != WebMethod::Get ||
        ++Redirections > c_MostRedirections)
        return false;
    // Copied because the string belongs to the handle, which is about to be changed.
    const std::string next = address;
    if (call.Address.StartsWith("https:") && !next.starts_with("https:")) return false;
    // A finished handle starts again only if it is removed and added anew. Connection and options
    // stay usable; only address and headers change.
    curl_multi_remove_handle(Multi, Easy);
    Answer = {};
    SetAddress(next);
    SetHeaders(true);
    curl_multi_add_handle(Multi, Easy);
    return true;
}

void CurlWire::Transfer::Finished(CURLcode code) {
    if (code == CURLE_OK) {
        // A followed redirection leaves the exchange open, and this method runs again for the next
        // response.
        if (Redirect()) return;
        long status = 0;
        curl_easy_getinfo(Easy, CURLINFO_RESPONSE_CODE, &status);
        Answer.Status = static_cast<int>(status);
        Exchange->Answer(std::move(Answer));
    } else if (IsTooLong) {
        Exchange->Fail(WebEnd::Failed, "the answer is too long");
    } else if (code == CURLE_OPERATION_TIMEDOUT) {
        Exchange->Fail(IsConnected ? WebEnd::TimedOut : WebEnd::ConnectTimedOut, curl_easy_strerror(code));
    } else {
        Exchange->Fail(WebEnd::Failed, curl_easy_strerror(code));
    }
}

CurlWire::CurlWire() {
    // Called before the thread starts, so that the library's clean-up comes after this object's destruction.
    curl_global_init(CURL_GLOBAL_DEFAULT);
    m_Multi = curl_multi_init();
    // Started last, since Run() uses the multi handle at once.
    m_Thread = std::thread([this] { Run(); });
}

CurlWire::~CurlWire() {
    {
        const std::lock_guard guard(m_Lock);
        m_Closing = true;
    }
    curl_multi_wakeup(m_Multi);
    // Run() destroys its transfers before it returns, and they still need the multi handle, so its
    // clean-up must wait for the join.
    m_Thread.join();
    curl_multi_cleanup(m_Multi);
}

void CurlWire::Send(std::shared_ptr<WebExchange> exchange) {
    {
        const std::lock_guard guard(m_Lock);
        m_New.push_back(std::move(exchange));
    }
    // Ends the thread's sleep in curl_multi_poll; without it a new request could wait up to a
    // minute. This call is allowed from other threads, unlike most functions on a multi handle.
    curl_multi_wakeup(m_Multi);
}

// The caller has already ended the exchange. Waking the thread lets DropEnded() remove the
// transfer.
void CurlWire::Abort() { curl_multi_wakeup(m_Multi); }

void CurlWire::Run() {
    Transfers transfers;
    while (true) {
        {
            const std::lock_guard guard(m_Lock);
            if (m_Closing) break;
        }
        TakeNew(transfers);
        int running = 0;
        curl_multi_perform(m_Multi, &running);
        TakeFinished();
        // DropEnded() runs before the sleep begins. As it follows TakeFinished(), a response
        // completed in this round is delivered before deadlines are checked.
        curl_multi_poll(m_Multi, nullptr, 0, DropEnded(transfers), nullptr);
    }
    for (const auto& transfer : transfers) transfer->Exchange->Fail(WebEnd::Aborted, "the application ends");
}

void CurlWire::TakeNew(Transfers& transfers) {
    std::vector<std::shared_ptr<WebExchange>> exchanges;
    {
        // Swapping keeps the lock short, so Send() doesn't wait while handles are set up.
        const std::lock_guard guard(m_Lock);
        exchanges.swap(m_New);
    }
    for (std::shared_ptr<WebExchange>& exchange : exchanges) {
        transfers.push_back(std::make_unique<Transfer>(std::move(exchange)));
        transfers.back()->Start(m_Multi);
    }
}

void CurlWire::TakeFinished() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(m_Multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        Transfer* transfer = nullptr;
        // Read before Finished(), because a redirection removes the handle and so invalidates the
        // message.
        const CURLcode code = message->data.result;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        transfer->Finished(code);
    }
}

int CurlWire::DropEnded(Transfers& transfers) {
    Clock::time_point wake = Clock::now() + std::chrono::minutes(1);
    for (const auto& transfer : transfers) {
        if (!transfer->Deadline) continue;
        if (*transfer->Deadline <= Clock::now()) transfer->Exchange->Fail(WebEnd::TimedOut, "no full answer in time");
        else wake = std::min(wake, *transfer->Deadline);
    }
    std::erase_if(transfers, [](const auto& transfer) { return transfer->Exchange->HasEnded(); });
    // Rounded up: with 2.3 ms left the thread sleeps 3 ms, whereas 2 would wake it before the
    // deadline and make it loop.
    return static_cast<int>(std::chrono::ceil<std::chrono::milliseconds>(wake - Clock::now()).count());
}

} // namespace engine
