#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

namespace engine {

// The permissions that the player has granted. This base class grants all but tracking; tests set its members.
class Permissions : public Service<Permissions> {
public:
    bool Notifies = true;
    bool StoresPictures = true;
    Text AdvertisingId = ""; // empty unless the player allows tracking

    virtual bool MayNotify() const { return Notifies; }
    virtual void AskToNotify(Callback<bool> answered) { AnswerLater(answered, Notifies); }
    virtual bool MayStorePictures() const { return StoresPictures; }
    virtual void AskToStorePictures(Callback<bool> answered) { AnswerLater(answered, StoresPictures); }

    // The callback gets the identifier, and whether the player allows its use.
    virtual void AskAdvertisingId(Callback<Text, bool> answered) {
        AnswerLater(answered, AdvertisingId, !AdvertisingId.IsEmpty());
    }

    // Opens the device's settings for this program.
    virtual void OpenSettings() {}
    virtual void OpenNotificationSettings() {}
};

} // namespace engine
