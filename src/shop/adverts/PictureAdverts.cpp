/*
 * Fetches a notice as JSON, then its picture, and wraps both in an advert that a Viewer displays.
 * LoadNotice reports either the finished advert with fault 0 or null with a fault code. The advert
 * then tells its progress through the same callbacks as a provider's advert, so AdMobController
 * can handle both alike.
 */
#include "shop/adverts/PictureAdverts.h"

#include "assets/Fetch.h"
#include "assets/FetchPicture.h"
#include "core/define/Common.h"
#include "engine/describe/Json.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Log.h"

// Loaded is left out, since it isn't part of the JSON and is filled in after the picture has been
// fetched.
DESCRIBE(PictureAdverts::Notice, FIELD(Picture), FIELD(Title), FIELD(Content));

namespace {

using Notice = PictureAdverts::Notice;

class PictureAdvert : public Advert {
public:
    PictureAdvert(Notice notice, AdvertFormat format, PictureAdverts::Viewer viewer)
        : m_Notice(std::move(notice)), m_Format(format), m_Viewer(std::move(viewer)) {}

    bool CanShow() const override { return !m_IsShown; }
    void Show() override {
        // Marks the advert as shown before anything else, so a second call only reports a failure.
        if (std::exchange(m_IsShown, true)) return OnFailed("it was shown before");
        StartTask(this, Run());
    }

private:
    Task<> Run() {
        OnOpened();
        // The reward is reported before the closing, because AdMobController::Play stops waiting
        // soon after the advert is closed.
        if (co_await m_Viewer(m_Notice, m_Format)) OnRewarded();
        OnClosed();
    }

    Notice m_Notice;
    AdvertFormat m_Format;
    PictureAdverts::Viewer m_Viewer;
    bool m_IsShown = false;
};

Task<> LoadNotice(AdvertFormat format, Text unit, PictureAdverts::Viewer viewer, Callback<Shared<Advert>, int> loaded) {
    constexpr int NoNetwork = 2, NoFill = 3;
    constexpr size_t LongestNotice = 64 << 10;
    const auto request = New<WebRequest>(WebMethod::Get, unit);
    // 64 << 10 is 65,536 bytes.
    request->LongestAnswer = LongestNotice;
    request->Headers.Set("accept-language", Define::Common::GetTermsLanguage());
    if (IsOnWeb(unit)) co_await Fetch(request);
    if (!HasSucceeded(*request)) co_return loaded(nullptr, NoNetwork);
    Notice notice;
    try {
        notice = Json::Read<Notice>(request->Answer()->BodyText().View());
    } catch (const std::exception& error) {
        Log::Warning("The advert " + unit + " can't be read: " + error.what());
        // NoFill makes AdMobController::LoadUnit count a missing fill for the unit, which
        // NoNetwork doesn't.
        co_return loaded(nullptr, NoFill);
    }
    notice.Loaded = co_await FetchPicture(notice.Picture);
    if (!notice.Loaded) co_return loaded(nullptr, NoFill);
    loaded(New<PictureAdvert>(notice, format, viewer), 0);
}

} // namespace

void PictureAdverts::Load(AdvertFormat format, const Text& unit, Callback<Shared<Advert>, int> loaded) {
    StartProcessTask(LoadNotice(format, unit, m_Viewer, loaded));
}
