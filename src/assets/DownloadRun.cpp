/*
 * Brings the bundles that a set of labels still needs onto the device and reports the progress to
 * a subscriber. Run drives FetchMissing, where each pass hands the missing bundles to parallel
 * FetchBundle tasks, after which the layer is asked again what is missing. The tasks share the
 * run's counter, progress and first error: a download that comes back incomplete is left to the
 * next pass, while an exception ends the run. Run alone cancels what is left and tells the
 * subscriber of the end.
 */
#include "assets/DownloadRun.h"

#include "assets/AssetHooks.h"
#include "assets/BundleCipher.h"
#include "assets/DownloadedBundles.h"
#include "assets/Fetch.h"
#include "core/define/OtherFlag.h"
#include "engine/assets/Bundle.h"
#include "engine/files/FileStream.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"

namespace {

constexpr int c_MostPasses = 5, c_MostWrites = 5;
constexpr int32_t addSecondNextDL = 60;
constexpr float connectErrorSecond = 5;
constexpr double c_LongestSilence = 60;
constexpr float c_WholeBundle = 0.999f; // only the end of the download reports 1

std::exception_ptr Failure(const char* what, const char* reason, std::exception_ptr cause = nullptr) {
    const auto inner = std::make_exception_ptr(Error(ErrorKind::Io, reason, std::move(cause)));
    return std::make_exception_ptr(Error(ErrorKind::Io, what, inner));
}

} // namespace

// Counts a bundle in progress while it exists.
class AddressablePseudo::DownloadRun::Work {
public:
    // m_Working limits the tasks of one run, s_Working counts across runs. Both follow the
    // object's life, so an exception can't leave them too high.
    explicit Work(DownloadRun& run) : m_Run(run) {
        ++m_Run.m_Working;
        s_Working += 1;
    }
    ~Work() {
        --m_Run.m_Working;
        s_Working -= 1;
    }
    Work(const Work&) = delete;

private:
    DownloadRun& m_Run;
};

Observable<float> AddressablePseudo::DownloadDependenciesAsObservable(const List<Text>& labels) {
    dlSizeCount = 0;
    return Observable<float>::From([this, labels](Subscriber<float> to) {
        if (m_State == State::Downloading) ThrowError(ErrorKind::State, "[AAP] download is execute.");
        DownloadRun::Start(*this, labels, to);
    });
}

bool AddressablePseudo::IsExistDownloadThread() { return DownloadRun::s_Working > 0; }

void AddressablePseudo::DownloadCancelFunc() {
    if (m_State == State::Downloading) SetState(State::Idle);
}

AddressablePseudo::DownloadRun::DownloadRun(AddressablePseudo& layer, const List<Text>& labels,
                                            const Subscriber<float>& to)
    : m_Layer(layer), m_Labels(labels), m_To(to) {
    m_Occupied.emplace(layer, State::Downloading);
}

void AddressablePseudo::DownloadRun::Start(AddressablePseudo& layer, const List<Text>& labels,
                                           const Subscriber<float>& to) {
    StartProcessTask(Run(New<DownloadRun>(layer, labels, to)));
}

Task<> AddressablePseudo::DownloadRun::Run(Shared<DownloadRun> self) {
    std::exception_ptr error;
    try {
        const List<MissingBundle> missing = self->m_Layer.CalcDownloadSize(self->m_Labels);
        if (!missing.IsEmpty()) co_await self->FetchMissing(self, missing);
    } catch (...) {
        error = std::current_exception();
    }
    // The order matters: tasks still running are stopped first, and the state scope is given up
    // before the subscriber hears of the end.
    self->m_Cancel.Cancel();
    self->m_Occupied.reset();
    if (!self->m_To.IsListening()) co_return;
    if (error) {
        self->m_To.Fail(error);
        co_return;
    }
    AssetHooks::Player().OtherFlag.On(Define::OtherFlag::Id::CompleteDownloadResource);
    AssetHooks::SavePlayerData();
    self->m_To.Next(1);
    self->m_To.Complete();
}

Task<> AddressablePseudo::DownloadRun::FetchMissing(Shared<DownloadRun> self, List<MissingBundle> missing) {
    // The share is fixed by the first count and is the same for each bundle: with 4 bundles it is
    // 0.999 / 4 = 0.24975.
    m_Share = c_WholeBundle / static_cast<float>(missing.Count());
    for (int pass = 1; !missing.IsEmpty(); ++pass) {
        // Five passes are allowed; the error comes at the start of a sixth if bundles are still
        // missing.
        if (pass > c_MostPasses) std::rethrow_exception(Failure("FileDownloadException", "LimitOverOfRetry"));
        co_await Pass(self, missing);
        if (IsOver()) co_return;
        missing = m_Layer.CalcDownloadSize(m_Labels);
        // The raised value stays in the layer: after two incomplete passes, requests have 120 more
        // than in the first.
        if (!missing.IsEmpty()) m_Layer.timeoutSecond += addSecondNextDL;
    }
    MarkDownloads();
}

