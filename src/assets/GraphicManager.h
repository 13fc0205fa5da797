#pragma once

#include "core/SceneSingleton.h"
#include "engine/describe/Enum.h"

// The kinds of ornaments on the island that can do without.
namespace GraphicOptions {
ENUM(eType, int32_t, GrassField, Myst_First, Myst_LongLife, Myst_LongLife_SingleCol, Myst_LongLife_MinEmit, Myst_Test);
}

// Shows or hides all ornaments of a kind, and sets the shadows. At first only the grass is shown.
class GraphicManager : public SceneSingleton<GraphicManager> {
public:
    using eType = GraphicOptions::eType;

    // Each ornament makes itself known when it is enabled.
    void SetGraphicOption(eType type, const Ref<Component>& option);
    static bool GetDefaultActivation(eType type) { return type == eType::GrassField; }
    // Does nothing for a kind of which nothing is known yet.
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
