#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

namespace engine {

enum class ConsentStatus { Undetermined, NotRequired, Required, Obtained };

// The consent to adverts that the law of the player's region requires. This base class requires none; tests set its
// members. The callbacks get an error message, or an empty text.
class Consent : public Service<Consent> {
public:
    ConsentStatus Status = ConsentStatus::NotRequired;
    ConsentStatus StatusOfRegion = ConsentStatus::NotRequired; // the result of an update
    bool HasForm = false;
    Text Fault = "";

    bool AllowsAdverts() const { return Status == ConsentStatus::NotRequired || Status == ConsentStatus::Obtained; }
    virtual void Update(Callback<Text> updated);
    virtual void LoadForm(Callback<Text> loaded) { AnswerLater(loaded, Fault); }
    virtual void ShowForm(Callback<Text> closed);
    virtual void Forget() { Status = ConsentStatus::Undetermined; }
};

} // namespace engine
