/*
 * Answers social requests from prepared data, through the main queue.
 */
#include "engine/platform/SocialLogin.h"

namespace engine {

void ScriptedSocialLogin::LogIn(const List<Text>&, Callback<SocialAnswer> answered) {
    // A copy, so the prepared answer stays unchanged.
    SocialAnswer answer = NextLogIn;
    // Changes at once, before the callback; an error also ends an earlier login.
    m_LoggedIn = answer.Error.IsEmpty();
    if (m_LoggedIn) answer.UserId = User;
    AnswerLater(answered, answer);
}

void ScriptedSocialLogin::Send(const SocialQuery& query, Callback<SocialAnswer> answered) {
    Sent.Add(query);
    Answer(query.Path, answered);
}

void ScriptedSocialLogin::Answer(const Text& key, const Callback<SocialAnswer>& answered) {
    // A missing answer becomes an error that names the key.
    AnswerLater(answered, Answers.Get(key, {.Error = "no answer is written down for " + key}));
}

} // namespace engine
