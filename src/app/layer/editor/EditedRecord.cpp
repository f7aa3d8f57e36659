#include "app/layer/editor/EditedRecord.h"

#include <span>

namespace {
Json changed(const Json& record, std::span<const EditedRecord::Step> path, Json value) {
    if (path.empty()) return value;
    const auto& [key, position] = path.front();
    if (position == 0) return Json(record).set(key, changed(record[key], path.subspan(1), std::move(value)));
    std::vector<Json> items = record.items();
    if (items.size() < position) items.resize(position);
    items[position - 1] = changed(items[position - 1], path.subspan(1), std::move(value));
    return Json::array(std::move(items));
}
} // namespace

EditedRecord EditedRecord::operator/(const Path& path) const {
    EditedRecord part = *this;
    part._path.insert(part._path.end(), path.begin(), path.end());
    return part;
}

const Json& EditedRecord::get() const {
    const Json* value = _whole.get();
    for (const Step& step : _path) value = step.position ? &(*value)[step.position - 1] : &(*value)[step.key];
    return *value;
}

void EditedRecord::set(Json value) const { *_whole = changed(*_whole, _path, std::move(value)); }

void EditedRecord::dropLast() const {
    std::vector<Json> items = get().items();
    if (items.empty()) return;
    items.pop_back();
    set(Json::array(std::move(items)));
}
