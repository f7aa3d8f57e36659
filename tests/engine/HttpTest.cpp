#include "engine/Http.h"

#include <arpa/inet.h>
#include <fmt/format.h>
#include <openssl/ssl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <csignal>

#include "engine/Modules.h"
#include "server/Certificate.h"
#include "tests/support/FakeWeb.h"
#include "tests/support/StageTest.h"

namespace {

// The test's own thread plays the server, while the client's transfer runs on its worker.
class HttpTest : public StageTest {
protected:
    HttpTest() {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t length = sizeof address;
        EXPECT_EQ(bind(_listener, reinterpret_cast<sockaddr*>(&address), length), 0);
        listen(_listener, 4);
        getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &length);
        _url = fmt::format("http://127.0.0.1:{}", ntohs(address.sin_port));
    }
    ~HttpTest() override { close(_listener); }

    void send(HttpRequest request) {
        Http::send(std::move(request), [this](const HttpResponse& response) { _responses.push_back(response); });
    }

    // Answers one request, and returns what the client has sent, up to `ending`.
    std::string serve(std::string_view head, std::string_view body, std::string_view ending = "\r\n\r\n") {
        const int client = accept(_listener, nullptr, nullptr);
        std::string request;
        for (char byte = 0; !request.ends_with(ending) && read(client, &byte, 1) == 1;) request += byte;
        const std::string reply =
            fmt::format("HTTP/1.1 {}\r\nConnection: close\r\nContent-Length: {}\r\n\r\n{}", head, body.size(), body);
        ::send(client, reply.data(), reply.size(), MSG_NOSIGNAL);
        close(client);
        return request;
    }

    HttpResponse outcome() {
        Http::waitForTransfers();
        EXPECT_TRUE(_responses.empty());
        frames();
        EXPECT_EQ(_responses.size(), 1u);
        EXPECT_EQ(Http::pending(), 0u);
        _responses.resize(1);
        return std::exchange(_responses, {}).front();
    }

    int _listener = socket(AF_INET, SOCK_STREAM, 0);
    std::string _url;
    std::vector<HttpResponse> _responses;
};

TEST_F(HttpTest, FormsTravelInTheQueryOrTheBody) {
    send({.url = _url + "/path?a=1", .form = {{"b c", "x&y=中"}}});
    EXPECT_TRUE(serve("200 OK", {"a\0b", 3}).starts_with("GET /path?a=1&b%20c=x%26y%3D%E4%B8%AD HTTP"));
    const HttpResponse got = outcome();
    EXPECT_TRUE(got.ok());
    EXPECT_EQ(got.body, std::string("a\0b", 3));

    send({.method = HttpMethod::Post, .url = _url + "/post", .form = {{"a", "1"}, {"b", "+"}}});
    Modules::reset();
    EXPECT_TRUE(serve("404 Not Found", "no", "\r\n\r\na=1&b=%2B").starts_with("POST /post HTTP"));
    const HttpResponse posted = outcome();
    EXPECT_TRUE(posted.completed);
    EXPECT_EQ(posted.status, 404);
}

TEST_F(HttpTest, LongRepliesDowngradesAndSilenceFail) {
    send({.url = _url, .maxBytes = 4});
    serve("200 OK", "12345");
    EXPECT_FALSE(outcome().completed);

    send({.url = _url});
    serve("302 Found\r\nLocation: " + _url + "/plain", "");
    EXPECT_NE(outcome().error.find("protocol"), std::string::npos);

    send({.url = _url, .timeout = 1});
    EXPECT_FALSE(outcome().completed);
}

TEST_F(HttpTest, ASelfSignedCertificateIsRefused) {
    std::signal(SIGPIPE, SIG_IGN);
    const Certificate certificate = Certificate::makeIn(_sandbox.folder()).value();
    const std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context(SSL_CTX_new(TLS_server_method()), SSL_CTX_free);
    const std::unique_ptr<SSL, decltype(&SSL_free)> tls(SSL_new(context.get()), SSL_free);
    SSL_use_certificate_file(tls.get(), certificate.certificateFile.c_str(), SSL_FILETYPE_PEM);
    SSL_use_PrivateKey_file(tls.get(), certificate.keyFile.c_str(), SSL_FILETYPE_PEM);

    send({.url = "https" + _url.substr(4)});
    const int client = accept(_listener, nullptr, nullptr);
    SSL_set_fd(tls.get(), client);
    EXPECT_NE(SSL_accept(tls.get()), 1);
    close(client);
    EXPECT_NE(outcome().error.find("cert"), std::string::npos);
}

TEST_F(HttpTest, PlainHttpGoesOnlyToThisMachine) {
    FakeWeb web;
    web.install();
    web.serve("", "fine");
    const std::pair<const char*, bool> addresses[] = {{"https://example.test/", true},
                                                      {"http://localhost:1/", true},
                                                      {"http://127.8.0.1/", true},
                                                      {"http://[::1]:80/", true},
                                                      {"http://example.test/", false},
                                                      {"http://127.0.0.1.example.test/", false},
                                                      {"http://127.0.0.1@example.test/", false},
                                                      {"file:///etc/passwd", false},
                                                      {"example.test", false},
                                                      {"", false}};
    for (const auto& [url, allowed] : addresses) {
        send({.url = url});
        EXPECT_EQ(outcome().ok(), allowed) << url;
    }
}

TEST_F(HttpTest, CancelledRequestsNeverAnswer) {
    send({.url = _url});
    serve("200 OK", "finished");
    Http::waitForTransfers();
    send({.url = _url});
    EXPECT_TRUE(Http::isTransferring());
    Http::cancelAll();
    frames(2);
    EXPECT_TRUE(_responses.empty());
    EXPECT_FALSE(Http::isTransferring());
}

} // namespace
