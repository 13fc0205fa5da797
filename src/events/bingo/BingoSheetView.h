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

// The cloth with nine plates, and the eight cats around it. Each waits for a line of three.
class BingoSheetView : public Component {
public:
    using Sheet = Define::Event::BingoSheet;
    using SpaceID = Define::Event::SpaceID;
    using BingoID = Define::Event::BingoID;

    void Show(const Sheet& sheet); // as it is

    // While the player doesn't want to wait, everything is there at once.
    bool IsHurrying = false;
    Task<> Serve(SpaceID place, Ref<Transform> from, int32_t itemId, int32_t num);
    Task<> Feed(List<BingoID> lines); // all at once
    Task<> Cheer();                   // all have eaten
    Task<> Change();                  // for a fresh cloth, on which nothing stands

private:
    struct Space {
        Ref<Image> Treat;
        DESCRIBED(Space);
    };
    struct Guest {
        Ref<Image> Figure;
        Ref<SceneObject> Heart;
        Ref<RectTransform> Runner; // the strip of cloth under its line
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
    Ref<SceneObject> Flying, Found; // originals: a treat on its way, and what it brings
    Ref<SceneObject> Confetti;
    DESCRIBED(BingoSheetView);
};
