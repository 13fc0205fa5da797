#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Shows what the player could do, and which pieces hang together.
class Hints : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    struct AppealInfo {
        PieceList AppealPOs, AppealMatchPOs; // as they lie now, and after the move
        PuzzleObject *TriggerPO = nullptr, *TriggerSwapPO = nullptr;
        Define::Puzzle::MATCH_KIND MatchKind{};
        Define::Puzzle::APPEAL_KIND AppealSpKind{};
        Vector2Int TriggerPOSwapPos;
    };

    Shared<AppealInfo> mAppealInfo, mAppealInfoBackup;
    PieceList mAppealPOs;
    float mAppealTimer = 2, mAppealSpTimer = 2;
    // Groups of equal neighbours; the first mPOLinksSize of them count.
    List<PieceList> mPOLinksArray;
    int32_t mPOLinksSize = 0;

    void UpdateAppeal(float deltatime);
    void Restart(); // the player has all the time again
    void CreateAppealSpHint(bool isUseBackup);
    void ResetAppealSpHint(bool isDeleteBackup);
    void Choose(const Shared<AppealInfo>& info); // unless the last hint still holds
    void SetAppealInfo(List<Shared<AppealInfo>>& infos, PuzzleObject* po, PuzzleObject* swappedpo,
                       const MatchInfo& match);
    void SetAppealInfoSP(List<Shared<AppealInfo>>& infos, PuzzleObject* po, PuzzleObject* swappedpo,
                         Define::Puzzle::MATCH_KIND kind);
    void DeleteDiagonalAppealInfoList(List<Shared<AppealInfo>>& infos);
    void CheckAllPOLinking(bool force, bool updatepic);
    const PieceList* GetPOLink(const PuzzleObject* includePO) const;

private:
    bool CanLink(PuzzleObject* piece) const;
    void AddNeighbours(PuzzleObject* po, PieceList& group) const;
    void PlayAppeal();
    void PlayLights();

    engine::Ref<engine::SceneObject> m_Effect; // the shape on the screen
};
