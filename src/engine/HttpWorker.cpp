#include "engine/HttpWorker.h"

#include <arpa/inet.h>
#include <curl/curl.h>

#include <algorithm>

#include "engine/Scheduler.h"

namespace {

constexpr long MostRedirects = 5;
constexpr int PollMs = 1000;

struct Address {
    std::string scheme;
    std::string host;

    bool isLoopback() const {
        in_addr ip{};
        if (inet_pton(AF_INET, host.c_str(), &ip) == 1) return ntohl(ip.s_addr) >> 24 == IN_LOOPBACKNET;
        return host == "localhost" || host == "[::1]";
    }
};

// Uses the same parser as the transfer, so that both find the same host.
Address parseAddress(const std::string& text) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    if (text.find('\0') != std::string::npos || curl_url_set(url.get(), CURLUPART_URL, text.c_str(), 0) != CURLUE_OK)
        return {};
    const auto part = [&](CURLUPart which) {
        char* value = nullptr;
        const std::string copy = curl_url_get(url.get(), which, &value, 0) == CURLUE_OK ? value : "";
        curl_free(value);
        return copy;
    };
    return {part(CURLUPART_SCHEME), part(CURLUPART_HOST)};
}

std::string encodeForm(const HttpRequest& request) {
    std::string text;
    for (const auto& [name, value] : request.form) {
        text += (text.empty() ? "" : "&") + Http::percentEncode(name) + "=" + Http::percentEncode(value);
    }
    return text;
}

std::string withQuery(std::string url, const std::string& query) {
    if (query.empty()) return url;
    url = url.substr(0, url.find('#'));
    return url + (url.find('?') == std::string::npos ? '?' : '&') + query;
}

} // namespace

struct HttpWorker::Transfer {
    HttpRequest request;
    Http::Callback reply;
    std::string body;
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle{nullptr, curl_easy_cleanup};

    static size_t receive(char* bytes, size_t, size_t count, void* self) {
        auto& transfer = *static_cast<Transfer*>(self);
        if (transfer.body.size() + count > transfer.request.maxBytes) return 0;
        transfer.body.append(bytes, count);
        return count;
    }

    void prepare() {
        handle.reset(curl_easy_init());
        CURL* curl = handle.get();
        const std::string form = encodeForm(request);
        const bool isPost = request.method == HttpMethod::Post;
        curl_easy_setopt(curl, CURLOPT_URL, withQuery(request.url, isPost ? "" : form).c_str());
        if (isPost) curl_easy_setopt(curl, CURLOPT_COPYPOSTFIELDS, form.c_str());
        if (parseAddress(request.url).isLoopback()) curl_easy_setopt(curl, CURLOPT_PROXY, "");
        curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, request.followsRedirects ? 1L : 0L);
        curl_easy_setopt(curl, CURLOPT_MAXREDIRS, MostRedirects);
        curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "https");
        curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, long{request.timeout});
        curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, long{request.timeout});
        curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(curl, CURLOPT_ACCEPT_ENCODING, "");
        curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &receive);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
    }

    HttpResponse takeResponse(CURLcode result) {
        if (result == CURLE_WRITE_ERROR) return {.error = "The reply is too long"};
        if (result != CURLE_OK) return {.error = curl_easy_strerror(result)};
        long status = 0;
        curl_easy_getinfo(handle.get(), CURLINFO_RESPONSE_CODE, &status);
        return {.completed = true, .status = static_cast<int>(status), .body = std::move(body)};
    }
};

bool HttpWorker::isAllowed(const HttpRequest& request) {
    const Address address = parseAddress(request.url);
    return address.scheme == "https" || (address.scheme == "http" && address.isLoopback());
}

std::string HttpWorker::secureHostOf(const std::string& url) {
    const Address address = parseAddress(url);
    return address.scheme == "https" ? address.host : "";
}

HttpWorker::HttpWorker() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    _multi = curl_multi_init();
    _thread = std::thread([this] { run(); });
}

HttpWorker::~HttpWorker() {
    {
        const std::lock_guard lock(_mutex);
        _stopping = true;
    }
    curl_multi_wakeup(_multi);
    _thread.join();
    for (const Transfer& transfer : _running) curl_multi_remove_handle(_multi, transfer.handle.get());
    _running.clear();
    curl_multi_cleanup(_multi);
    curl_global_cleanup();
}

void HttpWorker::start(HttpRequest request, Http::Callback reply) {
    const std::lock_guard lock(_mutex);
    _queued.push_back({std::move(request), std::move(reply)});
    ++_unfinished;
    curl_multi_wakeup(_multi);
}

bool HttpWorker::isBusy() {
    const std::lock_guard lock(_mutex);
    return _unfinished > 0;
}

void HttpWorker::waitUntilIdle() {
    std::unique_lock lock(_mutex);
    _idle.wait(lock, [this] { return _unfinished == 0; });
}

void HttpWorker::run() {
    while (takeQueued()) {
        int stillRunning = 0;
        curl_multi_perform(_multi, &stillRunning);
        collectFinished();
        curl_multi_poll(_multi, nullptr, 0, PollMs, nullptr);
    }
}

// False if the thread must end.
bool HttpWorker::takeQueued() {
    std::list<Transfer> taken;
    {
        const std::lock_guard lock(_mutex);
        if (_stopping) return false;
        taken.swap(_queued);
    }
    while (!taken.empty()) {
        const auto transfer = taken.begin();
        _running.splice(_running.end(), taken, transfer);
        transfer->prepare();
        if (curl_multi_add_handle(_multi, transfer->handle.get()) != CURLM_OK) finish(transfer, CURLE_FAILED_INIT);
    }
    return true;
}

void HttpWorker::collectFinished() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) {
        const auto isIt = [&](const Transfer& transfer) { return transfer.handle.get() == message->easy_handle; };
        finish(std::find_if(_running.begin(), _running.end(), isIt), message->data.result);
    }
}

void HttpWorker::finish(std::list<Transfer>::iterator transfer, int result) {
    Scheduler::post([reply = std::move(transfer->reply),
                     response = transfer->takeResponse(static_cast<CURLcode>(result))] { reply(response); });
    curl_multi_remove_handle(_multi, transfer->handle.get());
    _running.erase(transfer);
    const std::lock_guard lock(_mutex);
    --_unfinished;
    _idle.notify_all();
}
