/*
 * Keeps for each place the part shown there and the address requested last. A request looks its
 * item up in the clothes table and turns it into a part, which Load fetches; Attach or Paint then
 * applies it, provided that its address is still the wanted one. A failed load is tried again with
 * the fallback address, if there is one. Helms and clothes also choose the skin below them, and
 * the fur material is remembered because skins and fur may arrive in either order. SetPoints() has
 * to come first, since parts take their parents from it when they are requested.
 */
#include "characters/DressUpModel.h"

#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "engine/draw/Material.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"

static const char *const PlainHead = "head_0001", *const PlainBody = "body_0000";

static void SetMaterialOf(const Ref<SceneObject>& part, const Shared<Material>& material) {
    const Ref<Renderer> renderer = part ? part->GetComponent<Renderer>(Search::Below, true) : nullptr;
    if (renderer && material) renderer->SetMaterial(material);
}

void DressUpModel::SetPoints(const Points& points) {
    m_Points = points;
    // Only the object is entered; the ids stay at -1 until the first eye material is painted on
    // it.
    if (points.Face) Worn(Place::Face).BaseObject = points.Face->GetSceneObject();
}

// Relies on Place beginning with the types of clothes, in the order of ClothesKind::All().
DressUpModel::Place DressUpModel::PlaceOf(Clothes type) {
    // Find() points into All(), so the difference is the index. The type must be a known one,
    // which the callers check first.
    return static_cast<Place>(ClothesKind::Find(type) - ClothesKind::All().data());
}

int32_t DressUpModel::ItemAt(Clothes type) const { return ClothesKind::Find(type) ? At(PlaceOf(type)).ItemId : -1; }

void DressUpModel::Wear(const Data::User::DressUpItems& outfit) {
    // The wallpaper is left out because it needs a parent from the caller, see SetWallPaper().
    for (const ClothesKind& kind : ClothesKind::All())
        if (kind.Type != Clothes::WALLPAPER) Set(kind.Type, outfit.*kind.Worn);
}

List<Text> DressUpModel::AddressesOf(const Data::User::DressUpItems& outfit) {
    // The plain skins are listed for every outfit, since they are shown without a helm or clothes
    // and replace skins that fail to load.
    List<Text> addresses{PlainHead, PlainBody, "PurrletShader0041", "PurrletShaderEye_000"};
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    for (const ClothesKind& kind : ClothesKind::All()) {
        const auto info =
            table ? table->GetMyMewkinClothesInfo(static_cast<int32_t>(kind.Type), outfit.*kind.Worn) : Shared<Info>();
        // Clothes with a template id of 0 or less have no asset, but for fur and eyes such an id
        // still names a material.
        const bool isColour = kind.Type == Clothes::FUR || kind.Type == Clothes::FACE;
        if (!info || (info->templateid <= 0 && !isColour)) continue;
        addresses.Add(Format(kind.Address, info->templateid));
        // A helm or a piece of clothing brings its own skin: a subtemplateid of 12 adds
        // "head_0012" or "body_0012".
        if (kind.Type == Clothes::HEAD) addresses.Add(Format("head_{0:D4}", info->subtemplateid));
        if (kind.Type == Clothes::BODY) addresses.Add(Format("body_{0:D4}", info->subtemplateid));
    }
    return addresses;
}

