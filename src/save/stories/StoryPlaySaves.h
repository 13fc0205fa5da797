#pragma once

#include "save/SaveSection.h"

namespace Data::User {

// The stories that the player has seen. Callers save the section.
class StoryPlaySaves : public SaveSection {
public:
    void SetPlayed(int32_t storyId) { m_Played.Add(storyId); }
    bool IsPlayed(int32_t storyId) const { return m_Played.Contains(storyId); }

    void AfterRead();

private:
    Set<int32_t> m_Played = Set<int32_t>::Empty();

    DESCRIBED(StoryPlaySaves);
};

} // namespace Data::User
