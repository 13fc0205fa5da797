#pragma once

#include "core/SceneSingleton.h"
#include "engine/describe/Enum.h"

// The kinds of decorations on the island that can be switched off.
namespace GraphicOptions {
ENUM(eType, int32_t, GrassField, Myst_First, Myst_LongLife, Myst_LongLife_SingleCol, Myst_LongLife_MinEmit, Myst_Test);
}

// Shows or hides all decorations of a kind, and configures the shadows. By default only the grass is visible.
class GraphicManager : public SceneSingleton<GraphicManager> {
public:
    using eType = GraphicOptions::eType;

    // Called by each decoration when it is enabled.
    void SetGraphicOption(eType type, const Ref<Component>& option);
    static bool GetDefaultActivation(eType type) { return type == eType::GrassField; }
    // Does nothing if no decoration of this kind exists.
    void SetActivePerOption(eType type, bool isActive);
    bool IsActive(eType type) const;

    void SetEnableShadow(bool isEnable) const;
    void SetShadowDistance(float distance) const;

private:
    struct OptionSetting {
        bool IsActive = false;
        List<Ref<Component>> OptionList;
    };
    Dict<eType, OptionSetting> GraphicOptionDic;
    DESCRIBED(GraphicManager);
};
