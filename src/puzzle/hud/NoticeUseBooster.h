#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class RawImage;
class Texture;
} // namespace engine
namespace Define::Item {
enum class Id : int32_t;
}

// Shows the boosters with which a stage begins, or a booster that is being used, together with the player's cat.
class NoticeUseBooster : public Component {
public:
    void Show(const List<Define::Item::Id>& boosters, const Shared<engine::Texture>& cat);

private:
    List<Ref<Image>> m_Icons; // those that aren't needed are hidden
    Ref<engine::RawImage> m_Cat;
    DESCRIBED(NoticeUseBooster);
};
