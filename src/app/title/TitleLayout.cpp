#include "app/title/TitleLayout.h"

#include "engine/objects/RectTransform.h"

#include <algorithm>

COMPONENT(TitleLayout, FIELD(Island), FIELD_AS(m_Screen, "TitleScreen"), FIELD(Banners));

namespace {

constexpr float WideHeight = 1080; // the height for which the picture and the screen are designed
constexpr float SmallestScale = 0.4f, LargestScale = 1.35f;
constexpr float PlayTop = 210;  // the upper edge of the play button, on which the cat sits
constexpr float CatDepth = 390; // distance of the cat below the centre of the picture
constexpr float RoomForAll = 1700, BannerRight = -258, BannerBottom = 214, BannerAbovePlay = 410;

} // namespace

void TitleLayout::Fit() {
    const Vector2 window = GetTransform()->AsRect()->GetRect().Size();
    const Vector2 picture = Island->GetRect().Size();
    const float covers = std::max(window.x / picture.x, window.y / picture.y);
    const float island = std::max(covers, std::min(window.y / WideHeight, 1.0f));
    const float screen = std::clamp(window.y / WideHeight, SmallestScale, LargestScale);
    const float lift = PlayTop * screen - window.y / 2 + CatDepth * island;
    const float mostLift = std::max((picture.y * island - window.y) / 2, 0.0f);
    Island->SetLocalScale({island, island, 1});
    Island->SetAnchoredPosition({0, std::clamp(lift, -mostLift, mostLift)});

    m_Screen->SetLocalScale({screen, screen, 1});
    m_Screen->SetSizeDelta(window / screen - window);
    const bool isNarrow = window.x / screen < RoomForAll;
    Banners->SetAnchoredPosition({BannerRight, isNarrow ? BannerAbovePlay : BannerBottom});
}
