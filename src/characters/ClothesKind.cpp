/*
 * Keeps one table row for each type of clothes and finds a row by type or by item id. Both
 * searches return a pointer into the static table, which stays valid for the whole run, or null if
 * no row matches.
 */
#include "characters/ClothesKind.h"

#include <algorithm>

using T = ClothesKind::Types;
using Items = Data::User::DressUpItems;

// NoItem is also the first id of the type's range, so changing it changes what Find accepts.
static constexpr ClothesKind Kinds[] = {
    {T::FUR, &Items::MaterialItemId, "PurrletShader{0:D4}", 100000, "island_normal_buy_color"},
    {T::HEAD, &Items::HelmItemId, "helm_{0:D4}", 110000, "island_normal_buy_helm"},
    {T::BODY, &Items::WearItemId, "wear_{0:D4}", 130000, "island_normal_buy_wear"},
    {T::FACE, &Items::FaceItemId, "PurrletShaderEye_{0:D3}", 120000, "island_normal_buy_face"},
    {T::LEFTHAND, &Items::LeftHandItemId, "hand_{0:D4}", 170000, "island_normal_buy_hand_L"},
    {T::RIGHTHAND, &Items::RightHandItemId, "hand_{0:D4}", 140000, "island_normal_buy_hand_R"},
    {T::BACK, &Items::BackItemId, "back_{0:D4}", 150000, "island_normal_buy_back"},
    {T::EFFECT, &Items::EffectItemId, "effect_{0:D4}", 160000, "island_normal_buy_effect"},
    {T::WALLPAPER, &Items::WallPaperItemId, "WallPaper_{0:D4}", 181000, "island_normal_buy_wall_paper"},
};

std::span<const ClothesKind> ClothesKind::All() { return Kinds; }

const ClothesKind* ClothesKind::Find(Types type) {
    const ClothesKind* found = std::ranges::find(Kinds, type, &ClothesKind::Type);
    return found == std::end(Kinds) ? nullptr : found;
}

// Rounds the id down to its ten thousand and looks for that as NoItem: 143210 gives 140000, the
// right hand. Ids 180500 and 182000 give 180000, which has no row, so the result is null.
const ClothesKind* ClothesKind::Find(int32_t itemId) {
    // Wallpapers begin at 181000, since the ids below are those of poses.
    const int32_t first = itemId >= 181000 && itemId < 182000 ? 181000 : itemId - itemId % 10000;
    const ClothesKind* found = std::ranges::find(Kinds, first, &ClothesKind::NoItem);
    return found == std::end(Kinds) ? nullptr : found;
}
