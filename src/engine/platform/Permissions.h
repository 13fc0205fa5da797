#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

namespace engine {

// What the player lets the program do. Here all but tracking is granted; tests write to the members.
class Permissions : public Service<Permissions> {
public:
    bool Notifies = true;
    bool StoresPictures = true;
    Text AdvertisingId = ""; // empty while the player refuses to be tracked

    virtual bool MayNotify() const { return Notifies; }
    virtual void AskToNotify(Callback<bool> answered) { AnswerLater(answered, Notifies); }
    virtual bool MayStorePictures() const { return StoresPictures; }
    virtual void AskToStorePictures(Callback<bool> answered) { AnswerLater(answered, StoresPictures); }

    // The identifier, and whether the player allows its use.
    virtual void AskAdvertisingId(Callback<Text, bool> answered) {
        AnswerLater(answered, AdvertisingId, !AdvertisingId.IsEmpty());
    }

    // The device's own pages about this program.
    virtual void OpenSettings() {}
    virtual void OpenNotificationSettings() {}
};

} // namespace engine
