/*
 * Chooses the pieces for the island's present rank and plays them one by one. PlayBGM_Progress and
 * ChangeBGM_Progress fill the list, and UpdateBGM moves on through it when a piece nears its end.
 * They share m_Pieces and m_Place, which is a place in the list and not the id of a piece.
 */
#include "island/IslandMusic.h"

#include "assets/SoundHelper.h"
#include "assets/SoundManager.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandGrowthData.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/player/Player.h"

// The piece of an island that hasn't grown yet.
static constexpr int32_t FirstPiece = 3;

static Shared<IslandGrowthData::RankUpData> Rank() {
    const Shared<IslandGrowthData> ranks = GetTables().IslandGrowthMasterData;
    // An unknown count is taken as 0.
    return ranks ? ranks->GetRankupDataLastFromReleaseMewkinNum(IslandHooks::SavedMewkinCount().ValueOr(0)) : nullptr;
}

List<int32_t> IslandMusic::GetIslandBgms() {
    const auto rank = Rank();
    // The result is never empty, so there is a piece to start with.
    return rank && !rank->islandbgms.IsEmpty() ? rank->islandbgms : List<int32_t>{FirstPiece};
}
int32_t IslandMusic::GetIslandPerformanceBgm() {
    const auto rank = Rank();
    return rank ? rank->islandperformancebgm : FirstPiece;
}

Text IslandMusic::Address(int32_t place) const { return SoundHelper::BGM_IdToAddress(m_Pieces[place]); }

void IslandMusic::Play(const Text& address, float from) { SoundManager::Instance()->PlayBGM(address, 90, 5, from); }

void IslandMusic::Fill() {
    m_Pieces = IsPlayTouristAddPerformanceAfter ? List<int32_t>{GetIslandPerformanceBgm()} : GetIslandBgms();
    // The new list may be shorter, and the old place may not exist in it.
    m_Place = 0;
}

void IslandMusic::Shuffle() {
    for (int32_t i = m_Pieces.Count() - 1; i > 0; --i) std::swap(m_Pieces[i], m_Pieces[Random::Range(0, i + 1)]);
}

void IslandMusic::PlayBGM_Progress() {
    const auto& flags = Data::UserData::Instance()->mPlayer->OtherFlag;
    using Flag = Define::OtherFlag::Id;
    // The opening story has its own music until the player has a name.
    if (mIsland.IsOpening || (flags.IsOn(Flag::EncountScorvane) && !flags.IsOn(Flag::InputName))) return;
    if (!GetTables().IslandMasterData) return;
    Fill();
    const Ref<SoundManager> sounds = SoundManager::Instance();
    const Text before = sounds->GetIslandBgmEvacuate();
    bool mayGoOn = false;
    for (int32_t i = 0; i < m_Pieces.Count() && !mayGoOn; ++i)
        if (!before.IsEmpty() && Address(i) == before) {
            m_Place = i;
            mayGoOn = true;
        }
    Shuffle();
    if (mayGoOn) Play(before, sounds->GetIslandBgmTimeEvacuate());
    else Play(Address(m_Place));
}

void IslandMusic::ChangeBGM_Progress() {
    if (mIsland.IsOpening || !GetTables().IslandMasterData) return;
    Fill();
    const Text now = SoundManager::Instance()->GetPlayBGM();
    // Returns before the shuffle if the present piece is in the new list, so that it isn't
    // interrupted.
    for (int32_t i = 0; i < m_Pieces.Count(); ++i)
        if (Address(i) == now) return;
    Shuffle();
    Play(Address(0));
}

void IslandMusic::UpdateBGM() {
    if (mIsland.IsOpening || mIsland.IsPlayTouristAddPerformanceTimeline) return;
    // The list is empty until one of the two methods above has filled it, and the modulo below
    // needs at least one piece.
    if (m_Pieces.IsEmpty() || IslandHooks::IsStoryPlaying()) return;
    const Ref<SoundManager> sounds = SoundManager::Instance();
    if (sounds->IsBgmFixed() || !sounds->IsNearTheEndBgm()) return;
    const auto advance = [&] { m_Place = (m_Place + 1) % m_Pieces.Count(); };
    advance();
    // After a shuffle, m_Place need not be the place of the piece that plays, so the next one may
    // be that same piece and is skipped. With a single piece both steps lead back to 0, and it
    // repeats.
    if (Address(m_Place) == sounds->GetPlayBGM()) advance();
    Play(Address(m_Place));
}
