#include "game/guide/GuideModule.h"

#include <charconv>

#include "app/manager/EventManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/TextTools.h"
#include "engine/Log.h"
#include "engine/Node.h"
#include "game/guide/GuideFactory.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/ui/guide/GuideDialog.h"
#include "game/ui/main/MainViewModule.h"

GuideModule::GuideModule()
    : _finishPoints(GuideDefined::CreateKeyPoints()), _allPoints(GuideDefined::CreateKeyPoints()) {
    for (const int point : GuideDefined::KeyPoints) PushPoint(_allPoints, point);
    _saved = EventManager::addEventListener<GC_UPDATE_NEW_GUIDE>([] { logInfo("[GuideModule] saved"); });
}

void GuideModule::PushPoint(Groups& groups, int point) {
    const Types type = GuideDefined::GetTypeByPoint(point);
    if (type == Types::None) return;
    if (GuideDefined::IndexOfPoint(groups[type], point) > 0)
        return logInfo("[GuideModule] point {} is there already", point);
    groups[type].push_back(point);
}

void GuideModule::SetData(std::string_view text) {
    if (text.empty()) return;
    for (const std::string& piece : splitAll(text, ',')) {
        int point = 0;
        const auto [end, error] = std::from_chars(piece.data(), piece.data() + piece.size(), point);
        if (error == std::errc() && end == piece.data() + piece.size() && point > 0) {
            PushPoint(_finishPoints, point);
        } else {
            logError("[GuideModule] '{}' is no key point", piece);
        }
    }
    GuideDefined::DumpPoints(_finishPoints, _allPoints);
}

void GuideModule::CacheLottery(Node* node) {
    if (node) _cacheNodes[GuideDefined::Lottery1].emplace_back(node);
}

std::vector<Weak<Node>> GuideModule::GetCacheNodes(int point) const {
    if (const auto found = _cacheNodes.find(point); found != _cacheNodes.end()) return found->second;
    logInfo("[GuideModule] no nodes are cached for point {}", point);
    return {};
}

std::optional<int> GuideModule::UndonePoint(Scene scene) const {
    for (const auto& [type, points] : _allPoints) {
        if (GuideDefined::GetSceneByType(type) != scene || GuideFactory::IsSkip(type, _nowGroup)) continue;
        for (const int point : points) {
            if (GuideDefined::IndexOfPoint(_finishPoints.at(type), point) == 0) return point;
        }
    }
    logInfo("[GuideModule] {}: all done", GuideDefined::ConverSceneType(scene));
    return std::nullopt;
}

void GuideModule::_Start(int point) {
    logInfo("[GuideModule] now: {}", GuideDefined::ConverPoint(point));
    _nowGroup.type = GuideDefined::GetTypeByPoint(point);
    _nowGroup.point = point;
}

void GuideModule::CheckMain() {
    const auto point = UndonePoint(Scene::Main);
    if (!point) return;
    _Start(*point);
    AddDialog();
}

void GuideModule::CheckGame() {
    const auto point = UndonePoint(Scene::Game);
    if (!point || IsNowPoint(*point)) return;
    _Start(*point);
    AddDialog();
}

void GuideModule::CheckSkin(std::optional<int> level) {
    if (!level) {
        if (IsNowType(Types::Role)) AddDialog();
        return;
    }
    const int point = *level == 0 ? GuideDefined::Role1 : GuideDefined::Role2;
    if (GuideDefined::IndexOfPoint(_finishPoints[Types::Role], point) == 0) _Start(point);
}

void GuideModule::AddDialog() {
    if (_nowGroup.dialog) _nowGroup.dialog->removeFromParent();
    if (!_root) return logError("[GuideModule] there is no root for the card");
    const auto dialog = GuideFactory::Get(*this);
    if (dialog) _nowGroup.dialog = _root->addChild(dialog);
}

void GuideModule::_Next(int point) {
    if (!IsNowPoint(point)) return;
    ++_nowGroup.counter;
    GuideFactory::Next(*this, _nowGroup);
}

bool GuideModule::_Finish(Types type) {
    if (!IsNowType(type)) return false;
    GuideFactory::Finish(*this, type);
    PushPoint(_finishPoints, _nowGroup.point);
    CleanNowGroup();
    SendSaveMsg();
    logInfo("[GuideModule] {}", GuideDefined::ConverType(type, "(完成)"));
    return true;
}

// The points are saved as a part of the player's guide record.
void GuideModule::SendSaveMsg() const {
    std::string text;
    for (const auto& [type, points] : _finishPoints) {
        for (const int point : points) text += (text.empty() ? "" : ",") + std::to_string(point);
    }
    Json record = MainViewModule::get().getNewGuide().value_or(Json::object());
    GuideLayerViewData::sendUpdateNewGuide(record.set("keyPoints", text));
}
