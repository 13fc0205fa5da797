#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Vector3.h"

// A show on the island. The clip of the ClipPlayer beside it moves cameras and things below this object, and calls the
// operations of this class:
//     {"Time": 2.3, "Operation": "CreateEffect", "Integer": 0}
// Its object is active from the beginning of the show until the caller of Perform() deactivates it.
class IslandPerformance : public Component {
public:
    struct EffectData {
        int32_t NameAddressableKey = 0;
        Vector3 Position;
        DESCRIBED(EffectData);
    };

    // Plays the clip to its end. Ends at once if there is no clip.
    Task<> Perform();
    void Skip();

private:
    // Operations for clips
    void MoveCamera(int32_t index);
    void CreateEffect(int32_t index);
    void ClearMyst();
    void PlaySe(int32_t seid);
    void PlayMusic(const Text& address);
    void SetEvening(float share);
    void ShowBefore(int32_t sectionId); // as it was before its steps
    void ShowAfter(int32_t sectionId);
    void Cheer(); // lets all cats cheer

    void Show(int32_t sectionId, bool isNow);
    void Finish();

    Ref<SceneObject> OnToOff, OffToOn; // what the show hides, and what it shows, for good
    List<Vector3> CameraPostionList = List<Vector3>::Empty();
    List<EffectData> EffectDataList = List<EffectData>::Empty();
    List<int32_t> m_Before = List<int32_t>::Empty();
    bool m_HasMusic = false;
    DESCRIBED(IslandPerformance);
};
