/*
 * Describes the stored list of models and finds them by Id through a dictionary that Initialize
 * builds.
 */
#include "design/MyMewkinClothesExtentionData.h"

DESCRIBE(MyMewkinClothesExtentionData::MyMewkinClothesExtentionModel, FIELD(Id), FIELD(Type), FIELD(TemplateName));
DESCRIBE(MyMewkinClothesExtentionData, FIELD_AS(MyMewkinClothesExtentionList, "MyMewkinClothesExtention"));

// Call this after the list has been read, since the dictionary isn't among the described fields.
// Clearing it first drops the models of an earlier run.
void MyMewkinClothesExtentionData::Initialize() {
    _myMewkinClothesExtentionDic.Clear();
    for (const Shared<MyMewkinClothesExtentionModel>& model : MyMewkinClothesExtentionList)
        _myMewkinClothesExtentionDic.Add(model->Id, model);
}

Shared<MyMewkinClothesExtentionData::MyMewkinClothesExtentionModel>
MyMewkinClothesExtentionData::GetMyMewkinClothesExtentionData(int32_t id) const {
    return _myMewkinClothesExtentionDic.Get(id);
}
