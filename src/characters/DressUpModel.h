#pragma once

#include "characters/ClothesKind.h"
#include "core/Prelude.h"
#include "engine/objects/Component.h"

#include <array>

namespace engine {
class Material;
class Template;
} // namespace engine

// A cat that is put together from parts: its head and body, its fur and eyes, and what it wears. Whatever arrives
// late, it shows what was asked for last.
//     m_Dress.Wear(*save->mDressUp);
//     m_Dress.Set(Clothes::HEAD, item);
class DressUpModel {
public:
    using Clothes = ClothesKind::Types;

    // A head and a body lie under what is worn there, and follow it.
    ENUM(Place, uint8_t, Fur, Helm, Wear, Face, LeftHand, RightHand, Back, Effect, WallPaper, Head, Body);
    struct DressUpData {
        int32_t ItemId = -1;
        int32_t TemplateId = -1; // of what is shown, -1 before the first part
        Ref<SceneObject> BaseObject;
    };
    // Below which objects the parts hang. The face belongs to the template of the cat.
    struct Points {
        Ref<Transform> Body, Face, Back, Effect, LeftHand, RightHand;
        bool IsSeenFromAfar = false; // simpler bodies will do
    };

    explicit DressUpModel(Component& owner) : m_Owner(owner) {}
    DressUpModel(const DressUpModel&) = delete;
    void SetPoints(const Points& points);

    void Wear(const Data::User::DressUpItems& outfit); // all but the wallpaper
    // One that the table does not know stands for nothing, or for the plain look.
    void Set(Clothes type, int32_t itemId);
    // Behind the cat, below an object of somebody else. With hasDefault there is always one.
    void SetWallPaper(int32_t itemId, const Ref<Transform>& parent, bool hasDefault);
    bool IsBusy() const { return m_Pending > 0; } // parts are on their way

    // Of all parts that an outfit needs.
    static List<Text> AddressesOf(const Data::User::DressUpItems& outfit);

    const DressUpData& At(Place place) const { return m_Worn[static_cast<size_t>(place)]; }
    int32_t ItemAt(Clothes type) const; // what it shows, also when the player only tries it on

private:
    using Info = MyMewkinClothesData::MyMewkinClothesInfo;
    struct Part {
        Place Where;
        Text Address;
        int32_t ItemId, TemplateId;
        Ref<Transform> Parent;
        Text Plain; // in its place when it can't be loaded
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
    // Tells the one that was asked for last, or of its failure. Each load ends exactly once.
    template <class T>
    void Load(const Part& part, void (DressUpModel::*arrived)(const Part& part, const Shared<T>& asset),
              void (DressUpModel::*again)(const Part& part));
    void Attach(const Part& part, const Shared<Template>& model);
    void Paint(const Part& part, const Shared<Material>& material);

    Component& m_Owner;
    Points m_Points;
    std::array<DressUpData, 11> m_Worn;
    std::array<Text, 11> m_Wanted; // addresses
    Shared<Material> m_Fur;
    int32_t m_Pending = 0;
};
