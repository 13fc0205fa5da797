#pragma once

#include "core/Prelude.h"
#include "design/companions/MyMewkinClothesData.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class Template;
}

// Stands on the root of a building of the heroine: what her cat does there, and what it wears meanwhile.
class MirelBuildingObject : public Component {
public:
    struct Execute {
        Ref<Transform> Parent;
        Text AnimationName;
        List<MyMewkinClothesData::EnumClothesType> DispOffClothesList =
            List<MyMewkinClothesData::EnumClothesType>::Empty();
        List<int32_t> DispOnClothesList = List<int32_t>::Empty(); // items
        DESCRIBED(Execute);
    };
    Execute ExecuteData;

private:
    DESCRIBED(MirelBuildingObject);
};

// A building of the heroine's area, in the design that was chosen for it.
class MirelBuildingController : public Component {
public:
    int32_t SectionId = 0;
    Ref<Transform> ObjectBasePos;
    Ref<SceneObject> IconOrigin, ProgressOrigin; // where its mark floats while the island is edited
    Ref<MirelBuildingObject> BuildingObject;     // null before it has been built

    // Shows the chosen design. Always calls endAction once.
    void Init(const Callback<>& endAction);
    // Shows a design that the player owns or could buy. For all others, the place becomes empty.
    void CreateObjectForSelectBuilding(int32_t selectIndex, int32_t choiceId);
    void HideBiuldingObject() { SetShown(false); }
    void ShowBiuldingObject() { SetShown(true); }

private:
    void Build(const Text& templateKey, const Callback<>& ended);
    void Remove();
    void SetShown(bool isShown);

    int32_t m_Request = 0; // number of the newest request; older ones are dropped
    DESCRIBED(MirelBuildingController);
};
