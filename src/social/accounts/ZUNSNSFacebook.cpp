/*
 * Carries out the calls to Facebook through SocialLogin and turns its answers into responses.
 * Login and UploadImage go through the queue of ZUNSNS, so Update delivers their results. The
 * other requests bypass the queue, and their handlers run when SocialLogin answers. Most of these
 * wrap the handler with Reading, which turns errors and unreadable answers into failed responses.
 */
#include "social/accounts/ZUNSNSFacebook.h"

#include "assets/FetchPicture.h"
#include "core/device/ZUNBridge.h"
#include "engine/async/Reply.h"
#include "engine/describe/Json.h"
#include "engine/describe/JsonValue.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Files.h"
#include "engine/objects/Component.h"
#include "engine/platform/SocialLogin.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"

namespace {

using Response = ZUNSNS::Response;

constexpr float SecondsBeforeUpload = 0.5f;

// An empty user stands for the player: PathOf("", "/friends") gives "/me/friends", and
// PathOf("42") gives "/42".
Text PathOf(const Text& user, const char* what = "") { return "/" + (user.IsEmpty() ? Text("me") : user) + what; }

[[noreturn]] void ThrowNoId() { throw Error(ErrorKind::Format, "no id"); }

// Throws unless the answer is a JSON object, so that the readers can look up keys without
// checking. Callers must catch this, as Reading and Upload do.
JsonValue ObjectIn(const SocialAnswer& answer) {
    const JsonValue object = Json::Read<JsonValue>(answer.Raw.View());
    if (object.GetKind() != JsonValue::Kind::Dict) throw Error(ErrorKind::Format, "no object");
    return object;
}

// Doesn't check the id. GetUserInfo treats an empty one as an error, whereas GetFriends skips the
// entry.
ZUNSNSUser UserIn(const JsonValue& object) {
    return {.ID = object["id"].ToText(), .Name = object["name"].ToText(), .Gender = object["gender"].ToText()};
}

// Each kind of post has its own key.
ZUNSNSPostData WithPostId(ZUNSNSPostData post, const SocialAnswer& answer) {
    const JsonValue object = ObjectIn(answer);
    // The first key that is present decides. If its id is empty, the search ends with an error and
    // the remaining keys aren't tried.
    for (const char* key : {"id", "post_id", "postId", "callback_id"}) {
        if (!object.Members().Contains(key)) continue;
        const Text id = object[key].ToText();
        if (id.IsEmpty()) break;
        // Assigned directly, because SetPostID would keep an id that the post had before.
        post.PostIDs = {id};
        return post;
    }
    ThrowNoId();
}

Response Failed(const Text& what, ZUNSNSDetail detail = {}) {
    return {ZUNSNS::RESULT_ERORR, "Facebook " + what, std::move(detail)};
}
Response Done(ZUNSNSDetail detail) { return {ZUNSNS::RESULT_SUCCESS, "", std::move(detail)}; }

Task<Shared<Texture2D>> LoadPicture(Text address) {
    if (address.IsEmpty()) co_return nullptr;
    if (address.Contains("://") && !address.StartsWith("file://")) co_return co_await FetchPicture(address);
    Pixels pixels = ReadPicture(Files::Read(address.Replace("file://", "").View()));
    const auto picture = New<Texture2D>(pixels.Width, pixels.Height);
    picture->SetPixels(std::move(pixels.Rows));
    co_return picture;
}

} // namespace

void ZUNSNSFacebook::Init(const Ref<Component>& host) {
    ZUNSNS::Init(host);
    // Stays false until SocialLogin reports that it is ready. Until then, OnResume and OnSuspned
    // leave the state of the app switcher alone.
    IsInitialized = false;
    SocialLogin::Get().Start({host, [this](bool isReady) { IsInitialized = isReady; }});
}

void ZUNSNSFacebook::OnResume() {
    if (IsInitialized) ZUNSNSAppSwitcher::OnResume();
}
void ZUNSNSFacebook::OnSuspned() {
    if (IsInitialized) ZUNSNSAppSwitcher::OnSuspned();
}

bool ZUNSNSFacebook::IsOpEnabled(OP_TYPE type) const {
    // Relies on the order of OP_TYPE: the achievement operations come after UPLOADIMAGE and are
    // thus unsupported. An operation inserted within this range would count as supported.
    return OP_TYPE::CLEARDATA <= type && type <= OP_TYPE::UPLOADIMAGE;
}
bool ZUNSNSFacebook::IsLogined() const { return SocialLogin::Get().IsLoggedIn(); }
bool ZUNSNSFacebook::HasFacebookApp() { return ZUNBridge::checkInstalledPackage("com.facebook.katana"); }

