/*
 * Small stateless helpers: creating, walking and emptying scene object trees, a few frame, screen
 * and text queries, countdowns, a keyed hash and list filling. The countdown functions form a
 * chain: a DateTime is first turned into Unix seconds, the seconds left are split into hours,
 * minutes and seconds, and the TimeSpan versions are built from that split. The clamp at zero and
 * the rounding to whole seconds therefore live in one place.
 */
#include "core/GameUtil.h"

#include "core/define/Common.h"
#include "core/hooks/TextHooks.h"
#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/frame/Time.h"
#include "engine/platform/Screen.h"
#include "engine/text/Format.h"
#include "engine/values/Numbers.h"
#include "engine/values/TimeSpan.h"

namespace GameUtil {

Ref<SceneObject> CreateSceneObject(Text name, Ref<Transform> parent) {
    const Ref<SceneObject> object = SceneObject::Create(std::move(name), parent);
    if (parent) object->SetLayer(parent->GetSceneObject()->Layer());
    // Sets the world rotation, unlike the two local setters below, so under a turned parent the
    // object gets a local rotation that cancels the parent's.
    object->GetTransform()->SetRotation(Quaternion::Identity);
    object->GetTransform()->SetLocalScale(Vector3::One);
    object->GetTransform()->SetLocalPosition(Vector3::Zero);
    return object;
}

List<Ref<SceneObject>> GetAllChildren(Ref<SceneObject> obj, bool includeInactive) {
    List<Ref<SceneObject>> all = List<Ref<SceneObject>>::Empty();
    GetChildren(obj, all, includeInactive);
    return all;
}

void GetChildren(Ref<SceneObject> obj, List<Ref<SceneObject>>& allChildren, bool includeInactive) {
    // Appends to the caller's list without emptying it, so results of several calls can be
    // gathered in one list.
    for (const Ref<Transform>& place : obj->GetComponents<Transform>(Search::Below, includeInactive))
        allChildren.Add(place->GetSceneObject());
}

void DestroyAllChildren(Ref<SceneObject> obj) {
    for (const Ref<Transform>& child : obj->GetTransform()->Children()) Destroy(child->GetSceneObject());
}

// At 60 frames a second this gives 0.5, so a step tuned per frame at 30 frames a second keeps its
// speed when multiplied by it.
float frameDeltaMul() { return Time::Delta() * 30; }

bool IsSpecialAspectLikeIPX() {
    const Screen& screen = Screen::Get();
    // The casts prevent an integer division, which would turn 2400 / 1080 into 2 and fail the
    // test. Exactly 2, as with 2160 x 1080, doesn't count.
    return static_cast<float>(screen.Width) / static_cast<float>(screen.Height) > 2;
}

Text DetailLogStringVector(Vector3 _v3) { return Format("({0},{1},{2})", _v3.x, _v3.y, _v3.z); }

Text GetTypeString(Define::Common::DefineType arg) { return Define::Common::DefineTypeHelper::GetTypeString(arg); }

Text GenerateLoginTimeText(DateTime utc) {
    const auto& wording = TextHooks::GetWording;
    const double elapsed = (DateTimeUtil::Now() - utc).TotalDays();
    const Text header = wording("COMMON_FRIEND_LOGIN_HEADER");
    // Also catches a time in the future, for which elapsed is negative.
    if (elapsed < 1) return header + wording("COMMON_FRIEND_LOGIN_TODAY");
    int shown = 1;
    // The list must stay ascending, as the last match wins: 6.5 days show 5, 1.5 days keep the
    // initial 1, and 40 days show 30.
    for (const int days : {2, 3, 5, 7, 15, 30})
        if (days <= elapsed) shown = days;
    return header + ToText(shown) + wording("COMMON_FRIEND_LOGIN_DAYS");
}

DateTimeUtil::HMS GetRemainTimeHMS(int64_t target_timestamp) {
    const int64_t left = std::max<int64_t>(target_timestamp - DateTimeUtil::NowSeconds(), 0);
    // Hours aren't wrapped at a day: 90061 seconds give 25 hours, 1 minute and 1 second.
    return {static_cast<int32_t>(left / 3600), static_cast<int32_t>(left / 60 % 60), static_cast<int32_t>(left % 60)};
}
DateTimeUtil::HMS GetRemainTimeHMS(DateTime target_time, bool from_local) {
    return GetRemainTimeHMS(ToLong(DateTimeUtil::DateTimeToUnixTimeStamp(target_time, from_local)));
}

static TimeSpan SpanOf(DateTimeUtil::HMS time) {
    return TimeSpan(time.Hours * TimeSpan::TicksPerHour + time.Minutes * TimeSpan::TicksPerMinute +
                    time.Seconds * TimeSpan::TicksPerSecond);
}
TimeSpan GetRemainTime(int64_t target_timestamp) { return SpanOf(GetRemainTimeHMS(target_timestamp)); }
TimeSpan GetRemainTime(DateTime target_time, bool from_local) {
    return SpanOf(GetRemainTimeHMS(target_time, from_local));
}

Text GenerateHash(const Bytes& data) {
    // Changing the key or the digest changes the hash of the same data, so hashes kept from before
    // would no longer match.
    return data.IsEmpty() ? Text("") : UpperHexOf(Digest::HmacMd5(Define::Common::GENERAL_HASH_KEY(), data));
}

void ClearArray_Int(List<int32_t>& _array, int32_t _val) {
    for (int32_t& value : _array) value = _val;
}
void ClearArray_Bool(List<bool>& _array, bool _val) {
    for (bool& value : _array) value = _val;
}

} // namespace GameUtil
