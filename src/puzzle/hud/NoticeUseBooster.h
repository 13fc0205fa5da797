#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}
namespace Define::Item {
enum class Id : int32_t;
}

// Names the boosters with which a stage begins.
class NoticeUseBooster : public Component {
public:
    void Show(const List<Define::Item::Id>& boosters);

private:
    List<Ref<Image>> m_Icons; // hidden where there are fewer
    DESCRIBED(NoticeUseBooster);
};
