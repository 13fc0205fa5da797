/*
 * Indexes the additional effects by the item id of the clothes. Initialize must run before the
 * look-up, which returns null for clothes without an effect.
 */
#include "design/companions/MyMewkinClothesExtentionData.h"

#include "core/master/RowLookUp.h"

DESCRIBE(MyMewkinClothesExtentionData::MyMewkinClothesExtentionModel, FIELD(Id), FIELD(Type), FIELD(TemplateName));
// The list is described under the shorter name "MyMewkinClothesExtention", which has to match the
// data.
DESCRIBE(MyMewkinClothesExtentionData, FIELD_AS(MyMewkinClothesExtentionList, "MyMewkinClothesExtention"));

void MyMewkinClothesExtentionData::Initialize() {
    _myMewkinClothesExtentionDic =
        Data::Master::IndexBy(&MyMewkinClothesExtentionModel::Id, MyMewkinClothesExtentionList);
}

Shared<MyMewkinClothesExtentionData::MyMewkinClothesExtentionModel>
MyMewkinClothesExtentionData::GetMyMewkinClothesExtentionData(int32_t id) const {
    return _myMewkinClothesExtentionDic.Get(id);
}
