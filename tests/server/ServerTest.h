#pragma once

#include "LocalServerTest.h"
#include "server/Api.h"
#include "server/AppServer.h"
#include "server/records/SessionRecords.h"

// Sends requests to the local server, as several devices.
struct ServerTest : LocalServerTest {
    // Logs in with a device. Each player needs their own.
    Shared<tavro_App_API::LoginDevicesResponse> LogInAs(const tavro_App_API::LoginDevicesRequest& request) {
        const auto handle = AppServer::Send(AppServer::API::PostLogin, {request});
        Await([&] { return handle->IsDone(); });
        const auto answer = handle->ResponseObject.As<tavro_App_API::LoginDevicesResponse>();
        tavro_App_API::LoginDevicesResponse::SetSessionId(answer->SessionID);
        return answer;
    }
    Text LogIn(const char* device) { return LogInAs({.Uuid = device})->FriendID; }

    template <class Answer = tavro_App_API::ResponseBase>
    Shared<Answer> Ask(AppServer::API api, std::initializer_list<AppServer::Input> inputs = {}, int status = 200) {
        const auto handle = AppServer::Send(api, inputs);
        Await([&] { return handle->IsDone(); });
        EXPECT_EQ(handle->Result, status) << EnumName(api).View();
        return handle->ResponseObject.As<Answer>();
    }
};
