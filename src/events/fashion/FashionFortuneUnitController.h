#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "engine/values/Color.h"
#include "events/fashion/FashionFortuneVerticalViewData.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine
class RewardUnit;

// A box. It looks as its record says, and shows once what a trigger there asks for.
class FashionFortuneUnitController : public Component {
public:
    void Setup(const Shared<FashionFortuneVerticalViewData>& chest);
    void OnClick();

    void OnUpdate() override;

private:
    struct Design {
        Shared<Sprite> Closed, Opened;
        DESCRIBED(Design);
    };
    const Design& Look() const;
    void ShowState();
    engine::Color Tint() const;
    Task<> Open(Shared<FashionFortuneVerticalViewData> chest);
    Task<> Unlock();
    Task<> Reveal();

    List<Design> Designs; // of plain shelves in each colour, and of those with clothes
    Ref<Image> Box, Tag;
    Ref<SceneObject> Glow, Check, Secret;
    Ref<Label> CostText;
    Ref<RewardUnit> ItemIcon, SecretIcon; // what comes out, and what the player has seen inside
    Shared<Sprite> UsualTag, SelectedTag;
    float Delay = 0; // keys open the boxes of a shelf one after another

    Shared<FashionFortuneVerticalViewData> m_Chest;
    bool m_IsSelected = false;
    int32_t m_Selectable = 0, m_ItemId = 0;
    Task<> m_Show;
    DESCRIBED(FashionFortuneUnitController);
};
