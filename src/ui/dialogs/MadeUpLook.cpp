/*
 * Restyles and arranges the children of a plain dialog when its component awakes. OnAwake sorts
 * the children into close button, other buttons, title and remaining widgets, then puts the
 * buttons in centred rows at the bottom and the widgets in a grid above them. The Dress methods
 * style one child each and get their sprites through Wear, which needs the atlas that OnAwake
 * takes from the cache. Children are recognized by name and component, so renaming one can change
 * its place and look.
 */
#include "ui/dialogs/MadeUpLook.h"

#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"

COMPONENT(MadeUpLook);

namespace {

constexpr Vector2 ButtonSize = {360, 116}, ButtonStep = {390, 128};
constexpr int MostInRow = 4;
constexpr float FrameWidth = 70, TitleHeight = 40; // free space around the widgets
constexpr float WidgetHeight = 88;                 // for widgets with a single line

template <class T>
bool Has(const Ref<Transform>& on) {
    return static_cast<bool>(on->GetSceneObject()->GetComponent<T>());
}

// Both anchors become the same point, so the size is absolute and no longer follows the parent.
void Hang(const Ref<RectTransform>& rect, Vector2 anchor, Vector2 position, Vector2 size) {
    rect->SetAnchorMin(anchor);
    rect->SetAnchorMax(anchor);
    rect->SetAnchoredPosition(position);
    rect->SetSizeDelta(size);
}

Ref<Label> TextOf(const Ref<Transform>& widget) {
    const Ref<Transform> text = widget->Find("Text");
    return text ? text->GetSceneObject()->GetComponent<Label>() : nullptr;
}

} // namespace

void MadeUpLook::OnAwake() {
    m_Atlas = ResManager::Instance()->GetAddressableCacheAsset<SpriteAtlas>("HudAtlas");
    // The atlas is taken from the cache and not loaded here. Without it, the dialog keeps its
    // plain look.
    if (!m_Atlas) return;
    const Ref<RectTransform> panel = GetSceneObject()->GetRect();
    panel->SetSizeDelta({-280, -200});
    Wear(panel, "PanelFrame");

    List<Ref<RectTransform>> buttons = List<Ref<RectTransform>>::Empty(), widgets = buttons.Snapshot();
    for (const Ref<Transform>& child : panel->Children()) {
        const Ref<RectTransform> rect = child->AsRect();
        const Text& name = child->Name();
        // This test must come before the general one for buttons, or the close button would take a
        // place in the bottom rows.
        if (Has<Button>(child) && name == "Close") {
            Wear(child, "ButtonClose");
            Hang(rect, {1, 1}, {-20, -16}, {108, 108});
            TextOf(child)->SetText("");
        } else if (Has<Button>(child)) {
            buttons.Add(rect);
        } else if (name.StartsWith("Title") && Has<Label>(child)) {
            DressTitle(rect);
        } else if (child->GetSceneObject()->Components().Count() > 1) {
            widgets.Add(rect);
        }
    }
    // Rounds up: 4 buttons need one row, 5 need two.
    const int rows = (buttons.Count() + MostInRow - 1) / MostInRow;
    for (int i = 0; i < buttons.Count(); ++i) {
        const int row = i / MostInRow, inRow = std::min(buttons.Count() - row * MostInRow, MostInRow);
        // Each row is centred by its own number of buttons, and the first row is the highest. With
        // 5 buttons, the first four get x = -585, -195, 195 and 585 at y = 240, and the fifth gets
        // x = 0 at y = 112.
        const Vector2 place((i % MostInRow - (inRow - 1) * 0.5f) * ButtonStep.x, 112 + (rows - 1 - row) * ButtonStep.y);
        Hang(buttons[i], {0.5f, 0}, place, ButtonSize);
        DressButton(buttons[i]);
    }
    // The grid is about as wide as it is high: 5 widgets get 3 columns and 2 lines. Without
    // widgets, lines is 0, but then the loop that divides by it doesn't run.
    const int columns = widgets.IsEmpty() ? 1 : static_cast<int>(std::ceil(std::sqrt(widgets.Count())));
    const int lines = (widgets.Count() + columns - 1) / columns;
    const Vector2 lower(FrameWidth, FrameWidth + rows * ButtonStep.y), upper(-FrameWidth, -FrameWidth - TitleHeight);
    for (int i = 0; i < widgets.Count(); ++i) {
        // Cells are fractions of the panel, filled from the top left. For i = 4 of 5 widgets, the
        // cell goes from (1/3, 0) to (2/3, 1/2).
        const Vector2 from(static_cast<float>(i % columns) / columns, 1 - (i / columns + 1.0f) / lines);
        const Vector2 to(from.x + 1.0f / columns, from.y + 1.0f / lines);
        widgets[i]->SetAnchorMin(from);
        widgets[i]->SetAnchorMax(to);
        // The anchors divide the whole panel, and the offsets squeeze the grid into the free area.
        // An anchor of 0 is moved by lower, an anchor of 1 by upper, and those between in
        // proportion. The 8 units keep neighbours apart.
        widgets[i]->SetOffsetMin(lower + from * (upper - lower) + Vector2(8, 8));
        widgets[i]->SetOffsetMax(lower + to * (upper - lower) - Vector2(8, 8));
        DressWidget(widgets[i]);
    }
}

