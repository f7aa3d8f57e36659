#include "server/Documents.h"

#include "server/rules/Tables.h"
#include "server/rules/World.h"

namespace server {
namespace {

WebServer::Reply replyOf(const Json& json) { return {200, json.dump()}; }

// Any code is right; a missing one isn't.
Json verifyPhone(const std::string& token) { return Json::object({{"code", token.empty() ? "9" : "1"}}); }

Json issueLocalToken(Account* account) {
    if (!account) return Json::object({{"code", "0"}});
    account->localToken = newSecret();
    return Json::object({{"code", "1"}, {"Token", account->localToken}});
}

Json findPartnerUser(int64_t id) {
    if (id <= 0) return Json::object({{"errcode", 10002}});
    const Json user = Json::object(
        {{"id", id}, {"uid", id}, {"username", fmt::format("Stargazer{}", id)}, {"avatar_url", ""}, {"gender", 1}});
    return Json::object({{"errcode", 0}, {"data", user}});
}

} // namespace

void Documents::describe(const std::string& base, int logicPort) {
    configuration = Json::object({{"version", "1.0.0"},
                                  {"downloadUrl", base + "/download/"},
                                  {"needCheckUpdate", false},
                                  {"serverIP", "127.0.0.1"},
                                  {"serverPort", logicPort},
                                  {"clientListUrl", base + "/servers"},
                                  {"checkServerState", base + "/state"},
                                  {"loginMode", "visitor,sdk_jg,qq,wechat"},
                                  {"pvpOpenTime", "00:00_24:00"},
                                  {"reNameMoney", RenamePrice},
                                  {"needValidate", false},
                                  {"idVerifyReal", true},
                                  {"openActivity", false},
                                  {"enableIAP", false},
                                  {"checkloginip", base + "/phone/"}});
    serverList = Json::object({{"addrsArr", Json::array({fmt::format("127.0.0.1:{}", logicPort)})}});
}

void Documents::answerNext(std::string pathPiece, WebServer::Reply reply) {
    _mishaps.push_back({std::move(pathPiece), std::move(reply)});
}

void Documents::delayNext(std::string pathPiece, double seconds) {
    _mishaps.push_back({std::move(pathPiece), std::nullopt, seconds});
}

WebServer::Reply Documents::answer(const WebServer::Request& request, Accounts* accounts) {
    const auto mishap = std::find_if(_mishaps.begin(), _mishaps.end(), [&](const Mishap& candidate) {
        return request.path.find(candidate.pathPiece) != std::string::npos;
    });
    if (mishap == _mishaps.end()) return ordinaryAnswer(request, accounts);
    WebServer::Reply reply = mishap->reply ? *mishap->reply : ordinaryAnswer(request, accounts);
    reply.delay += mishap->delay;
    _mishaps.erase(mishap);
    return reply;
}

WebServer::Reply Documents::ordinaryAnswer(WebServer::Request request, Accounts* accounts) const {
    const std::string& path = request.path;
    const auto number = [&](const char* field) { return std::strtoll(request.fields[field].c_str(), nullptr, 10); };
    if (const auto file = files.find(path); file != files.end()) return {200, file->second};
    if (path.starts_with("/config/V/")) return replyOf(Json::object({{"data", configuration}}));
    if (path == "/state") return replyOf(state);
    if (path == "/servers") return replyOf(serverList);
    if (path == "/phone/jgloginTokenVerify" || path == "/phone/jgloginVerfy")
        return replyOf(verifyPhone(request.fields["token"]));
    if (path == "/phone/jgloginGetlocalToken")
        return replyOf(issueLocalToken(accounts ? accounts->find(number("UserId")) : nullptr));
    if (path == "/partner/mirand/users") return replyOf(findPartnerUser(number("user_id")));
    return {404};
}

} // namespace server
