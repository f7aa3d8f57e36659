// The way every plain web request of the game is sent: with one retry, and with the busy sign if wanted.
//     sendCustomHttpRequest({.url = address, .isShowLoad = true}, [](const std::string& body) { ... });
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/Http.h"

constexpr int HTTP_MAX_CONNECT_NUM = 2;

struct CustomHttpRequest {
    HttpMethod type = HttpMethod::Get;
    std::string url;
    std::vector<std::pair<std::string, std::string>> data; // form values
    bool isShowLoad = false;
    // Runs for a status other than 200, in place of the toast, and when the last attempt got no reply.
    Http::Callback onFailure;
};

using BodyCallback = std::function<void(const std::string& body)>;

// `callBack` runs at most once, for status 200, and perhaps after its scene has gone.
void sendCustomHttpRequest(CustomHttpRequest request, BodyCallback callBack);
