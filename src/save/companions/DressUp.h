#pragma once

#include "save/SaveSection.h"

namespace Data::User {

// The item in each place, -1 for nothing.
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

// What the player's own companion wears, the outfits it changes between, and what is new in its shop.
// The section's own items are those worn now. Nothing here saves; callers save the section.
class DressUp : public SaveSection, public DressUpItems {
public:
    static constexpr int32_t MAX_DRESSUP_SET = 5;
    static constexpr int32_t NORMAL_SHIRT = 130003, RIRE_RIRE_STICK = 140022;

    // One outfit. The name is spelled as files know it.
    struct DrsssUpSetData : DressUpItems {
        DESCRIBED(DrsssUpSetData);
    };

    // Tells that a piece of clothing can be bought.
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
    // By item; only clothes that the shop still knows.
    Dict<int32_t, Shared<NoticeItemData>> NoticeDressUpItemDict = Dict<int32_t, Shared<NoticeItemData>>::Empty();

    Shared<DrsssUpSetData> GetCurrentSet() const { return DressSetList[DressUpSetIndex]; }
    void SetToCurrent();
    void CurrentToSet();
    bool TakeOff(int32_t itemId); // in all outfits; whether it was in any

    // Notices for all clothes that this currency can buy from now on. Whether there are any.
    bool AddNoticeDressUpItemList(int32_t id, bool isNotice);
    void AddNoticeDressUpItemDict(const Shared<NoticeItemData>& data);
    bool CheckNoticeAll() const;
    bool CheckNoticeAllFromClothesType(int32_t clothesType) const;
    bool IsNotice(int32_t id) const;
    // Marks it as read. Whether the item has a notice.
    bool ChangeNotice(int32_t id);
    bool ChangeNoticeAll();                              // always false
    Shared<NoticeItemData> SearchNoticeItemData() const; // the first that is not read yet

    // The effect that the clothes worn now put in the place of the usual one; absent when there is none.
    Text GetEffectTemplateName(ExtentionProcType type) const;

    void AfterRead();

protected:
    void BeforeSave() override { CurrentToSet(); }

private:
    DESCRIBED(DressUp);
};

} // namespace Data::User
