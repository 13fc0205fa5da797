#pragma once

#include "characters/ClothesKind.h"
#include "core/Prelude.h"
#include "engine/objects/Component.h"

#include <array>

namespace engine {
class Material;
class Template;
} // namespace engine

// A cat that is put together from parts: its head and body, its fur and eyes, and what it wears. Parts may load in any
// order; the newest request for a place counts.
//     m_Dress.Wear(*save->mDressUp);
//     m_Dress.Set(Clothes::HEAD, item);
class DressUpModel {
public:
    using Clothes = ClothesKind::Types;

    // Head and Body are the skins under Helm and Wear, and change with them.
    ENUM(Place, uint8_t, Fur, Helm, Wear, Face, LeftHand, RightHand, Back, Effect, WallPaper, Head, Body);
    struct DressUpData {
        int32_t ItemId = -1;
        int32_t TemplateId = -1; // of the shown part; -1 before the first one
        Ref<SceneObject> BaseObject;
    };
    // The parents of the parts. Face is an exception: it is the face itself, which belongs to the cat's template.
    struct Points {
        Ref<Transform> Body, Face, Back, Effect, LeftHand, RightHand;
        bool IsSeenFromAfar = false; // uses simpler meshes
    };

    explicit DressUpModel(Component& owner) : m_Owner(owner) {}
    DressUpModel(const DressUpModel&) = delete;
    void SetPoints(const Points& points);

    void Wear(const Data::User::DressUpItems& outfit); // puts on everything but the wallpaper
    // Puts on the item. An unknown id removes the old item, or restores the plain look.
    void Set(Clothes type, int32_t itemId);
    // Shows the wallpaper behind the cat, below this parent. With hasDefault, the default one replaces an unknown item.
    void SetWallPaper(int32_t itemId, const Ref<Transform>& parent, bool hasDefault);
    bool IsBusy() const { return m_Pending > 0; } // parts are loading

    // Returns the asset addresses of all parts that an outfit needs.
    static List<Text> AddressesOf(const Data::User::DressUpItems& outfit);

    const DressUpData& At(Place place) const { return m_Worn[static_cast<size_t>(place)]; }
    int32_t ItemAt(Clothes type) const; // the shown item, also if it is only tried on

private:
    using Info = MyMewkinClothesData::MyMewkinClothesInfo;
    struct Part {
        Place Where;
        Text Address;
        int32_t ItemId, TemplateId;
        Ref<Transform> Parent;
        Text Plain; // address of the fallback if loading fails; may be empty
    };

    static Place PlaceOf(Clothes type);
    DressUpData& Worn(Place place) { return m_Worn[static_cast<size_t>(place)]; }
    Text& Wanted(Place place) { return m_Wanted[static_cast<size_t>(place)]; }
    Ref<Transform> PointOf(Clothes type, const Text& bone) const;
    void TakeOff(Place place, int32_t itemId);
    void PutOn(const Part& part);
    void Dye(const Part& part);
    void PutOnHead(const Shared<Info>& helm);
    void PutOnBody(const Shared<Info>& clothes);
    void PutOnSkin(Place place, const Text& address, int32_t templateId, const Text& plain);
    // Loads the part's asset, and calls arrived() with it. If that fails, it calls again() with the fallback. Calls
    // neither if a newer request has replaced this one. Each load ends exactly once, which m_Pending relies on.
    template <class T>
    void Load(const Part& part, void (DressUpModel::*arrived)(const Part& part, const Shared<T>& asset),
              void (DressUpModel::*again)(const Part& part));
    void Attach(const Part& part, const Shared<Template>& model);
    void Paint(const Part& part, const Shared<Material>& material);

    Component& m_Owner;
    Points m_Points;
    std::array<DressUpData, 11> m_Worn;
    std::array<Text, 11> m_Wanted; // the newest requested addresses
    Shared<Material> m_Fur;
    int32_t m_Pending = 0;
};
