#include "game/ui/photo/PhotoCache.h"

#include <algorithm>
#include <deque>
#include <map>

#include "Settings.h"
#include "app/utility/TextTools.h"
#include "engine/Background.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"
#include "engine/Texture.h"

namespace {
constexpr size_t MostKept = 100;
constexpr size_t MostBytes = 512 << 10;
// In pixels.
constexpr int LongestSide = 1024;
constexpr int KeptSide = 192;

struct Arrival {
    std::string url;
    std::string bytes;
};

struct State {
    // Null for an address that has no usable picture.
    std::map<std::string, Frame> photos;
    // The heads that wait for an address.
    std::map<std::string, std::vector<Weak<PhotoHead>>> asked;
    // The first of them is being decoded.
    std::deque<Arrival> arrivals;
    Background<Image> decoding;
    Connection polling;
};

State& state() { return Modules::get<State>(); }

bool isTrusted(const std::string& url) {
    const std::string host = Http::secureHostOf(url);
    const auto trusted = splitAll(Settings::current().photoHosts, ',');
    return !host.empty() && std::ranges::count(trusted, host) > 0;
}

std::optional<Image> decodeSmall(const std::string& bytes) {
    auto image = Image::decode(bytes, LongestSide);
    if (!image) return std::nullopt;
    image->multiplyAlpha();
    return image->shrunk(KeptSide);
}

void keepPhoto(const std::string& url, std::optional<Image> image) {
    if (!image) logError("[PhotoCache] a picture is broken or too large");
    if (state().photos.size() >= MostKept) state().photos.clear();
    const Frame photo = image ? Pictures::whole(std::make_shared<Texture>(std::move(*image))) : nullptr;
    state().photos[url] = photo;
    const auto waiting = state().asked.extract(url);
    if (waiting.empty() || !photo) return;
    for (const Weak<PhotoHead>& head : waiting.mapped())
        if (head) head->Receive(url, photo);
}

// One picture after the other, on another thread.
void decodeNext() {
    if (state().decoding.isStarted()) {
        if (!state().decoding.isReady()) return;
        const std::string url = std::move(state().arrivals.front().url);
        state().arrivals.pop_front();
        keepPhoto(url, state().decoding.take());
    }
    if (state().arrivals.empty()) return state().polling.disconnect();
    state().decoding.start(decodeSmall, std::move(state().arrivals.front().bytes));
}

void receivePhoto(const std::string& url, const HttpResponse& response) {
    if (!state().asked.contains(url)) return; // of an earlier login
    if (!response.ok()) {
        logError("[PhotoCache] no picture came; status {}", response.status);
        state().asked.erase(url);
        return;
    }
    state().arrivals.push_back({url, response.body});
    if (!state().polling.connected()) state().polling = Scheduler::every(0, decodeNext);
}

void ask(const std::string& url, Weak<PhotoHead> head) {
    std::vector<Weak<PhotoHead>>& waiting = state().asked[url];
    waiting.push_back(std::move(head));
    if (waiting.size() > 1) return;
    Http::send({.url = url, .followsRedirects = false, .maxBytes = MostBytes},
               [url](const HttpResponse& response) { receivePhoto(url, response); });
}
} // namespace

void PhotoHead::SetSize(float side) {
    _side = side;
    setSize({side, side});
}

void PhotoHead::SetUrl(const std::string& photo) {
    _url = photo;
    const bool isHero = !photo.empty() && std::ranges::all_of(photo, [](char c) { return c >= '0' && c <= '9'; });
    const auto kept = state().photos.find(photo);
    const bool isKnown = kept != state().photos.end();
    Frame frame = isKnown ? kept->second : isHero ? Pictures::find("#head_" + photo + ".png") : nullptr;
    _Show(frame ? frame : Pictures::get("#pb_photos_default.png"));
    if (!isKnown && !isHero && isTrusted(photo)) ask(photo, this);
}

void PhotoHead::Receive(const std::string& url, const Frame& photo) {
    if (_url == url) _Show(photo);
}

void PhotoHead::_Show(Frame photo) {
    setFrame(std::move(photo));
    SetSize(_side);
}

std::shared_ptr<PhotoHead> G_PhotoCache::CreateHead(const std::string& photo, float side) {
    auto head = std::make_shared<PhotoHead>();
    head->SetSize(side);
    head->SetUrl(photo);
    return head;
}

std::shared_ptr<Sprite> G_PhotoCache::CreateSexSign(int sex) {
    return Sprite::create(sex == 1 ? "#pb_gender_m.png" : "#pb_gender_w.png");
}