// Wraps a handler for SocialLogin. An error of the service fails with its text as the detail;
// otherwise, read makes the response, and whatever it throws becomes a failure with the raw answer
// as the detail. If given, ofAnswer replaces what in the second case only: PostMessage reports
// "Facebook feed error" or "Facebook post message response error: ...".
Callback<SocialAnswer> ZUNSNSFacebook::Reading(const Text& what, const Handler& handler, const Reader& read,
                                               const Text& ofAnswer) {
    return {Process, [=](const SocialAnswer& answer) {
                if (!answer.Error.IsEmpty()) return handler(Failed(what + " error", answer.Error));
                Response response;
                try {
                    response = read(answer);
                } catch (...) {
                    response = Failed((ofAnswer.IsEmpty() ? what : ofAnswer) +
                                          " response error: " + DescribeError(std::current_exception()),
                                      answer.Raw);
                }
                // Called outside the try block. Otherwise, an exception from the handler would be
                // taken for a bad answer, and the handler would be called a second time.
                handler(response);
            }};
}

// If nobody is logged in, this has already answered the handler, so the caller must return without
// calling it again.
bool ZUNSNSFacebook::IsRefused(const Handler& handler) const {
    if (!IsLogined()) handler(Failed("not logged in"));
    return !IsLogined();
}

void ZUNSNSFacebook::Login(const Handler& handler) {
    if (IsLogined()) return handler({RESULT_SUCCESS, "Facebook already logged in"});
    const int32_t seqno = PushReq(OP_TYPE::LOGIN, handler);
    if (seqno == SEQ_INVALID) return handler(Failed("not requested"));
    // Must come before LogIn, which may open another app: SetSpawn clears backtogame and would
    // otherwise wipe out a return that has already happened. If the player comes back first,
    // Update ends the call, and ReplyEvent ignores the answer that arrives later.
    SetSpawn(seqno);
    SocialLogin::Get().LogIn(
        {"public_profile"},
        {Host(), [this, seqno](const SocialAnswer& answer) {
             if (!answer.Error.IsEmpty()) ReplyEvent(seqno, Failed("login error", answer.Error));
             else ReplyEvent(seqno, {RESULT_SUCCESS, IsLogined() ? answer.UserId : Text(""), answer.Raw});
         }});
}

void ZUNSNSFacebook::Logout(const Handler& handler) {
    // Read before LogOut, since the message depends on the earlier state. Both cases count as a
    // success.
    const bool wasLoggedIn = IsLogined();
    if (wasLoggedIn) SocialLogin::Get().LogOut();
    handler({RESULT_SUCCESS, wasLoggedIn ? "" : "Facebook already logged out"});
}

void ZUNSNSFacebook::ClearData(const Handler& handler) {
    SocialLogin::Get().Send({.Path = "me/permissions", .Method = "DELETE"},
                            {Process, [handler] { handler(Done({})); }});
}

void ZUNSNSFacebook::GetUserInfo(const Text& user, const Handler& handler) {
    const Text token = SocialLogin::Get().Token();
    if (token.IsEmpty()) return handler(Failed("unknown error: no access token"));
    const auto read = [](const SocialAnswer& answer) {
        const ZUNSNSUser user = UserIn(ObjectIn(answer));
        // Reading catches this and reports it as a response error.
        if (user.ID.IsEmpty()) ThrowNoId();
        return Done(user);
    };
    SocialLogin::Get().Send(
        {.Path = PathOf(user), .Parameters = {{"access_token", token}, {"fields", "id,name,gender"}}},
        Reading("get user info", handler, read));
}

void ZUNSNSFacebook::GetFriends(const Text& user, int32_t limit, const Handler& handler) {
    if (IsRefused(handler)) return;
    Dict<Text, Text> parameters{{"access_token", SocialLogin::Get().Token()}};
    // A limit of zero or less is left out, which leaves the number of friends to the service.
    if (limit > 0) parameters.Put("limit", ToText(limit));
    parameters.Put("fields", "id,name,gender");
    const auto read = [](const SocialAnswer& answer) {
        List<ZUNSNSUser> users = List<ZUNSNSUser>::Empty();
        const JsonValue object = ObjectIn(answer);
        for (const JsonValue& each : object["data"].Items())
            if (const ZUNSNSUser user = UserIn(each); !user.ID.IsEmpty()) users.Add(user);
        return Done(users);
    };
    SocialLogin::Get().Send({.Path = PathOf(user, "/friends"), .Parameters = parameters},
                            Reading("get friends", handler, read));
}

void ZUNSNSFacebook::FetchUserImage(const Text& user, const Handler& handler) {
    if (IsRefused(handler)) return;
    // The message repeats the user as it was passed, so it is empty for the player. The detail
    // holds the bytes of the image.
    const auto read = [user](const SocialAnswer& answer) {
        if (answer.Picture.IsEmpty()) return Failed("picure download failed: " + user);
        return Response{RESULT_SUCCESS, user, answer.Picture};
    };
    SocialLogin::Get().Send({.Path = PathOf(user, "/picture"),
                             .Parameters = {{"access_token", SocialLogin::Get().Token()},
                                            {"redirect", "true"},
                                            {"type", "normal"},
                                            {"width", "100"},
                                            {"height", "100"}}},
                            Reading("get friends", handler, read));
}

