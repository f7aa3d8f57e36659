// HTTP requests. They run on another thread, and their callbacks on the game thread in a later frame. They outlive
// their scene and a return to the loading scene, so a callback must check that a node still exists before it uses it.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

enum class HttpMethod { Get, Post };

struct HttpRequest {
    HttpMethod method = HttpMethod::Get;
    // https with a checked certificate; plain http only to this machine.
    std::string url;
    // Sent percent-encoded: in the query of a GET, as the body of a POST.
    std::vector<std::pair<std::string, std::string>> form;
    // Follows redirects to other https addresses. If false, the reply is the redirect itself.
    bool followsRedirects = true;
    // Seconds allowed for connecting, and for any time in which no data arrives.
    int timeout = 15;
    // A longer reply fails.
    size_t maxBytes = 8 << 20;
};

struct HttpResponse {
    // False when no reply came; `error` then says why, without naming the address.
    bool completed = false;
    int status = 0;
    std::string body;
    std::string error;

    bool ok() const { return completed && status == 200; }
};

namespace Http {

using Callback = std::function<void(const HttpResponse&)>;

// The callback runs exactly once, and never inside this call.
void send(HttpRequest request, Callback callback);

std::string percentEncode(std::string_view text);
// The host that a request to this https address would contact; "" for any other address.
std::string secureHostOf(const std::string& url);

// Requests whose callback has not run yet.
size_t pending();
// Whether any request still waits for its reply. If none does, the next frame runs the callbacks.
bool isTransferring();
void waitForTransfers();
// Forgets every request; no callback runs.
void cancelAll();

// Replaces the network for allowed addresses; an empty function restores it. `reply` may be called at once, later or
// never, on the game thread.
using Transport = std::function<void(const HttpRequest& request, Callback reply)>;
void setTransport(Transport transport);

} // namespace Http