void DressUpModel::Set(Clothes type, int32_t itemId) {
    const ClothesKind* kind = ClothesKind::Find(type);
    if (!kind) return;
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    Shared<Info> info = table ? table->GetMyMewkinClothesInfo(static_cast<int32_t>(type), itemId) : nullptr;
    const Place place = PlaceOf(type);
    // Colours are never taken off. An unknown item is replaced by the plain material and recorded
    // as NoItem, and the same material is the fallback if the item's own fails to load.
    if (type == Clothes::FUR || type == Clothes::FACE) {
        const int32_t plain = type == Clothes::FUR ? 41 : 0;
        return Dye({.Where = place,
                    .Address = Format(kind->Address, info ? info->templateid : plain),
                    .ItemId = info ? itemId : kind->NoItem,
                    .TemplateId = info ? info->templateid : 0,
                    .Plain = Format(kind->Address, plain)});
    }
    // From here on, an item without a template counts as no item, so that choosing it undresses
    // the place.
    if (info && info->templateid <= 0) info = nullptr;
    // The skins change before the return below, because taking off a helm or clothes must bring
    // back the plain skin.
    if (type == Clothes::HEAD) PutOnHead(info);
    if (type == Clothes::BODY) PutOnBody(info);
    if (!info) return TakeOff(place, kind->NoItem);
    PutOn({.Where = place,
           .Address = Format(kind->Address, info->templateid),
           .ItemId = itemId,
           .TemplateId = info->templateid,
           .Parent = PointOf(type, info->attachobjname)});
}

void DressUpModel::PutOnHead(const Shared<Info>& helm) {
    const bool hasFace = !helm || helm->enableface;
    const Ref<SceneObject> face = At(Place::Face).BaseObject;
    const Ref<Renderer> renderer = face ? face->GetComponent<Renderer>() : nullptr;
    // A closed helm only disables the renderer of the face. The object belongs to the cat, and the
    // next helm may show it again.
    if (renderer) renderer->SetEnabled(hasFace);
    // 1 is the number in PlainHead, so PutOn() recognises a plain head that is already on and
    // doesn't load it again. PutOnBody() uses 0 in the same way.
    const int32_t head = helm ? helm->subtemplateid : 1;
    PutOnSkin(Place::Head, helm ? Format("head_{0:D4}", head) : Text(PlainHead), head, PlainHead);
}

void DressUpModel::PutOnBody(const Shared<Info>& clothes) {
    const int32_t body = clothes ? clothes->subtemplateid : 0;
    PutOnSkin(Place::Body, clothes ? Format("body_{0:D4}", body) : Text(PlainBody), body, PlainBody);
}

void DressUpModel::PutOnSkin(Place place, const Text& address, int32_t templateId, const Text& plain) {
    const bool isFar = m_Points.IsSeenFromAfar;
    // Seen from afar, body 3 tries "body_0003_far" and then "body_0003"; otherwise it tries
    // "body_0003" and then "body_0000". The item id is -1, as a skin is no item of its own.
    PutOn({place, isFar ? address + "_far" : address, -1, templateId, m_Points.Body, isFar ? address : plain});
}

void DressUpModel::SetWallPaper(int32_t itemId, const Ref<Transform>& parent, bool hasDefault) {
    const ClothesKind& kind = *ClothesKind::Find(Clothes::WALLPAPER);
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    const auto find = [&](int32_t id) {
        return table ? table->GetMyMewkinClothesInfo(static_cast<int32_t>(kind.Type), id) : Shared<Info>();
    };
    Shared<Info> info = find(itemId);
    // Changes itemId too, so that the id recorded below is that of the default wallpaper.
    if (!info && hasDefault) info = find(itemId = kind.NoItem);
    if (!info || info->templateid <= 0) return TakeOff(Place::WallPaper, -1);
    const DressUpData& shown = At(Place::WallPaper);
    // PutOn() keeps a part with the same template where it is, so a new parent has to be set here.
    if (shown.TemplateId == info->templateid && shown.BaseObject)
        shown.BaseObject->GetTransform()->SetParent(parent, false);
    PutOn({Place::WallPaper, Format(kind.Address, info->templateid), itemId, info->templateid, parent});
}

