/*
 * Moves a window so that its body stays on the screen and covers as little as possible of some
 * other objects, preferably nothing. KeepOff measures the body and the obstacles in pixels, widens
 * the obstacles by a margin and passes them to Find. Find is pure geometry: it tries a grid of
 * centres and returns the best one. KeepOff then converts the shift back into the units of the
 * window's parent.
 */
#include "guide/tutorials/FreePlace.h"

#include "engine/objects/RectTransform.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"

#include <algorithm>
#include <tuple>
#include <vector>

namespace {

constexpr float Margin = 20; // for a screen that is 1920 units wide

float Covered(const Rect& a, const Rect& b) {
    const Vector2 low(std::max(a.Min().x, b.Min().x), std::max(a.Min().y, b.Min().y));
    const Vector2 high(std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y));
    // Each side is limited to 0 before multiplying. For rectangles apart in both directions, -5
    // times -4 would otherwise count as an overlap of 20.
    return std::max(high.x - low.x, 0.0f) * std::max(high.y - low.y, 0.0f);
}

// Returns its rectangle in pixels.
Rect OnScreen(const RectTransform& shape) {
    const Ref<Canvas> canvas = shape.GetSceneObject()->GetComponent<Canvas>(Search::Above, true);
    const Rect rect = shape.GetRect();
    const auto toScreen = [&](Vector2 corner) {
        const Vector3 world = shape.ToWorld(Vector3(corner));
        return canvas ? canvas->ToScreen(world) : Vector2(world);
    };
    // Two opposite corners are enough for a shape that isn't rotated. The minimum and the absolute
    // value keep the size positive if it is mirrored.
    const Vector2 low = toScreen(rect.Min()), high = toScreen(rect.Max());
    return {std::min(low.x, high.x), std::min(low.y, high.y), std::abs(high.x - low.x), std::abs(high.y - low.y)};
}

} // namespace

Vector2 FreePlace::Find(Vector2 wanted, Vector2 size, const Rect& screen, const List<Rect>& others) {
    const Vector2 half = size / 2;
    const auto inside = [](float at, float low, float high) {
        // A window larger than the screen has no valid range, and std::clamp requires low <= high.
        // On a screen from 0 to 100 a window of 120 has low 60 and high 40, so it is centred at
        // 50.
        return low > high ? (low + high) / 2 : std::clamp(at, low, high);
    };
    const auto keepIn = [&](Vector2 at) {
        return Vector2(inside(at.x, screen.Min().x + half.x, screen.Max().x - half.x),
                       inside(at.y, screen.Min().y + half.y, screen.Max().y - half.y));
    };
    // The nearest free place touches an edge of something, in one direction or in both.
    std::vector<float> columns{wanted.x}, rows{wanted.y};
    for (const Rect& other : others) {
        // These are the centres at which the window just touches the obstacle. For one from 300 to
        // 500 and a window 100 wide they are 250 and 550.
        columns.insert(columns.end(), {other.Min().x - half.x, other.Max().x + half.x});
        rows.insert(rows.end(), {other.Min().y - half.y, other.Max().y + half.y});
    }
    std::tuple<float, float> least{INFINITY, INFINITY};
    Vector2 best = keepIn(wanted);
    for (const float x : columns)
        for (const float y : rows) {
            // Limited to the screen before the overlap is measured, because the shift may push the
            // window back onto an obstacle.
            const Vector2 at = keepIn({x, y});
            float covered = 0;
            for (const Rect& other : others) covered += Covered({at.x - half.x, at.y - half.y, size.x, size.y}, other);
            // Overlap counts first and distance second, so (0, 120) beats (500, 10). Less than one
            // square pixel counts as free, since rounding can leave a sliver between edges that
            // touch.
            const std::tuple cost(covered < 1 ? 0 : covered, (at - wanted).Length());
            if (cost < least) std::tie(least, best) = std::tuple(cost, at);
        }
    return best;
}

void FreePlace::KeepOff(const Ref<SceneObject>& window, Vector3 wanted, const Ref<SceneObject>& body,
                        const List<Ref<SceneObject>>& others) {
    const Ref<Transform> place = window->GetTransform();
    const Ref<Canvas> canvas = window->GetComponent<Canvas>(Search::Above, true);
    const RectTransform* shape = body->GetTransform()->AsRect();
    if (!canvas || !shape) return;
    // The body is measured further down and must already be at the wanted place by then.
    place->SetLocalPosition(wanted);
    const Vector2 pixels(static_cast<float>(Screen::Get().Width), static_cast<float>(Screen::Get().Height));
    // If ScreenWidth is 1920, a screen 960 pixels wide gets a margin of 10 pixels.
    const float margin = Margin * pixels.x / Canvas::ScreenWidth;
    List<Rect> taken = List<Rect>::Empty();
    const auto keepOff = [&](const Ref<Transform>& part) {
        const RectTransform* rect = part && part->GetSceneObject()->IsActive() ? part->AsRect() : nullptr;
        if (!rect) return;
        const Rect seen = OnScreen(*rect);
        // The margin is part of the obstacle, so a window that touches the widened rectangle still
        // keeps its distance.
        taken.Add({seen.x - margin, seen.y - margin, seen.width + 2 * margin, seen.height + 2 * margin});
    };
    for (const Ref<SceneObject>& other : others) {
        const Ref<Transform> whole = other->GetTransform();
        // The visible box may be smaller than the whole object, which serves only if neither child
        // exists. The arrows are added separately, as they can stick out of the box.
        Ref<Transform> body = whole->Find("Box");
        if (!body) body = whole->Find("Window");
        keepOff(body ? body : whole);
        for (const char* arrow : {"arrow_l", "arrow_r"}) keepOff(whole->Find(arrow));
    }
    const Rect now = OnScreen(*shape);
    const Rect screen{margin, margin, pixels.x - 2 * margin, pixels.y - 2 * margin};
    const Vector2 centre = Find(now.Center(), {now.width, now.height}, screen, taken);
    const Ref<Transform> parent = place->Parent();
    // Only the difference of two converted points is used, so the parent's origin cancels out. The
    // body's shift applies to the whole window, even if their centres differ.
    const Vector2 way = canvas->FromScreen(centre, parent) - canvas->FromScreen(now.Center(), parent);
    place->SetLocalPosition(wanted + Vector3(way));
}