void ZUNSNSFacebook::PostMessage(const ZUNSNSPostData& post, const Handler& handler) {
    if (IsRefused(handler)) return;
    // Both addresses are optional, but a local path is refused here, unlike in UploadImage, which
    // can read files.
    for (const Text& address : {post.LinkURL, post.ImageURL})
        if (!address.IsEmpty() && !address.Contains("://"))
            return handler(Failed("unknown error: " + address + " is no address"));
    const auto read = [post](const SocialAnswer& answer) { return Done(WithPostId(post, answer)); };
    SocialLogin::Get().Share(
        {.Link = post.LinkURL, .Title = post.Title, .Message = post.Message, .Picture = post.ImageURL},
        Reading("feed", handler, read, "post message"));
}

void ZUNSNSFacebook::Invite(const ZUNSNSPostData& post, const Handler& handler) {
    if (IsRefused(handler)) return;
    // Returns the post with those who were really invited. Request "77" with the receivers "1,2"
    // gives the ToIDs 1 and 2 and the PostIDs "77_1" and "77_2", so that both lists match by
    // index.
    const auto read = [post](const SocialAnswer& answer) {
        const JsonValue object = ObjectIn(answer);
        const Text request = object["request"].ToText();
        ZUNSNSPostData sent = post;
        // Emptied first, as the copied post may hold receivers and ids of its own.
        sent.ToIDs = sent.PostIDs = List<Text>::Empty();
        for (const Text& invited : Split(object["to"].ToText(), ",")) {
            if (invited.IsEmpty()) continue;
            sent.ToIDs.Add(invited);
            sent.PostIDs.Add(request + "_" + invited);
        }
        if (request.IsEmpty() || sent.ToIDs.IsEmpty()) ThrowNoId();
        return Done(sent);
    };
    SocialLogin::Get().Invite({.Title = post.Title, .Message = post.Message, .ExcludedIds = post.ExcludeIds},
                              Reading("invite", handler, read));
}

void ZUNSNSFacebook::UploadImage(const ZUNSNSPostData& post, const Handler& handler) {
    if (IsRefused(handler)) return;
    const int32_t seqno = PushReq(OP_TYPE::UPLOADIMAGE, handler);
    if (seqno == SEQ_INVALID) return handler(Failed("not requested"));
    // Starts at once, even if an earlier call is still current. ReplyEvent then keeps the response
    // in the queue until it is this call's turn.
    Host()->StartRoutine(UploadRoutine(seqno, post));
}

// Answers the queued call whatever happens in Upload. If an exception got past this, the call
// would stay in COMM_WAIT and block those behind it. The post is taken by value, because the
// caller's reference may be gone once the routine has been suspended.
Routine ZUNSNSFacebook::UploadRoutine(int32_t seqno, ZUNSNSPostData post) {
    Response response;
    try {
        response = co_await Upload(post);
    } catch (...) {
        response = Failed("unknown error: " + DescribeError(std::current_exception()));
    }
    ReplyEvent(seqno, response);
    SetSpawn(SEQ_INVALID);
}

// Waits briefly, asks for the permission to publish, loads the picture and sends it. Each step
// awaits the one before, and the first failure ends the upload with its own message.
Task<Response> ZUNSNSFacebook::Upload(ZUNSNSPostData post) const {
    co_await Seconds(SecondsBeforeUpload);
    const Reply<SocialAnswer> allowed;
    SocialLogin::Get().LogIn({"publish_actions"}, allowed);
    const SocialAnswer permission = co_await allowed.Get();
    if (!permission.Error.IsEmpty())
        co_return Failed("did not accept the permission for upload a image: " + post.ImageURL);
    const Shared<Texture2D> picture = co_await LoadPicture(post.ImageURL);
    if (!picture) co_return Failed("did not upload image: " + post.ImageURL);
    const Text name = post.FileName.IsEmpty() ? Text("attachment.png") : Files::NameOf(post.FileName);
    const Reply<SocialAnswer> sent;
    // The picture is encoded anew as PNG, whatever format it was loaded from.
    SocialLogin::Get().Send({.Path = "/me/photos", .Method = "POST", .Picture = ToPng(*picture), .PictureName = name},
                            sent);
    const SocialAnswer answer = co_await sent.Get();
    if (!answer.Error.IsEmpty()) co_return Failed("upload image error", answer.Error);
    // Caught here rather than in UploadRoutine, so that the raw answer can be added to the
    // failure.
    try {
        co_return Done(WithPostId(post, answer));
    } catch (...) {
        co_return Failed("upload image response error: " + DescribeError(std::current_exception()), answer.Raw);
    }
}
