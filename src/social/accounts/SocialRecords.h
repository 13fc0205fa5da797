#pragma once

#include "core/Prelude.h"
#include "engine/values/ByteView.h"

#include <variant>

// The data that are exchanged with the player's accounts at other services.

struct ZUNSNSUser {
    Text ID, Name = "", Gender = "";
    DESCRIBED(ZUNSNSUser);
};

// A post, an invitation or a picture to upload.
struct ZUNSNSPostData {
    List<Text> ToIDs;   // the receivers
    List<Text> PostIDs; // the ids that the service has assigned
    Text Title, Message;
    Text ImageURL; // of a picture to show or to upload
    Text LinkURL;
    Text MimeType, FileName; // of an uploaded picture
    List<Text> ExcludeIds;   // users who can't be invited

    // These return the first id, or null. The setters do nothing if there is an id already.
    Text ToID() const { return ToIDs.IsEmpty() ? Text() : ToIDs[0]; }
    Text PostID() const { return PostIDs.IsEmpty() ? Text() : PostIDs[0]; }
    void SetToID(const Text& id) { SetOnly(ToIDs, id); }
    void SetPostID(const Text& id) { SetOnly(PostIDs, id); }
    DESCRIBED(ZUNSNSPostData);

private:
    static void SetOnly(List<Text>& ids, const Text& id) {
        if (ids.IsEmpty()) ids = {id};
    }
};

struct ZUNSNSLogout {
    bool Logout = false;
    DESCRIBED(ZUNSNSLogout);
};

// The details of a response: a text of the service, a record, or the bytes of an image file.
using ZUNSNSDetail =
    std::variant<std::monostate, Text, ZUNSNSUser, List<ZUNSNSUser>, ZUNSNSPostData, ZUNSNSLogout, Bytes>;
// Describes the details in one line for the log: "[ZUNSNSUser: ID=42,Name=Ann,Gender=]".
Text ToDump(const ZUNSNSDetail& detail);
