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

// Names the boosters with which a stage begins, or one that is used, with the cat that swings it.
class NoticeUseBooster : public Component {
public:
    void Show(const List<Define::Item::Id>& boosters, const Shared<engine::Texture>& cat);

private:
    List<Ref<Image>> m_Icons; // hidden where there are fewer
    Ref<engine::RawImage> m_Cat;
    DESCRIBED(NoticeUseBooster);
};
