#pragma once

#include "core/define/Event.h"
#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine

// The tablecloth with nine plates, and the eight cats around it. Each cat waits for a line of three plates.
class BingoSheetView : public Component {
public:
    using Sheet = Define::Event::BingoSheet;
    using SpaceID = Define::Event::SpaceID;
    using BingoID = Define::Event::BingoID;

    void Show(const Sheet& sheet); // shows a sheet without animations

    // If true, animations are skipped, because the player doesn't want to wait.
    bool IsHurrying = false;
    Task<> Serve(SpaceID place, Ref<Transform> from, int32_t itemId, int32_t num);
    Task<> Feed(List<BingoID> lines); // feeds the cats of these lines at the same time
    Task<> Cheer();                   // the celebration when all cats have eaten
    Task<> Change();                  // replaces the tablecloth with an empty one

private:
    struct Space {
        Ref<Image> Treat;
        DESCRIBED(Space);
    };
    struct Guest {
        Ref<Image> Figure;
        Ref<SceneObject> Heart;
        Ref<RectTransform> Runner; // the strip of cloth below its line
        Shared<Sprite> Waiting, Fed, Cheering;
        DESCRIBED(Guest);
    };
    void Clear();
    void SetServed(SpaceID place, bool isServed);
    void SetFed(BingoID line, bool isFed);
    Task<> FeedOne(BingoID line);
    Task<> Wait(float seconds) const;

    List<Space> Spaces; // by place
    List<Guest> Guests; // by line
    List<Shared<Sprite>> Treats;
    Ref<SceneObject> Flying, Found; // the originals of a treat in the air, and of its reward
    Ref<SceneObject> Confetti;
    DESCRIBED(BingoSheetView);
};
