#include "engine/draw/CameraDrawing.h"

#include "engine/draw/Camera.h"
#include "engine/draw/CameraEffect.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/DrawPicture.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Light.h"
#include "engine/draw/PictureParts.h"
#include "engine/draw/RenderSettings.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/ScreenCover.h"
#include "engine/draw/StillPicture.h"
#include "engine/frame/FrameLoop.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"

namespace engine {

namespace {

struct Item {
    Drawable* What;
    bool IsSolid;
    int Layer, Order, Queue;
    float Depth;
};

// Solid objects are drawn front to back, so that hidden pixels are skipped, and the others after them, back to front.
bool ComesBefore(const Item& a, const Item& b) {
    if (a.IsSolid != b.IsSolid) return a.IsSolid;
    if (a.IsSolid) return a.Queue != b.Queue ? a.Queue < b.Queue : a.Depth < b.Depth;
    if (a.Layer != b.Layer) return a.Layer < b.Layer;
    if (a.Order != b.Order) return a.Order < b.Order;
    if (a.Queue != b.Queue) return a.Queue < b.Queue;
    return a.Depth > b.Depth;
}

bool Sees(const Matrix4& view, const Bounds& box) {
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {1.0f, -1.0f}) {
            // The distance from an edge of the image, as a plane; it is positive inside.
            const auto part = [&](int column) { return view.m[3][column] + side * view.m[axis][column]; };
            const Vector3 normal(part(0), part(1), part(2));
            const float reach = std::abs(normal.x) * box.extents.x + std::abs(normal.y) * box.extents.y +
                                std::abs(normal.z) * box.extents.z;
            if (Dot(normal, box.center) + part(3) + reach < 0) return false;
        }
    return true;
}

// Temporary memory for drawing an image. It is reused, because allocating it in each frame would take longer than the
// drawing itself. A nested image gets its own.
class Workplace {
public:
    Workplace(const Matrix4& view, int width, int height, bool hasDepths = false) {
        if (s_Kept.empty()) {
            m_Memory = std::make_unique<Memory>();
        } else {
            m_Memory = std::move(s_Kept.back());
            s_Kept.pop_back();
        }
        m_Memory->List.Restart(view, width, height, hasDepths);
        m_Memory->Items.clear();
    }
    ~Workplace() { s_Kept.push_back(std::move(m_Memory)); }

