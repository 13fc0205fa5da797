/*
 * Builds the sign-in page and answers its form. Check either creates an account or compares the
 * password with the stored digest, and returns a page with the account's id. If something is
 * wrong, it returns the page of Form again, with the problem and the name that was entered.
 * Accounts lie in the store under the empty owner, by their name in lower case.
 */
#include "SignIn.h"

#include "Call.h"
#include "DataFile.h"
#include "Pages.h"
#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/files/Log.h"
#include "engine/text/Characters.h"

namespace {

constexpr size_t ShortestPassword = 6, LongestField = 256;
// Goes into every stored digest: with another number, existing passwords would no longer match.
constexpr int Rounds = 20000;

// An account of the sign-in page. The id gives access to the player's save, so it can't be guessed.
struct Member {
    Text Id, Salt, Password; // the password is stored as a digest
    DESCRIBED(Member);
};
DESCRIBE(Member, FIELD(Id), FIELD(Salt), FIELD(Password));

// The salt differs between accounts, so equal passwords don't give equal digests.
Text DigestOf(const Text& password, const Text& salt) {
    return HexOf(Digest::DeriveKey(ByteView(password), ByteView(salt), Rounds, 20));
}

// The ampersand must be replaced first, or else the "&lt;" made from "<" would become "&amp;lt;".
Text Escaped(const Text& text) {
    return text.Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;").Replace("\"", "&quot;");
}

// Returns a text of the page in the accepted language. If it is missing, returns the English one, or else its key, with
// which players can still sign in.
Text Word(const JsonValue& texts, const Text& accepted, const char* key) {
    const Text language = LanguageOf(accepted);
    // A language that the file lacks is replaced by English at once, without an error in the log.
    for (const Text& each : {texts[language.View()].IsNull() ? Text("en") : language, Text("en")}) {
        const Text word = texts[each.View()][key].ToText();
        if (!word.IsEmpty()) return word;
        Log::Counted(Log::Level::Error, Format("sign-in.json: \"{0}\" is missing in \"{1}\"", key, each));
    }
    return key;
}

} // namespace

Text SignIn::Form(const Text& action, const Text& accepted, const char* problem, const Text& name) {
    // The file is read once for each page, and all words of the page come from that copy.
    const auto word = [&, texts = DataFile::Read("sign-in.json")](const char* key) {
        return Word(texts, accepted, key);
    };
    const auto button = [&](const char* value, const char* key) {
        return Text("<button name=\"act\" value=\"") + value + "\">" + word(key) + "</button>";
    };
    // The problem is a key of sign-in.json, such as "Taken", and takes the place of the welcome.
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
    // Asked separately, since a record read under an unknown name doesn't tell that it is missing.
    const bool isKnown = !data.GetText("", "member", name).IsAbsent();
    auto member = data.Get<Member>("", "member", name);
    if (fields.IsNew) {
        if (isKnown) return refuse("Taken");
        // Applies to new accounts only; signing in just compares digests.
        if (fields.Password.Size() < ShortestPassword) return refuse("Short");
        member = {.Id = RandomCode(8).Replace("-", ""), .Salt = RandomCode(4)};
        // The salt must be set by now, since signing in derives the digest from the stored one.
        member.Password = DigestOf(fields.Password, member.Salt);
        data.Put("", "member", name, member);
    } else if (!isKnown || DigestOf(fields.Password, member.Salt) != member.Password) {
        // An unknown name and a wrong password get the same answer, so the page doesn't tell which
        // names exist here.
        return refuse("Wrong");
    }
    return "<!doctype html><meta charset=utf-8><p id=\"orvane\">{\"OrvaneID\":\"" + member.Id + "\"}</p>";
}
