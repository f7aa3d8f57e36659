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

void PhotoHead::SetUrl(const std::string& photo) {
    _url = photo;
    const bool isHero = !photo.empty() && std::ranges::all_of(photo, [](char c) { return c >= '0' && c <= '9'; });
    const auto kept = photos().find(photo);
    Frame frame = kept != photos().end() ? kept->second : isHero ? Pictures::find("#head_" + photo + ".png") : nullptr;
    _Show(frame ? frame : Pictures::get("#pb_photos_default.png"));
    if (frame || !photo.starts_with("http")) return;
    Http::send({.url = photo, .isPublic = true}, [head = Weak<PhotoHead>(this), photo](const HttpResponse& response) {
        const Frame arrived = keepPhoto(photo, response);
        if (head && arrived && head->_url == photo) head->_Show(arrived);
    });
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
