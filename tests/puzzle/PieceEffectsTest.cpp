/*
 * Checks the effects that accompany pieces: that their callbacks arrive, that they fly to the
 * right place, and that what they bring doesn't depend on a picture. Tests register a template
 * under an address if they need a visible effect, trigger it through the game, and let frames
 * pass. Without a template, the code has to act as if the effect had run. Created effects hang
 * below a common parent, where the tests look for them.
 */
#include "BoardTest.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Canvas.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/effects/PuzzleEffectFlight.h"
#include "puzzle/effects/PuzzleEffectJewel.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

namespace Key = AddressableKeyEnum;

// A board of 4 by 4 cells whose effects are collected under one object.
struct PieceEffectsTest : BoardTest {
    PieceEffectsTest() {
        Draw(
            "wgbo\n"
            "gbow\n"
            "bowg\n"
            "owgb");
        // Pieces is a member with an initialiser, so it exists before this body runs, although it
        // is declared further down.
        Game->Views->mPuzzleObjectParent = Pieces;
    }

    // Builds an object with the component T, moves it to the scene for templates, and registers it
    // under the address that the game will ask for. T must be the class that the game expects
    // there.
    template <class T>
    static void AddTemplate(const char* address) {
        const Ref<SceneObject> root = SceneObject::Create(address);
        root->AddComponent<T>();
        Scenes::Move(root, Scenes::Templates());
        ResManager::Instance()->Replace(address, New<Template>(root));
    }

    Ref<SceneObject> Pieces = SceneObject::Create("Pieces");
};

// Some callers count running effects. If a callback was missing, the board would wait forever.
TEST_F(PieceEffectsTest, WhoeverWaitsForAnEffectHearsOfItEvenIfThereIsNone) {
    AddTemplate<PuzzlePoolObject>("Ef_Bomb");
    int32_t ended = 0;
    // Counts the callbacks, so that a missing one is noticed as well as a double one.
    const auto create = [&](int32_t key) {
        return Game->Effects->CreatePuzzlePoolObject(key, nullptr, {}, {Process, [&] { ++ended; }});
    };
    EXPECT_FALSE(create(Key::EF_Horn)) << "its template is missing";
    // The callback has come although no effect exists and no frame has passed.
    EXPECT_EQ(ended, 1);
    // When the stage is skipped, no effect is created even though its template is there, and the
    // caller is still told.
    GetStageContext().PuzzleSkip = true;
    EXPECT_FALSE(create(Key::Ef_Bomb));
    EXPECT_EQ(ended, 2);
    GetStageContext().PuzzleSkip = false;
    const Ref<PuzzlePoolObject> bomb = create(Key::Ef_Bomb);
    ASSERT_TRUE(bomb);
    // The effect is running now, so its callback has to wait until it ends.
    EXPECT_EQ(ended, 2);
    bomb->DestroyObject();
    EXPECT_EQ(ended, 3);
    // An effect that has ended goes back to a pool, and the next request gets the same object.
    EXPECT_EQ(create(Key::Ef_Bomb), bomb) << "it serves again";
}

TEST_F(PieceEffectsTest, ARocketStopsAtWhatStopsIt) {
    AddTemplate<PuzzleEffectFlight>("Ef_Rocket_Stoppable");
    // Three cells to the right of where the rocket starts.
    At(4, 2)->mIsCutOffRocket = true;
    Game->Crushes->MakeStripeHEffect({1, 2}, false, false);
    const auto rockets = Pieces->GetComponents<PuzzleEffectFlight>(Search::Below);
    ASSERT_EQ(rockets.Count(), 2) << "to the right and to the left";
    // Both halves begin at the same place, so one start position serves for both.
    const float start = rockets[0]->GetTransform()->LocalPosition().x;
    Frames(60);
    // From x = 1 to the blocking piece at x = 4 are 3 units. Nothing stops the other half, which
    // flies on for 25.
    EXPECT_NEAR(rockets[0]->GetTransform()->LocalPosition().x, start + 3, 0.001f);
    EXPECT_NEAR(rockets[1]->GetTransform()->LocalPosition().x, start - 25, 0.001f);
}

// The moves that a bird gives are added at the same moment, with or without its animation.
TEST_F(PieceEffectsTest, WhatAFlightBringsComesWithoutAPictureToo) {
    PieceEffects::MakeCollectWispfinchGreenEffect(*At(1, 1));
    // Read while the bird is still flying, so the 3 moves aren't included yet.
    const int32_t moves = Game->Score->moveNum;
    // The moves on their way are counted apart from the start, so that a stage with no moves left
    // isn't lost during the flight.
    EXPECT_EQ(Game->Score->mRecoveryMoveNum, 3) << "the stage isn't lost yet";
    Frames(100);
    EXPECT_EQ(Game->Score->moveNum, moves + 3);
    EXPECT_EQ(Game->Score->mRecoveryMoveNum, 0);

    PieceEffects::MakeCollectWispfinchGreenEffect(*At(1, 1));
    // The win comes after the bird has started, so the check has to be made when it arrives, not
    // when it leaves.
    Game->Flow->mClinchedWin = true;
    Frames(100);
    EXPECT_EQ(Game->Score->moveNum, moves + 3) << "a stage that is won needs none";

    bool isLoaded = false;
    PieceEffects::MakeCollectNekoCannonBallEffect(*At(1, 1), {Process, [&] { isLoaded = true; }});
    // No frames have passed, so the callback must have been called directly.
    EXPECT_TRUE(isLoaded) << "there is no cannon";
}