Task<> AddressablePseudo::DownloadRun::Pass(Shared<DownloadRun> self, List<MissingBundle> bundles) {
    while (!bundles.IsEmpty()) {
        // A thread count of 0 or less still admits one task.
        co_await Until([this] { return m_Working < std::max<int>(m_Layer.DownloadThreadCount, 1) || IsOver(); });
        if (!IsNetworkReachable()) co_await WaitForNetwork();
        if (IsOver()) break;
        // One of the workers starts at the end of the list, so that large bundles there start early.
        const bool isBack = m_Layer.DownloadThreadCount != 1 && m_Back.IsEmpty();
        // With bundles A, B, C, D and two threads, D is taken first, then A. m_Back is set before
        // the task starts, because FetchBundle clears it at its end, and then the last bundle is
        // taken again.
        const int index = isBack ? bundles.Count() - 1 : 0;
        const MissingBundle next = bundles[index];
        bundles.RemoveAt(index);
        if (isBack) m_Back = next.Name;
        StartTask(m_Cancel.Token(), FetchBundle(self, next));
    }
    // After an error or the loss of the subscriber this doesn't wait for the tasks; Run cancels
    // them.
    co_await Until([this] { return m_Working == 0 || IsOver(); });
    if (m_Error) std::rethrow_exception(m_Error);
}

Task<> AddressablePseudo::DownloadRun::WaitForNetwork() {
    // Lets the running requests end first; then the network has 5 seconds of real time to return
    // before the run fails.
    co_await Until([this] { return m_Working == 0 || IsOver(); });
    for (float left = connectErrorSecond; !IsNetworkReachable() && !IsOver(); left -= Time::RealDelta()) {
        if (left <= 0) std::rethrow_exception(Failure("ConnectionException", "NotReachableError"));
        co_await Frame();
    }
}

Task<> AddressablePseudo::DownloadRun::FetchBundle(Shared<DownloadRun> self, MissingBundle bundle) {
    const Work work(*self);
    const Text path = BundlePath(bundle.From, bundle.Name, *bundle.Manifest);
    float shown = 0;
    try {
        // The file may exist without being in the list, if the last download was interrupted at that moment.
        bool isThere = Files::Exists(path) && Files::Size(path) == bundle.Manifest->FileSize;
        if (isThere) isThere = co_await IsSound(path, bundle.Manifest);
        if (!isThere) isThere = co_await self->Download(bundle, path, shown);
        if (isThere) {
            // Entered only after the file has passed a check, so that the list doesn't name an
            // incomplete bundle.
            DownloadedBundles::Append(bundle.Name, *bundle.Manifest);
            self->m_Layer.ClearDownloadSize(); // other sets of labels may contain it, too
            dlSizeCount += bundle.Manifest->FileSize;
            self->ShowProgress(shown, c_WholeBundle);
        }
    } catch (...) {
        // Kept for Pass, which rethrows it. Later errors are dropped.
        if (!self->m_Error) self->m_Error = std::current_exception();
    }
    if (self->m_Back == bundle.Name) self->m_Back = "";
}

Task<bool> AddressablePseudo::DownloadRun::Download(MissingBundle bundle, Text path, float& shown) {
    const Text file = bundle.Manifest->FileName(bundle.Name);
    const auto request = New<WebRequest>(WebMethod::Get, m_Layer.DomainOf(bundle.From) + "/" + file);
    request->Timeout = m_Layer.timeoutSecond;
    request->Standstill = c_LongestSilence; // the timeout may have grown to hours
    co_await Fetch(request, [&] { ShowProgress(shown, request->Progress() * c_WholeBundle); });
    m_Occupied.reset();

    const Shared<WebAnswer>& answer = request->Answer();
    // HasSucceeded is tested first, because the answer may be null. A status 200 with 900 of 1000
    // bytes fails as well, and false leads to another try in the next pass.
    if (!HasSucceeded(*request) || answer->Body.Count() != bundle.Manifest->FileSize) {
        Log::Warning("The bundle " + file.Str() + " did not come: " +
                     (answer ? Format("status {0}, {1} of {2} bytes", answer->Status, answer->Body.Count(),
                                      bundle.Manifest->FileSize)
                             : request->ErrorText())
                         .Str());
        co_return false;
    }
    co_await Store(path, answer);
    const bool isSound = co_await IsSound(path, bundle.Manifest);
    if (!isSound) std::rethrow_exception(Failure("FileException", "fileWriteError"));
    co_return true;
}

Task<> AddressablePseudo::DownloadRun::Store(Text path, Shared<WebAnswer> answer) {
    std::exception_ptr error;
    for (int i = 0; i < c_MostWrites; ++i) {
        // The wait stands here because co_await isn't allowed in a catch block. Five tries have
        // four waits, 0.8 seconds in total.
        if (i > 0) co_await RealSeconds(0.2);
        try {
            co_await StoreAnswer(path, answer);
            co_return;
        } catch (...) {
            error = std::current_exception();
        }
    }
    std::rethrow_exception(Failure("FileException", "fileWriteError", error));
}

// Opens the bundle with the manifest's checksum and waits for the result. An Error means false;
// other exceptions pass through.
Task<bool> AddressablePseudo::DownloadRun::IsSound(Text path, Shared<Types::AddressManifest> manifest) {
    try {
        const Shared<Stream> stream = OpenBundleCipher(New<FileStream>(path), *manifest);
        const Shared<Bundle> bundle = Bundle::Open(stream, manifest->CRC);
        co_await Until([&] { return !bundle->IsOpening(); });
        co_return bundle->IsOpen();
    } catch (const Error& error) {
        Log::Warning(error.what());
        co_return false;
    }
}

void AddressablePseudo::DownloadRun::ShowProgress(float& shown, float now) {
    if (now == shown) return;
    // Adds the difference to what this bundle has shown before. A bundle fetched again in a later
    // pass starts at 0 once more, so the sum can exceed the cap below.
    m_Progress += m_Share * (now - shown);
    shown = now;
    m_To.Next(std::min(m_Progress, c_WholeBundle));
}
