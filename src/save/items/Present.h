#pragma once

#include "save/SaveSection.h"

namespace tavro_App_API {
struct Present;
}

namespace Data::User {

// The presents that the player has not opened yet. Unless a method says so, nothing here saves the section.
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
        Text PresentID;      // the server's, or a number
        Text SenderFriendID; // empty for presents of the game
        Text MessageJPJP, MessageENEN, MessageFR, MessageIT, MessageDE, MessageES, MessageZHTW, MessageZHCN, MessageKO,
            MessageBRPT;
        Text MessageJPEN, MessageENJP; // kept for the file alone
        double ExpirationAt = 0;       // Unix seconds, 0 for never
        ENUM_TYPE Type{};
        List<Items> ItemList = List<Items>::Empty();
        int32_t Version = 0; // of the data that the present needs

        Text GetMessage() const;               // in the player's language
        void SetMessages(const Text& message); // the same in all languages
        bool IsExpirationLimit() const;        // it can't be opened any more
        void AfterRead();
        DESCRIBED(PresentData);
    };

    List<Shared<PresentData>> PresentDataList = List<Shared<PresentData>>::Empty();
    int32_t PresentIdForLoginBonus = 0; // the last one that the game itself has given out, counted from 1000000
    List<Text> TakenIdList = List<Text>::Empty(); // those that the server may still offer, since it has not heard of it
    List<Text> RestoredIdList = List<Text>::Empty(); // the same for progress that the server has given back

    // A present is known by its id. One that is there already is not added, nor one without an id.
    bool AddPresentDataList(const Shared<PresentData>& data);
    bool RemovePresentDataList(const Shared<PresentData>& data);
    List<Shared<PresentData>> Openable() const; // those that are not over
    bool HasOpenable() const;
    // The oldest of those that are over. The latest stay, unseen: it may only seem so to a clock that is ahead.
    List<Shared<PresentData>> DropExpired();
    void ClearAll();                                   // but for log-in bonuses, those of a code and compensations
    void SetParam(const tavro_App_API::Present& data); // adds one from the server
    int32_t GetPresentIdForLoginBonus();               // the next one; saves the section
    // Puts a present of the game into the box, for three days, and tells the analytics.
    Shared<PresentData> AddLocalPresent(ENUM_TYPE type, const Text& message, const List<Items>& items);

    DateTime LastSaved() const { return m_LastSaved; } // before this start

    void AfterRead();

private:
    void AfterLoad() override { m_LastSaved = mSaveTimeStamp; }

    DateTime m_LastSaved;
    DESCRIBED(Present);
};

} // namespace Data::User
