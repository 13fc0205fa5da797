#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/values/Quaternion.h"

// The places of the island's small things, which exist only while they may be seen.
struct IslandObjectLayoutData : Asset {
    struct IslandObjectLayout {
        static constexpr int32_t WhateverTheProgress = 9999; // an AreaId for things that exist at any time

        Text NameObject = "", NameTemplate = "";
        Text PathParent = ""; // relative to the loader's object
        int32_t LayoutId = 0;
        int32_t ProgressId = -1; // the step with which it appears
        int32_t Priority = 0;    // 0 can be seen from afar, 1 only nearby
        int32_t AreaId = WhateverTheProgress, SectionId = 0;
        Vector3 Position; // in the world
        Quaternion QuatRotaion = Quaternion::Identity;
        Vector3 Scale = Vector3::One;
        DESCRIBED(IslandObjectLayout);
    };

    List<Shared<IslandObjectLayout>> IslandObjectLayoutList = List<Shared<IslandObjectLayout>>::Empty();
    DESCRIBED(IslandObjectLayoutData);
};
