/*
 * Finds out whether the player's region needs consent, asks for it, and passes the result on to
 * the advert networks. CheckGDPRAgreement runs the steps in order: update the status, load the
 * form, show it, then call UpdateConfigure. The platform answers through callbacks, which Succeeds
 * turns into replies that a task can await. If the save data says that no consent is needed,
 * adverts are allowed at once.
 */
#include "engine/async/Reply.h"
#include "engine/platform/Adverts.h"
#include "engine/platform/Consent.h"
#include "engine/text/Split.h"
#include "save/UserData.h"
#include "save/shop/Ad.h"
#include "shop/adverts/VideoAdsManager.h"

namespace {

using Status = ConsentStatus;

constexpr double LongestAnswer = 20; // seconds

bool IsNeeded() { return Data::UserData::Instance()->mAd->IsNeedAgreementGDPR(); }

// Returns a callback for an error message, which answers true if the message is blank.
Callback<Text> Succeeds(const Reply<bool>& reply) {
    const Callback<bool> tell = reply;
    // A blank message means success, so failures reach the waiting task as false.
    return {Process, [tell](const Text& fault) { tell(IsBlank(fault)); }};
}

// What each advert network is told about the player's consent. None is told more than the player has agreed to.
enum class Answer { Never, Always, Agreed };
constexpr struct Word {
    const char *Network, *Name;
    Answer Needed; // the answer where the law requires consent
} Words[] = {{"metadata", "gdpr.consent", Answer::Agreed}, {"metadata", "privacy.consent", Answer::Never},
             {"pangle", "gdpr", Answer::Agreed},           {"pangle", "personalised", Answer::Agreed},
             {"applovin", "consent", Answer::Agreed},      {"applovin", "do-not-sell", Answer::Always}};

} // namespace

Task<bool> VideoAdsManager::InitGDPRAgreement() {
    // Only asks the platform while the status is open; otherwise the answer is already there.
    if (!IsNeeded() || Consent::Get().Status != Status::Undetermined) co_return true;
    const Reply<bool> updated;
    Consent::Get().Update(Succeeds(updated));
    co_return co_await updated.GetWithin(LongestAnswer);
}

bool VideoAdsManager::IsGDPRAgreement() {
    if (!IsNeeded()) return true;
    // Where consent is needed, an open status counts as a refusal.
    return Consent::Get().Status != Status::Undetermined && Consent::Get().AllowsAdverts();
}

Task<VideoAdsManager::Agreement> VideoAdsManager::CheckGDPRAgreement(bool showForce) {
    Agreement agreement{.IsKnown = co_await InitGDPRAgreement()};
    const Status status = Consent::Get().Status;
    // Players who have answered before are only asked again with showForce.
    const bool isAsked = status == Status::Required || (showForce && status == Status::Obtained);
    if (!agreement.IsKnown || !IsNeeded() || !isAsked) co_return agreement;
    const Reply<bool> loaded;
    Consent::Get().LoadForm(Succeeds(loaded));
    agreement.HasFailed = !co_await loaded.GetWithin(LongestAnswer);
    // Having no form to show is not a failure: HasFailed and WasShown both stay false.
    if (agreement.HasFailed || !Consent::Get().HasForm) co_return agreement;
    const Reply<bool> closed;
    Consent::Get().ShowForm(Succeeds(closed));
    // WasShown is only true if the form closed without an error.
    agreement.WasShown = co_await closed.Get(); // no timeout, since the player is reading
    agreement.HasFailed = !agreement.WasShown;
    if (agreement.WasShown) Instance()->UpdateConfigure();
    co_return agreement;
}

void VideoAdsManager::UpdateConfigure() {
    const bool isAgreed = IsGDPRAgreement(), isNeeded = IsNeeded();
    for (const Word& word : Words) {
        // Where consent is needed but not given, the "Agreed" words are sent as false and
        // "do-not-sell" as true. With consent the "Agreed" words become true, while
        // "privacy.consent" stays false. Where none is needed, all are true.
        const bool value = !isNeeded || word.Needed == Answer::Always || (word.Needed == Answer::Agreed && isAgreed);
        Adverts::Get().TellConsent(word.Network, word.Name, value);
    }
}

void VideoAdsManager::ResetGDPRAgreement() { Consent::Get().Forget(); }
