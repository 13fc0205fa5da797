#pragma once

#include "engine/async/Task.h"
#include "island/IslandManager.h"

struct VisitorInfo;
class AvatarFriendIslandController;

// Friends and other players whose cats look around on the island. The server sends a new list once a day.
class IslandVisitors : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    List<Ref<AvatarFriendIslandController>> AvatarFriendIslandList = List<Ref<AvatarFriendIslandController>>::Empty();

    // Replaces the visitors that are there. On a friend's island there are none.
    void LoadAvatarFriendIsland();
    void RemoveAvatarFriendIslandAll();

private:
    struct Guest {
        Shared<VisitorInfo> Who;
        bool IsFriend = false;
    };
    static List<Guest> Choose();
    Task<> Invite(int32_t round);
    void InitAvatarFriendIsland(const Guest& guest);
    int32_t DrawArea() const;

    int32_t m_Round = 0; // counts how often the island was cleared; visitors that load too late are dropped
};
