// The thread behind engine/Http.h: it runs all transfers side by side and posts each outcome to the game thread.
#pragma once

#include <condition_variable>
#include <list>
#include <memory>
#include <mutex>
#include <thread>

#include "engine/Http.h"

class HttpWorker {
public:
    // Whether requests to this address are allowed at all.
    static bool isAllowed(const HttpRequest& request);
    static std::string secureHostOf(const std::string& url);

    HttpWorker();
    // Cancels the running transfers, and posts no outcome for them.
    ~HttpWorker();

    void start(HttpRequest request, Http::Callback reply);
    bool isBusy();
    void waitUntilIdle();

private:
    struct Transfer;

    void run();
    bool takeQueued();
    void collectFinished();
    void finish(std::list<Transfer>::iterator transfer, int result);

    void* _multi = nullptr;
    std::mutex _mutex;
    std::condition_variable _idle;
    std::list<Transfer> _queued;
    size_t _unfinished = 0;
    bool _stopping = false;
    std::list<Transfer> _running; // used only by the thread
    std::thread _thread;
};
