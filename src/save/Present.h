#pragma once

#include "save/SaveSection.h"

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

        void SetMessages(const Text& message); // the same in all languages
        void AfterRead();
        DESCRIBED(PresentData);
    };

    List<Shared<PresentData>> PresentDataList = List<Shared<PresentData>>::Empty();
    int32_t PresentIdForLoginBonus = 0; // the last one that the game itself has given out, counted from 1000000

    bool AddPresentDataList(const Shared<PresentData>& data); // false for one that is there already
    int32_t GetPresentIdForLoginBonus();                      // the next one; saves the section
    // Puts a present of the game into the box, for three days.
    Shared<PresentData> AddLocalPresent(ENUM_TYPE type, const Text& message, const List<Items>& items);

    void AfterRead();

private:
    DESCRIBED(Present);
};

} // namespace Data::User
