// Plain HTTP on the loopback interface, one request for each connection, worked inside `poll`.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace server {

class WebServer {
public:
    struct Request {
        std::string path;
        // Of the query and of a posted form, still percent-encoded.
        std::map<std::string, std::string> fields;
    };
    struct Reply {
        int status = 200;
        std::string body;
        // Seconds on the engine's clock.
        double delay = 0;
    };
    using Handler = std::function<Reply(const Request&)>;

    // Port 0 is any free one. Null, with a line in the log, when it is taken.
    static std::unique_ptr<WebServer> listen(int port, Handler handler);
    ~WebServer();

    int port() const;
    void poll();
    // Whether a reply is waiting for its time.
    bool isDelaying() const;

private:
    struct Sockets;
    explicit WebServer(std::unique_ptr<Sockets> sockets);

    std::unique_ptr<Sockets> _sockets;
};

} // namespace server
