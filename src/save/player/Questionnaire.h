#pragma once

#include "save/SaveSection.h"

namespace Data::User {

// The questionnaires that the player has answered. Nothing here saves; callers save the section.
class Questionnaire : public SaveSection {
public:
    List<int32_t> mAnsweredIds = List<int32_t>::Empty();

    void AfterRead();

private:
    DESCRIBED(Questionnaire);
};

} // namespace Data::User
