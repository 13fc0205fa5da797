#pragma once

#include "assets/AddressablePseudo.h"

#include <optional>

namespace engine {
struct WebAnswer;
}

// One download: it fetches what is missing, in up to five passes, and ends when nobody listens any more.
class AddressablePseudo::DownloadRun {
public:
    static void Start(AddressablePseudo& layer, const List<Text>& labels, const Subscriber<float>& to);
    DownloadRun(AddressablePseudo& layer, const List<Text>& labels, const Subscriber<float>& to);

    // Bundles at which runs are working, cancelled ones too.
    static inline Static<int> s_Working;

private:
    class Work;

    static Task<> Run(Shared<DownloadRun> self);
    Task<> FetchMissing(Shared<DownloadRun> self, List<MissingBundle> missing);
    Task<> Pass(Shared<DownloadRun> self, List<MissingBundle> bundles);
    Task<> WaitForNetwork();
    bool IsOver() const { return m_Error || !m_To.IsListening(); }

    static Task<> FetchBundle(Shared<DownloadRun> self, MissingBundle bundle);
    // False when it did not come, or not whole.
    Task<bool> Download(MissingBundle bundle, Text path, float& shown);
    Task<> Store(Text path, Shared<WebAnswer> answer);
    static Task<bool> IsSound(Text path, Shared<Types::AddressManifest> manifest);
    // Of the bundle's share of the whole.
    void ShowProgress(float& shown, float now);

    AddressablePseudo& m_Layer;
    const List<Text> m_Labels;
    const Subscriber<float> m_To;
    std::optional<StateScope> m_Occupied; // until the first request has ended
    CancelSource m_Cancel;                // of the bundles
    std::exception_ptr m_Error;           // the first one
    int m_Working = 0;
    Text m_Back; // the bundle that is fetched from the end of the list
    float m_Progress = 0, m_Share = 0;
};
