#pragma once

#include "save/SaveSection.h"

namespace Data::User {

// The item ids of the clothes in each place. An empty place has an id of its own, such as 110000 for the head. The
// motion is -1 for none.
struct DressUpItems {
    int32_t HelmItemId = 0;
    int32_t FaceItemId = -1;
    int32_t WearItemId = -1;
    int32_t RightHandItemId = 0;
    int32_t LeftHandItemId = 0;
    int32_t BackItemId = 0;
    int32_t EffectItemId = 0;
    int32_t MaterialItemId = -1;
    int32_t MotionItemId = -1;
    int32_t WallPaperItemId = 0;
    friend bool operator==(const DressUpItems& a, const DressUpItems& b) = default;
    DESCRIBED(DressUpItems);
};

// What the player's own cat wears, its outfits, and which clothes are new in the shop. The inherited items are those
// worn now. Nothing here saves; callers save the section.
class DressUp : public SaveSection, public DressUpItems {
public:
    static constexpr int32_t MAX_DRESSUP_SET = 5;
    static constexpr int32_t NORMAL_SHIRT = 130003, RIRE_RIRE_STICK = 140022;

    // An outfit. The misspelled name is also used in files.
    struct DrsssUpSetData : DressUpItems {
        DESCRIBED(DrsssUpSetData);
    };

    // A notice that a piece of clothing can be bought.
    struct NoticeItemData {
        int32_t ClothesType = 0; // 0 to 8
        int32_t ItemId = 0;
        bool IsNotice = false; // not read yet
        DESCRIBED(NoticeItemData);
    };

    ENUM(ExtentionProcType, int32_t, ChangeEffectTemplate = 1);

    DressUp();

    List<Shared<NoticeItemData>> NoticeDressUpItemList = List<Shared<NoticeItemData>>::Empty();
    List<int32_t> BookMarkDressItemIdList = List<int32_t>::Empty();
    List<Shared<DrsssUpSetData>> DressSetList;
    int32_t DressUpSetIndex = 0;
    // The same notices by item id, without clothes that the game no longer has.
    Dict<int32_t, Shared<NoticeItemData>> NoticeDressUpItemDict = Dict<int32_t, Shared<NoticeItemData>>::Empty();

    Shared<DrsssUpSetData> GetCurrentSet() const { return DressSetList[DressUpSetIndex]; }
    // These copy the chosen outfit to the worn clothes, and back.
    void SetToCurrent();
    void CurrentToSet();
    bool TakeOff(int32_t itemId); // takes it off in all outfits; returns whether any had it

    // Adds notices for all clothes that can be bought with this currency. Returns whether there were new ones.
    bool AddNoticeDressUpItemList(int32_t id, bool isNotice);
    void AddNoticeDressUpItemDict(const Shared<NoticeItemData>& data);
    bool CheckNoticeAll() const;
    bool CheckNoticeAllFromClothesType(int32_t clothesType) const;
    bool IsNotice(int32_t id) const;
    // Marks the notice of this item as read. Returns false if it has none.
    bool ChangeNotice(int32_t id);
    bool ChangeNoticeAll();                              // always returns false
    Shared<NoticeItemData> SearchNoticeItemData() const; // the first unread one, or null

    // Returns the effect template with which the current clothes replace the usual one. Absent if they don't.
    Text GetEffectTemplateName(ExtentionProcType type) const;

    void AfterRead();

protected:
    void BeforeSave() override { CurrentToSet(); }

private:
    DESCRIBED(DressUp);
};

} // namespace Data::User
