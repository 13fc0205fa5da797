#pragma once

#include "../app/TitleTest.h"
#include "engine/async/WorkerPool.h"
#include "engine/files/Folders.h"
#include "engine/files/WriteCut.h"
#include "save/items/Item.h"
#include "server/ApiRequest.h"
#include "server/records/FriendRecords.h"
#include "social/UserDataManager.h"

// Several devices on one server. Switching to another device kills the running game.
struct DevicesTest : TitleTest {
    const Text Homes = Folders::Data() + "/../homes";

    void TakeUp(const char* device) {
        Restart();
        Folders::Use((Homes + "/" + device).View());
        Folders::FinishDeleting();
        Device::Get().Machine = device;
        Begin();
    }
    void TakeUpAndWait(const char* device) {
        TakeUp(device);
        Await(CanPlay);
    }
    // Runs frames until the server has handled this operation. The game has not processed the response yet.
    void AwaitCall(const char* operation) {
        const auto count = [&] {
            int calls = 0;
            for (const GameServer::Request& request : Server.Heard()) calls += request.Operation == operation;
            return calls;
        };
        const int before = count();
        Await([&] { return count() > before; });
    }

    bool IsKnownOnServer(const Text& friendId) {
        bool isAnswered = false, isKnown = false;
        const auto succeeded = [&](const Shared<tavro_App_API::UserInfoResponse>& user) {
            isAnswered = true;
            isKnown = user && user->FriendID == friendId;
        };
        tavro_App_API::ApiRequest::GetUsersSearch(friendId, {Process, succeeded}, {Process, [&] { isAnswered = true; }},
                                                  {.Mute = true});
        Await([&] { return isAnswered; });
        return isKnown;
    }

    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static Text SupportId() { return Save().mPlayer->SupportID; }
    // Sets a number of acorns by which the test recognises this save.
    static void MarkSave(int32_t acorns) {
        Save().mItem->SetAcorn(acorns);
        UserDataManager::Instance()->Save(true);
    }
    void BackUp() {
        bool isDone = false;
        UserDataManager::Instance()->UploadSave({Process, [&] { isDone = true; }}, {}, {.Force = true});
        Await([&] { return isDone; });
    }
};
