#include "game/tables/DataRow.h"

#include "engine/Json.h"
#include "engine/Log.h"
#include "game/tables/GameData.h"

void DataRow::ReadAll(std::string_view table, std::string_view keyField, const Reader& read) {
    if (const auto file = G_Utility::ReadData(table)) ReadList(*file, table, keyField, read);
}

void DataRow::ReadList(const Json& list, std::string_view table, std::string_view keyField, const Reader& read) {
    if (!list.isArray()) return logError("[DataRow] {} is not a list", table);
    int number = 0;
    for (const Json& item : list.items()) {
        ++number;
        DataRow row(item);
        read(row);
        if (row.Valid()) continue;
        logError("[DataRow] {}, row {} ({} {}): \"{}\" is missing or wrong", table, number, keyField,
                 item[keyField].toText(), row._wrongField);
    }
}

template <class T>
T DataRow::take(std::string_view field, std::optional<T> value, std::optional<T> fallback) {
    if (value) return *value;
    if (Valid() && (!fallback || _json.has(field))) _wrongField = field;
    return fallback.value_or(T{});
}

int DataRow::Int(std::string_view field, std::optional<int> fallback) {
    return take(field, _json[field].optInt(), fallback);
}

double DataRow::Number(std::string_view field, std::optional<double> fallback) {
    return take(field, _json[field].optDouble(), fallback);
}

float DataRow::Float(std::string_view field, std::optional<float> fallback) {
    return take(field, _json[field].optFloat(), fallback);
}

bool DataRow::Bool(std::string_view field, std::optional<bool> fallback) {
    return take(field, _json[field].optBool(), fallback);
}

std::string DataRow::Text(std::string_view field, std::optional<std::string> fallback) {
    return take(field, _json[field].optString(), std::move(fallback));
}

void DataRow::Each(std::string_view field, const Reader& read) {
    if (Valid() && _json.has(field) && !_json[field].isArray()) _wrongField = field;
    for (const Json& item : _json[field].items()) {
        DataRow inner(item);
        read(inner);
        if (Valid() && !inner.Valid()) _wrongField = fmt::format("{}.{}", field, inner._wrongField);
    }
}

const Json& DataRow::Raw(std::string_view field) const { return _json[field]; }