TEST_F(PieceEffectsTest, MatchesWaitForAMixAsLongAsItLasts) {
    PieceEffects::MakeMirrorBallxMirrorBallEffect(*At(2, 2));
    EXPECT_TRUE(Game->Mixes->IsExistSPMixEffect());
    // The mix must still be running after 50 frames and be over after 150, so changing its length
    // within these limits is fine.
    Frames(50);
    EXPECT_TRUE(Game->Mixes->IsExistSPMixEffect());
    Frames(100);
    EXPECT_FALSE(Game->Mixes->IsExistSPMixEffect());
}

// A sound that restarts in every frame would be a hum.
TEST_F(PieceEffectsTest, WhatBurstsAtOnceIsHeardOnce) {
    const Ref<SoundManager> sounds = SoundManager::Instance();
    sounds->IsReady = true;
    // 8000 samples at 8000 per second make a clip of one second, so it doesn't run out between two
    // starts.
    ResManager::Instance()->Replace("RC_SE_162", New<SoundClip>(List<int16_t>::OfSize(8000), 1, 8000));
    // The sources are in the order of the ports, so a port's number is the index of its source.
    const Ref<SoundSource> port =
        sounds->GetSceneObject()->GetComponents<SoundSource>()[static_cast<int>(SoundManager::Port::SE2)];
    PuzzleObject* const piece = At(1, 1);
    piece->mGO = SceneObject::Create("Piece")->AddComponent<PuzzleObjectGO>();
    int32_t heard = 0;
    for (int frame = 0; frame < 60; ++frame) {
        Frames();
        Game->Crushes->MakeCrushEffect(piece, 0);
        // A position of 0 means that the sound has begun anew in this frame.
        heard += port->IsPlaying() && port->Position() == 0;
    }
    // A burst in each of 60 frames may restart the sound about every fourth frame, which makes 15
    // starts, with some tolerance.
    EXPECT_GE(heard, 14);
    EXPECT_LE(heard, 17);
}

// The counters are on a canvas in front of the board, with other coordinates.
TEST_F(PieceEffectsTest, JewelsLandWhereTheirCounterIsSeen) {
    AddTemplate<PuzzleEffectJewel>("Ef_Collect_Jem");
    const Ref<Camera> eye = SceneObject::Create("Eye")->AddComponent<Camera>();
    eye->SetOrthographic(true);
    eye->GetTransform()->SetPosition({0, 0, -15});
    // The game needs this camera to work out where a point on the canvas lies in the world.
    Game->Views->mCamera = eye;
    const Ref<SceneObject> canvas = SceneObject::CreateRect("Canvas");
    canvas->AddComponent<Canvas>();
    const Ref<SceneObject> icon = SceneObject::CreateRect("Icon", canvas->GetTransform());
    icon->GetTransform()->SetLocalPosition({-600, 350, 0});
    Frames();

    bool hasLanded = false;
    Vector3 last;
    const auto jewel =
        Game->Effects
            ->CreatePuzzlePoolObject(Key::Ef_Collect_Jem, nullptr, {2, 1, 0}, {Process, [&] { hasLanded = true; }})
            .As<PuzzleEffectJewel>();
    // Given the icon and not a position, the jewel has to translate from the canvas to the board
    // by itself.
    jewel->Fly(*Game, {.Icon = icon, .Delay = 0.1f, .Seconds = 1});
    // These frames fall into the delay at the start, so the jewel must have hardly moved.
    Frames(6);
    EXPECT_NEAR(Distance(jewel->GetTransform()->LocalPosition(), {2, 1, 0}), 0, 0.3f)
        << "it begins where the piece was";
    // Remembers the position before each frame, since the jewel may be put away as soon as it
    // lands. The limit ends the loop if it never does.
    for (int i = 0; i < 100 && !hasLanded; ++i) {
        last = jewel->GetTransform()->Position();
        Frames();
    }
    EXPECT_TRUE(hasLanded);
    // Positions in the world and on the canvas can't be compared directly, so both are converted
    // to the screen. The last position is from the frame before landing, hence the tolerance of
    // 60.
    const Vector2 seen(eye->WorldToScreen(last)),
        aim = canvas->GetComponent<Canvas>()->ToScreen(icon->GetTransform()->Position());
    EXPECT_LT(Distance(seen, aim), 60) << seen.x << ", " << seen.y << " in place of " << aim.x << ", " << aim.y;
}
