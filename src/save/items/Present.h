#pragma once

#include "save/SaveSection.h"

namespace tavro_App_API {
struct Present;
}

namespace Data::User {

// The presents that the player has not opened yet. Nothing here saves the section unless a comment says so.
class Present : public SaveSection {
public:
    ENUM(ENUM_TYPE, int32_t, OPERATION = 1, LOGIN_BONUS, FRIEND_PRESENT, CAMPAIGN, FRIEND_INVITE, PRE_REGISTRATION,
         PROMOTION_CODE, MATERIAL_BAG, COMPENSATION = 99);

    struct Items {
        int32_t ItemID = 0;
        int32_t Num = 0;
        DESCRIBED(Items);
    };
    struct PresentData {
        Text PresentID;      // the server's id, or a number for presents of the game
        Text SenderFriendID; // empty for presents of the game
        Text MessageJPJP, MessageENEN, MessageFR, MessageIT, MessageDE, MessageES, MessageZHTW, MessageZHCN, MessageKO,
            MessageBRPT;
        Text MessageJPEN, MessageENJP; // unused, but part of the stored form
        double ExpirationAt = 0;       // Unix seconds, 0 for never
        ENUM_TYPE Type{};
        List<Items> ItemList = List<Items>::Empty();
        int32_t Version = 0; // the data version that the present requires

        Text GetMessage() const;               // in the player's language
        void SetMessages(const Text& message); // the same in all languages
        bool IsExpirationLimit() const;        // the present has expired
        void AfterRead();
        DESCRIBED(PresentData);
    };

    List<Shared<PresentData>> PresentDataList = List<Shared<PresentData>>::Empty();
    // The number of the last present that the game itself has given; its id is larger by 1000000.
    int32_t PresentIdForLoginBonus = 0;
    // Taken presents that the server may offer again, since it doesn't know yet.
    List<Text> TakenIdList = List<Text>::Empty();
    // The ids of restored progress and items that the player has got already, since the server may offer them again.
    List<Text> RestoredIdList = List<Text>::Empty();

    // Adds a present, unless it has no id or there is one with the same id.
    bool AddPresentDataList(const Shared<PresentData>& data);
    bool RemovePresentDataList(const Shared<PresentData>& data);
    List<Shared<PresentData>> Openable() const; // presents that have not expired
    bool HasOpenable() const;
    // Removes expired presents except the last 20, and returns the removed ones. The last 20 stay hidden, since they
    // may only seem expired while the clock is ahead.
    List<Shared<PresentData>> DropExpired();
    void ClearAll();                                   // keeps log-in bonuses, presents from codes and compensations
    void SetParam(const tavro_App_API::Present& data); // adds a present from the server
    int32_t GetPresentIdForLoginBonus();               // returns a new id, and saves the section
    // Adds a present of the game, which expires after three days, and tells the analytics.
    Shared<PresentData> AddLocalPresent(ENUM_TYPE type, const Text& message, const List<Items>& items);

    DateTime LastSaved() const { return m_LastSaved; } // before this start of the game

    void AfterRead();

private:
    void AfterLoad() override { m_LastSaved = mSaveTimeStamp; }

    DateTime m_LastSaved;
    DESCRIBED(Present);
};

} // namespace Data::User