    DrawList& List() { return m_Memory->List; }
    std::vector<Item>& Items() { return m_Memory->Items; }

private:
    struct Memory {
        DrawList List{Matrix4::Identity, 1, 1};
        std::vector<Item> Items;
    };
    static inline std::vector<std::unique_ptr<Memory>> s_Kept;
    std::unique_ptr<Memory> m_Memory;
};

Ref<Camera> s_Drawing;

// Collects the visible objects in drawing order.
void Gather(const Camera* camera, Workplace& place) {
    const DrawList& list = place.List();
    std::vector<Item>& items = place.Items();
    // The depth along the viewing direction. Measured from the world's origin, it keeps differences of 0.0001.
    const Vector3 forward = camera ? camera->GetTransform()->Forward() : Vector3::Forward;
    for (Drawable* drawable : Lifecycle::Drawn()) {
        if (!drawable->ShowsIn(camera) || (camera && !Sees(list.View(), drawable->GetBounds()))) continue;
        const Matrix4& at = drawable->GetTransform()->LocalToWorld();
        const int queue = drawable->RenderQueue();
        items.push_back({drawable, queue <= Drawable::LastSolid, drawable->SortingRank(), drawable->SortingOrder(),
                         queue, Dot(forward, {at.m[0][3], at.m[1][3], at.m[2][3]})});
    }
    std::stable_sort(items.begin(), items.end(), ComesBefore);
    for (const Item& item : items) Lifecycle::WillDraw(*item.What->GetSceneObject());
}

void Add(Drawable& drawable, DrawList& list) {
    if (!drawable.IsOn()) return;
    list.SetPlace(drawable.GetTransform()->LocalToWorld());
    Lifecycle::Guard(drawable, "Draw", [&] { drawable.Draw(list); });
    list.EndAll();
}

// Draws the sky behind everything, but only where the camera sees it. The texture coordinate tells the shader how high
// the viewer looks.
void DrawSky(const Camera& camera) {
    const Vector3 ahead = camera.GetTransform()->Forward();
    Vertex corners[4];
    float highest = -1;
    for (int i = 0; i < 4; ++i) {
        const Vector2 at(i == 2 || i == 3 ? 1.0f : 0.0f, i == 1 || i == 2 ? 1.0f : 0.0f);
        const Vector3 way = camera.ViewportRay(at).direction;
        const float height = way.y / std::max(Dot(way, ahead), 0.01f); // changes evenly over the screen
        corners[i] = {at * 2 - Vector2::One, {at.x, height}, {255, 255, 255, 255}, {}};
        highest = std::max(highest, height);
    }
    constexpr float Haze = -0.1f; // the height at which the haze above the horizon begins
    if (highest < Haze) return;
    Workplace place(Matrix4::Identity, camera.PixelWidth(), camera.PixelHeight());
    place.List().Lights.Daylight = camera.Daylight();
    const Shared<Material> sky = RenderSettings::Sky();
    place.List().AddQuads({nullptr, sky.Get()}, corners, 1);
    Gpu::Get().Draw(place.List());
}

// Clears the image. A camera's own intermediate image is cleared even if it isn't the first camera.
void ClearFor(const Camera& camera, bool isFirst, bool isOwn = false) {
    Gpu& gpu = Gpu::Get();
    const bool hasSky = camera.Clearing() == CameraClearing::Sky;
    if (isFirst && (hasSky || camera.Clearing() == CameraClearing::Color)) {
        gpu.Clear(&camera.Background());
        if (hasSky) DrawSky(camera);
    } else if (isOwn) {
        gpu.Clear(&Color::Clear);
    } else if (camera.Clearing() != CameraClearing::Nothing) {
        gpu.Clear(nullptr);
    }
}

// Updates the cached image of static objects. Returns null if it can't be used now.
const StillPicture* KeepStill(Camera& camera, Workplace& place) {
    std::vector<Drawable*> solid;
    for (const Item& item : place.Items())
        if (item.IsSolid) solid.push_back(item.What);
    const auto paint = [&](std::span<Drawable* const> what, bool isBegun) {
        if (isBegun) ClearFor(camera, true);
        Workplace part(place.List().View(), camera.PixelWidth(), camera.PixelHeight(), true);
        part.List().Lights = place.List().Lights;
        for (Drawable* drawable : what) Add(*drawable, part.List());
        Gpu::Get().Draw(part.List());
    };
    StillPicture& still = camera.GetStillPicture();
    const bool isKept = still.Update(place.List().View(), camera.PixelWidth(), camera.PixelHeight(), solid, paint);
    return isKept ? &still : nullptr;
}

// Draws the moving objects, with the same antialiasing as everything else.
bool DrawMoving(const Camera& camera, const StillPicture& still, Workplace& place) {
    PictureParts where(place.List().View(), camera.PixelWidth(), camera.PixelHeight());
    Workplace moving(place.List().View(), camera.PixelWidth(), camera.PixelHeight(), true);
    moving.List().Lights = place.List().Lights;
    for (const Item& item : place.Items()) {
        if (!item.IsSolid || still.Holds(*item.What)) continue;
        where.Add(item.What->GetBounds());
        Add(*item.What, moving.List());
    }
    return where.Parts().empty() || Gpu::Get().CopyWith(moving.List(), still.Picture(), where.Parts());
}

} // namespace

