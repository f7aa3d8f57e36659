#include "game/ui/photo/PhotoCache.h"

#include <map>

#include "engine/Http.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Texture.h"

namespace {
constexpr size_t MostKept = 100;

struct State {
    std::map<std::string, Frame> photos;
};

std::map<std::string, Frame>& photos() { return Modules::get<State>().photos; }

Frame keepPhoto(const std::string& url, const HttpResponse& response) {
    auto image = response.status == 200 ? Image::decode(response.body) : std::nullopt;
    if (!image) {
        logError("[PhotoCache] no picture came; status {}", response.status);
        return nullptr;
    }
    if (photos().size() >= MostKept) photos().clear();
    return photos()[url] = Pictures::whole(std::make_shared<Texture>(std::move(*image)));
}
} // namespace

void PhotoHead::SetSize(float side) {
    _side = side;
    setSize({side, side});
}

void PhotoHead::SetUrl(const std::string& url) {
    _url = url;
    const auto kept = photos().find(url);
    _Show(kept == photos().end() ? nullptr : kept->second);
    if (frame() || url.empty()) return;
    Http::send({.url = url, .isPublic = true}, [head = Weak<PhotoHead>(this), url](const HttpResponse& response) {
        const Frame photo = keepPhoto(url, response);
        if (head && head->_url == url) head->_Show(photo);
    });
}

void PhotoHead::_Show(Frame photo) {
    setFrame(std::move(photo));
    SetSize(_side);
}
