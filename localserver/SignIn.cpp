#include "SignIn.h"

#include "Call.h"
#include "DataFile.h"
#include "Pages.h"
#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/text/Characters.h"

namespace {

constexpr size_t ShortestPassword = 6, LongestField = 256;
constexpr int Rounds = 20000;

// An account of the sign-in page. The id gives access to the player's save, so it can't be guessed.
struct Member {
    Text Id, Salt, Password; // the password is stored as a digest
    DESCRIBED(Member);
};
DESCRIBE(Member, FIELD(Id), FIELD(Salt), FIELD(Password));

Text DigestOf(const Text& password, const Text& salt) {
    return HexOf(Digest::DeriveKey(ByteView(password), ByteView(salt), Rounds, 20));
}

Text Escaped(const Text& text) {
    return text.Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;").Replace("\"", "&quot;");
}

// Returns the texts of the page in the accepted language.
const Dict<Text, Text>& Words(const Text& accepted) {
    static const auto s_All = Json::Read<Dict<Text, Dict<Text, Text>>>(DataFile::Need("sign-in.json"));
    const Dict<Text, Text>* words = s_All.Find(LanguageOf(accepted));
    return words ? *words : s_All["en"];
}

} // namespace

Text SignIn::Form(const Text& action, const Text& accepted, const char* problem, const Text& name) {
    const Dict<Text, Text>& words = Words(accepted);
    const auto word = [&](const char* key) { return words[key]; };
    const auto button = [&](const char* value, const char* key) {
        return Text("<button name=\"act\" value=\"") + value + "\">" + word(key) + "</button>";
    };
    return "<!doctype html><meta charset=utf-8><title>" + word("Title") + "</title><h1>" + word("Title") + "</h1><p>" +
           word(problem ? problem : "Welcome") + "</p><form method=\"post\" action=\"" + Escaped(action) +
           "\"><input name=\"name\" value=\"" + Escaped(name) + "\" placeholder=\"" + word("Name") +
           "\"><input name=\"password\" type=\"password\" placeholder=\"" + word("Password") + "\">" +
           button("enter", "SignIn") + button("new", "Create") + "</form>";
}

Text SignIn::Check(Store& data, const Fields& fields, const Text& action, const Text& accepted) {
    const auto refuse = [&](const char* problem) { return Form(action, accepted, problem, fields.Name); };
    if (fields.Name.IsEmpty() || fields.Name.Size() > LongestField || fields.Password.Size() > LongestField)
        return refuse("Wrong");
    const Text name = ToLower(fields.Name);
    const bool isKnown = !data.GetText("", "member", name).IsAbsent();
    auto member = data.Get<Member>("", "member", name);
    if (fields.IsNew) {
        if (isKnown) return refuse("Taken");
        if (fields.Password.Size() < ShortestPassword) return refuse("Short");
        member = {.Id = RandomCode(8).Replace("-", ""), .Salt = RandomCode(4)};
        member.Password = DigestOf(fields.Password, member.Salt);
        data.Put("", "member", name, member);
    } else if (!isKnown || DigestOf(fields.Password, member.Salt) != member.Password) {
        return refuse("Wrong");
    }
    return "<!doctype html><meta charset=utf-8><p id=\"orvane\">{\"OrvaneID\":\"" + member.Id + "\"}</p>";
}