void DrawCamera(Camera& camera, bool isFirst) {
    const Ref<Camera> outer = std::exchange(s_Drawing, &camera);
    const RenderTexture* target = camera.Target().Get();
    List<Ref<CameraEffect>> effects = camera.GetSceneObject()->GetComponents<CameraEffect>();
    effects.RemoveIf([](const Ref<CameraEffect>& effect) { return !effect->IsOn(); });

    // With effects, the camera draws into a temporary texture, which is passed from one effect to the next.
    const auto borrow = [&] { return RenderTexture::Borrow(camera.PixelWidth(), camera.PixelHeight(), true); };
    Shared<RenderTexture> picture = effects.IsEmpty() ? nullptr : borrow();
    Gpu& gpu = Gpu::Get();
    {
        Workplace place(camera.View(), camera.PixelWidth(), camera.PixelHeight(), true);
        place.List().Lights = Light::Around(camera.GetTransform()->Position());
        place.List().Lights.Daylight = camera.Daylight();
        Gather(&camera, place);
        const StillPicture* still = camera.KeepsStill() && isFirst && gpu.Draws() ? KeepStill(camera, place) : nullptr;
        gpu.Begin(picture ? picture.Get() : target);
        if (still && !gpu.Copy(still->Picture())) {
            still = nullptr;
            camera.SetKeepsStill(false);
        }
        if (!still) ClearFor(camera, isFirst, static_cast<bool>(picture));
        if (gpu.Draws()) {
            const bool hasMoving = still && DrawMoving(camera, *still, place);
            for (const Item& item : place.Items())
                if (!still || !(hasMoving ? item.IsSolid : still->Holds(*item.What))) Add(*item.What, place.List());
            gpu.Draw(place.List());
        }
    }

    for (const Ref<CameraEffect>& effect : effects) {
        // The last effect may draw directly to the screen. A texture may already contain the image of an earlier
        // camera, so there the result is added.
        const Shared<RenderTexture> next = !target && effect == effects.Last() ? nullptr : borrow();
        Lifecycle::Guard(*effect, "OnPicture", [&] { effect->OnPicture(*picture, next.Get()); });
        picture = next;
    }
    if (picture) {
        // Transparent parts would let the previous frame show through.
        const bool clears = camera.Clearing() == CameraClearing::Sky || camera.Clearing() == CameraClearing::Color;
        if (target && isFirst && clears) {
            gpu.Begin(target);
            gpu.Clear(&Color::Clear);
        }
        DrawPictureOver(*picture, target);
    }
    if (camera.FinalPicture()) DrawPictureOver(*camera.FinalPicture(), target);
    s_Drawing = outer;
}

void DrawFrame() {
    Gpu& gpu = Gpu::Get();
    gpu.Begin(nullptr);
    gpu.Clear(&Color::Black);
    std::vector<const RenderTexture*> begun;
    for (const Ref<Camera>& camera : Camera::InOrder()) {
        if (!camera || !camera->IsOn() || (!camera->Target() && ScreenCover::IsThere())) continue;
        // Several cameras with the same target add to each other.
        const RenderTexture* target = camera->Target().Get();
        const bool isFirst = !target || std::find(begun.begin(), begun.end(), target) == begun.end();
        begun.push_back(target);
        DrawCamera(*camera, isFirst);
    }

    const Screen& screen = Screen::Get();
    const float width = static_cast<float>(screen.Width), height = static_cast<float>(screen.Height);
    // One unit per pixel, without depth.
    Workplace place({{{2 / width, 0, 0, -1}, {0, 2 / height, 0, -1}, {0, 0, 0, 0}, {0, 0, 0, 1}}}, screen.Width,
                    screen.Height);
    gpu.Begin(nullptr);
    gpu.Clear(nullptr);
    Gather(nullptr, place);
    if (!gpu.Draws()) return;
    for (const Item& item : place.Items()) Add(*item.What, place.List());
    gpu.Draw(place.List());
}

static bool s_HasDrawn = false;
static const FrameHook s_Draw(FrameStep::Drawing, [] {
    DrawFrame();
    s_HasDrawn = true;
});
// Runs last, so that screenshots at the end of the frame still find the image.
static const FrameHook s_Present(FrameStep::LastDestruction, [] {
    if (std::exchange(s_HasDrawn, false)) Gpu::Get().Present();
});

Ref<Camera> Camera::Drawing() { return s_Drawing; }

void Camera::DrawNow() {
    if (GetSceneObject()->IsActiveInHierarchy()) DrawCamera(*this);
}

} // namespace engine
