#include "app/utility/CustomHttp.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/utility/BusyHold.h"
#include "engine/Scheduler.h"

namespace {

constexpr float RetryPause = 1.5f;

// Kept alive by the transfer or the timer that it waits for.
class Exchange : public std::enable_shared_from_this<Exchange> {
public:
    Exchange(CustomHttpRequest request, BodyCallback callBack)
        : _request(std::move(request)), _callBack(std::move(callBack)) {}

    void attempt() {
        if (_request.isShowLoad) _busy.take();
        ++_attempts;
        Http::send({.method = _request.type, .url = _request.url, .form = _request.data},
                   [self = shared_from_this()](const HttpResponse& response) { self->onRequestFinished(response); });
    }

private:
    void onRequestFinished(const HttpResponse& response) {
        if (response.completed) return finish(response);
        _pause = Scheduler::once(RetryPause, [self = shared_from_this(), response] {
            if (self->_attempts < HTTP_MAX_CONNECT_NUM) return self->attempt();
            self->finish(response);
        });
    }

    void finish(const HttpResponse& response) {
        _busy.release();
        if (response.ok()) {
            if (_callBack) _callBack(response.body);
        } else if (_request.onFailure) {
            _request.onFailure(response);
        } else if (response.completed) {
            Toast::show(ReadyText(i18n::text("ErrCode") + std::to_string(response.status)));
        }
    }

    CustomHttpRequest _request;
    BodyCallback _callBack;
    int _attempts = 0;
    BusyHold _busy;
    Connection _pause;
};

} // namespace

void sendCustomHttpRequest(CustomHttpRequest request, BodyCallback callBack) {
    std::make_shared<Exchange>(std::move(request), std::move(callBack))->attempt();
}
