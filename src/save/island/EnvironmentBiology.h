#pragma once

#include "save/SaveSection.h"

namespace Data::User {

// The small animals of the island that the player owns. Nothing here saves; callers save the section.
class EnvironmentBiology : public SaveSection {
public:
    List<int32_t> PossessionIdList = List<int32_t>::Empty(); // oldest first
    List<int32_t> GetEventIdList = List<int32_t>::Empty();   // owned, but not introduced to the player yet

    // Returns false if the player owns it already.
    bool AddPossessionIdList(int32_t id);
    bool RemovePossessionIdList(int32_t id) { return PossessionIdList.Remove(id); }
    void ClearPossessionIdList() { PossessionIdList.Clear(); }
    bool IsPossesion(int32_t id) const { return PossessionIdList.Contains(id); }
    int32_t GetLastPossesionId() const; // -1 for none

    bool AddGetEventIdList(int32_t id);
    bool RemoveGetEventIdList(int32_t id) { return GetEventIdList.Remove(id); }

    void AfterRead();

private:
    DESCRIBED(EnvironmentBiology);
};

} // namespace Data::User
