#pragma once

#include "core/Prelude.h"
#include "engine/values/ByteView.h"

#include <variant>

// What the player's accounts at other services tell and are told.

struct ZUNSNSUser {
    Text ID, Name = "", Gender = "";
    DESCRIBED(ZUNSNSUser);
};

// A post, an invitation or a picture to upload.
struct ZUNSNSPostData {
    List<Text> ToIDs;   // who receives it
    List<Text> PostIDs; // what the service has made of it
    Text Title, Message;
    Text ImageURL; // to show or to upload
    Text LinkURL;
    Text MimeType, FileName; // of an uploaded picture
    List<Text> ExcludeIds;   // not to be invited

    // The first one, or none. Setting it changes nothing where there is one already.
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

// What comes with an answer: the service's own words, a record or a picture as the content of its file.
using ZUNSNSDetail =
    std::variant<std::monostate, Text, ZUNSNSUser, List<ZUNSNSUser>, ZUNSNSPostData, ZUNSNSLogout, Bytes>;
// In a line, for the log: "[ZUNSNSUser: ID=42,Name=Ann,Gender=]".
Text ToDump(const ZUNSNSDetail& detail);
