/*
 * Answers which data and sprite a kind of piece has, from two dictionaries: the defaults, which
 * SetTable() fills, and those of the special field, which LoadFieldPuzzleObjectData() fills. A
 * lookup tries the field's dictionary first and falls back to the defaults, so a field's table
 * need contain only the kinds that differ. s_Field records which field's table was loaded last and
 * is Normal after a reset.
 */
#include "session/PuzzleObjects.h"

#include "assets/ResManager.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "engine/async/Reply.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Log.h"

namespace {

using Define::Stage::FieldType;

// Indexed by bgId, which is also cast to FieldType, so the order here must match that enum's
// values.
constexpr const char* FieldTables[] = {"", "BLTIN_PuzzleObjectDataDesert", "BLTIN_PuzzleObjectDataSnowField",
                                       "BLTIN_PuzzleObjectDataLavaTube"};

using ByKind = Dict<PuzzleObjects::PO_KIND, Shared<PuzzleObjects::Data>>;
Static<ByKind> s_Kinds, s_FieldKinds;
Static<FieldType> s_Field;

void AddKinds(ByKind& to, const PuzzleObjectDatas& table) {
    for (const Shared<PuzzleObjects::Data>& data : table.mDatas)
        if (data) to.Put(data->Kind, data);
}

} // namespace

FieldType PuzzleObjects::PuzzleFieldType() { return s_Field; }

void PuzzleObjects::SetTable(const Shared<PuzzleObjectDatas>& table) {
    GetTables().mPuzzleObjectDatas = table;
    AddKinds(s_Kinds, *table);
}

Shared<PuzzleObjects::Data> PuzzleObjects::GetPuzzleObjectData(PO_KIND _kind) {
    const Shared<Data> ofField = s_FieldKinds.Get(_kind);
    return ofField ? ofField : s_Kinds.Get(_kind);
}

Shared<Sprite> PuzzleObjects::GetPuzzleObjectSprite(PO_KIND _kind, bool _enableBaseSprite) {
    const Shared<Data> data = GetPuzzleObjectData(_kind);
    if (!data) return nullptr;
    return data->IconSprite || !_enableBaseSprite ? data->IconSprite : data->baseSprites[0];
}

Task<> PuzzleObjects::LoadFieldPuzzleObjectData(int32_t bgId) {
    // With four entries in the table, 1 to 3 are special; 0, negative numbers and 4 or more mean
    // the normal field.
    const bool isSpecial = bgId > 0 && bgId < static_cast<int32_t>(std::size(FieldTables));
    const FieldType field = isSpecial ? static_cast<FieldType>(bgId) : FieldType::Normal;
    if (field == s_Field) co_return;
    if (field == FieldType::Normal) {
        ResetFieldPuzzleObjectData();
        co_return;
    }
    const Reply<Shared<PuzzleObjectDatas>> reply;
    ResManager::Instance()->AddressableLoadAsset<PuzzleObjectDatas>(FieldTables[bgId], reply,
                                                                    ResManager::CachePriority::Manual);
    const Shared<PuzzleObjectDatas> table = co_await reply.Get();
    if (!table) {
        Log::Warning(Text("The stage does without ") + FieldTables[bgId]);
        co_return;
    }
    // Both are changed only after the load has succeeded, so a failed load can be tried again for
    // the same field.
    AddKinds(s_FieldKinds, *table);
    s_Field = field;
}

void PuzzleObjects::ResetFieldPuzzleObjectData() {
    s_FieldKinds.Clear();
    s_Field = FieldType::Normal;
}
