/*
 * Arranges up to three icons on a sign, with a size and places that depend on how many there are.
 * Kinds after the third are ignored.
 */
#include "puzzle/pieces/PuzzleObjectGOSpplyBox.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/objects/Transform.h"
#include "session/PuzzleObjects.h"

COMPONENT(PuzzleObjectGOSpplyBox, FIELD(Icon1), FIELD(Icon2), FIELD(Icon3));

void PuzzleObjectGOSpplyBox::Setup(const List<Define::Puzzle::PO_KIND>& kinds) {
    // Row n - 1 is for n icons: one in the middle, two side by side, three in a triangle.
    static constexpr struct {
        float Scale;
        Vector2 At[3];
    } Layouts[] = {
        {0.6f, {{0, 0}}}, {0.5f, {{-0.2f, 0}, {0.2f, 0}}}, {0.45f, {{-0.2f, -0.14f}, {0.2f, -0.14f}, {0, 0.17f}}}};
    const Ref<SpriteRenderer> icons[] = {Icon1, Icon2, Icon3};
    const int32_t count = std::min(kinds.Count(), 3);
    for (int32_t i = 0; i < 3; ++i) {
        if (!icons[i]) continue;
        icons[i]->SetEnabled(i < count);
        // With an empty list count is 0, so all icons are turned off and the row at -1 is never
        // read.
        if (i >= count) continue;
        const auto& layout = Layouts[count - 1];
        icons[i]->SetSprite(PuzzleObjects::GetPuzzleObjectSprite(kinds[i]));
        icons[i]->GetTransform()->SetLocalPosition(Vector3(layout.At[i].x, layout.At[i].y, -0.01f));
        icons[i]->GetTransform()->SetLocalScale({layout.Scale, layout.Scale, 1});
    }
}