Ref<Transform> DressUpModel::PointOf(Clothes type, const Text& bone) const {
    // A bone named by the item comes before the usual point of its type. If no bone has this name,
    // or the point isn't set, the part goes to the point or the body.
    if (!bone.IsEmpty() && m_Points.Body)
        for (const Ref<Transform>& each :
             m_Points.Body->GetSceneObject()->GetComponents<Transform>(Search::Below, true))
            if (each->Name() == bone) return each;
    const Ref<Transform> point = type == Clothes::LEFTHAND    ? m_Points.LeftHand
                                 : type == Clothes::RIGHTHAND ? m_Points.RightHand
                                 : type == Clothes::BACK      ? m_Points.Back
                                 : type == Clothes::EFFECT    ? m_Points.Effect
                                                              : m_Points.Body;
    return point ? point : m_Points.Body;
}

void DressUpModel::TakeOff(Place place, int32_t itemId) {
    // Without a wanted address, a load that is still running finds no match and its part is
    // dropped.
    Wanted(place) = {};
    DressUpData& worn = Worn(place);
    if (worn.BaseObject) Destroy(worn.BaseObject);
    worn = {itemId, place == Place::WallPaper ? -1 : 0, nullptr};
}

void DressUpModel::PutOn(const Part& part) {
    // Items may share a template. Then the object stays, and only the item id changes.
    if (At(part.Where).BaseObject && At(part.Where).TemplateId == part.TemplateId) {
        Wanted(part.Where) = {}; // drops a part that is still loading
        Worn(part.Where).ItemId = part.ItemId;
        return;
    }
    Load<Template>(part, &DressUpModel::Attach, &DressUpModel::PutOn);
}

void DressUpModel::Dye(const Part& part) { Load<Material>(part, &DressUpModel::Paint, &DressUpModel::Dye); }

template <class T>
void DressUpModel::Load(const Part& part, void (DressUpModel::*arrived)(const Part& part, const Shared<T>& asset),
                        void (DressUpModel::*again)(const Part& part)) {
    // Must be set before the load starts, because finish and fail compare their own address with
    // it.
    Wanted(part.Where) = part.Address;
    ++m_Pending;
    const auto finish = [=, this](const Shared<T>& asset) {
        --m_Pending;
        if (Wanted(part.Where) == part.Address) (this->*arrived)(part, asset);
    };
    const auto fail = [=, this] {
        --m_Pending;
        // Without a fallback, the part worn before stays on. The last test ends the attempts once
        // the fallback itself has failed.
        if (Wanted(part.Where) != part.Address || part.Plain.IsEmpty() || part.Plain == part.Address) return;
        Part plain = part;
        plain.Address = part.Plain;
        (this->*again)(plain);
    };
    ResManager::Instance()->AddressableLoadAsset<T>(
        part.Address, {&m_Owner, finish}, ResManager::CachePriority::MyAvatar, {&m_Owner, fail}, {&m_Owner, fail});
}

// Puts the part on the cat. Skinned meshes bind to the bones of the body above them by themselves.
void DressUpModel::Attach(const Part& part, const Shared<Template>& model) {
    const Ref<SceneObject> made = ResManager::InstantiateSceneObject(model, part.Parent);
    DressUpData& worn = Worn(part.Where);
    // The old part goes only now, so the place isn't bare during the load. This also removes the
    // first copy if the same address was requested twice and both loads arrive.
    if (worn.BaseObject) Destroy(worn.BaseObject);
    worn = {part.ItemId, part.TemplateId, made};
    // A new skin takes the fur that is already loaded. If there is none yet, Paint() colours the
    // skin when the fur arrives.
    if (part.Where == Place::Head || part.Where == Place::Body) SetMaterialOf(made, m_Fur);
}

void DressUpModel::Paint(const Part& part, const Shared<Material>& material) {
    // Sets the ids alone, since BaseObject of the face must remain.
    Worn(part.Where).ItemId = part.ItemId;
    Worn(part.Where).TemplateId = part.TemplateId;
    if (part.Where == Place::Face) return SetMaterialOf(At(Place::Face).BaseObject, material);
    m_Fur = material;
    SetMaterialOf(At(Place::Head).BaseObject, material);
    SetMaterialOf(At(Place::Body).BaseObject, material);
}
