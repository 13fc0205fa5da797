#pragma once

#include "assets/AddressablePseudo.h"

#include <optional>

namespace engine {
struct WebAnswer;
}

// A single download: fetches the missing bundles in up to five passes, and ends when nobody is subscribed any more.
class AddressablePseudo::DownloadRun {
public:
    static void Start(AddressablePseudo& layer, const List<Text>& labels, const Subscriber<float>& to);
    DownloadRun(AddressablePseudo& layer, const List<Text>& labels, const Subscriber<float>& to);

    // The number of bundles in progress in all runs, including cancelled ones.
    static inline Static<int> s_Working;

private:
    class Work;

    static Task<> Run(Shared<DownloadRun> self);
    Task<> FetchMissing(Shared<DownloadRun> self, List<MissingBundle> missing);
    Task<> Pass(Shared<DownloadRun> self, List<MissingBundle> bundles);
    Task<> WaitForNetwork();
    bool IsOver() const { return m_Error || !m_To.IsListening(); }

    static Task<> FetchBundle(Shared<DownloadRun> self, MissingBundle bundle);
    // Returns false if the bundle couldn't be downloaded completely.
    Task<bool> Download(MissingBundle bundle, Text path, float& shown);
    Task<> Store(Text path, Shared<WebAnswer> answer);
    static Task<bool> IsSound(Text path, Shared<Types::AddressManifest> manifest);
    // Reports the progress of a bundle, weighted by its size.
    void ShowProgress(float& shown, float now);

    AddressablePseudo& m_Layer;
    const List<Text> m_Labels;
    const Subscriber<float> m_To;
    std::optional<StateScope> m_Occupied; // held until the first request has ended
    CancelSource m_Cancel;                // for the bundles' requests
    std::exception_ptr m_Error;           // the first error
    int m_Working = 0;
    Text m_Back; // the bundle from the end of the list
    float m_Progress = 0, m_Share = 0;
};