// Does nothing for a null object or one without an image, so the result of Find can be passed
// directly.
void MadeUpLook::Wear(const Ref<Transform>& on, const char* sprite) const {
    const Ref<Image> image = on ? on->GetSceneObject()->GetComponent<Image>() : nullptr;
    if (!image) return;
    image->SetSprite(m_Atlas->GetSprite(sprite));
    image->SetColor(Color::White);
}

void MadeUpLook::DressButton(const Ref<RectTransform>& button) const {
    const Text& name = button->Name();
    Wear(button, name == "Cancel" ? "ButtonBlue" : "ButtonGreen");
    const Ref<Label> text = TextOf(button);
    if (!text) return;
    // Buttons with other names keep the text they have.
    if (name == "OK") text->SetText(LocalizeManager::GetWording("CAMPAIGNCODE_OK_BTN"));
    if (name == "Cancel") text->SetText(LocalizeManager::GetWording("COMMON_CANCEL"));
    text->SetColor(Color::White);
    text->SetFontSize(42);
    text->GetTransform()->AsRect()->SetOffsetMin({24, 24});
    text->GetTransform()->AsRect()->SetOffsetMax({-24, -12});
}

void MadeUpLook::DressTitle(const Ref<RectTransform>& title) const {
    const Ref<SceneObject> ribbon = SceneObject::CreateRect("Ribbon", GetTransform());
    // Takes the title's place among the children, so that the ribbon is drawn behind the title.
    ribbon->GetTransform()->SetSiblingIndex(title->SiblingIndex());
    ribbon->AddComponent<Image>()->SetTakesTaps(false);
    Wear(ribbon->GetTransform(), "Ribbon");
    Hang(ribbon->GetRect(), {0.5f, 1}, {0, -8}, {760, 136});
    Hang(title, {0.5f, 1}, {0, 0}, {560, 64});
    const Ref<Label> label = title->GetSceneObject()->GetComponent<Label>();
    label->SetText("");
    label->SetColor(Color::White);
    label->SetFontSize(44);
}

// Positions and styles a widget. Placeholder texts are removed, since the code fills them later.
void MadeUpLook::DressWidget(const Ref<RectTransform>& widget) const {
    if (const Ref<Label> label = widget->GetSceneObject()->GetComponent<Label>()) {
        label->SetText("");
        label->SetFontSize(38);
        return;
    }
    if (const Ref<Label> text = TextOf(widget)) {
        // The text of a toggle is its caption and is kept beside the box. Other widgets show their
        // content there, so it is emptied.
        if (Has<Toggle>(widget)) Hang(text->GetTransform()->AsRect(), {1, 0.5f}, {130, 0}, {230, WidgetHeight});
        else text->SetText("");
    }
    if (const Ref<Transform> hint = widget->Find("Placeholder"))
        hint->GetSceneObject()->GetComponent<Label>()->SetText("");
    if (Has<TextField>(widget) || Has<Slider>(widget) || Has<Toggle>(widget)) {
        // The centre of the cell, as one anchor point and an offset from it. Anchors of 0 and 1/3
        // become 1/6.
        const Vector2 middle = (widget->OffsetMin() + widget->OffsetMax()) * 0.5f,
                      anchor = (widget->AnchorMin() + widget->AnchorMax()) * 0.5f;
        // Must be read before Hang, which replaces the anchors that this width comes from.
        const float width = widget->Size().x;
        Hang(widget, anchor, middle, {Has<Toggle>(widget) ? WidgetHeight : width, WidgetHeight});
        const char* sprite = Has<TextField>(widget) ? "Field" : Has<Slider>(widget) ? "SlideTrack" : "ToggleBox";
        Wear(widget, sprite);
        Wear(widget->Find("Mark"), "ToggleMark");
        Wear(widget->Find("Fill"), "SlideFill");
        Wear(widget->Find("Handle"), "SlideHandle");
    } else if (const Ref<Image> image = widget->GetSceneObject()->GetComponent<Image>()) {
        Wear(widget, "PanelPaper");
        image->SetKeepsAspect(true);
    }
}
