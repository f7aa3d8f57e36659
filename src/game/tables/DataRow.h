// Reads the rows of a data table into typed records, naming a wrong row with its file and key:
//     DataRow::ReadAll("grow", "id", [&](DataRow& row) {
//         const GrowData grow{.id = row.Int("id"), .value = row.Int("value", 0)};
//         if (row.Valid()) table[grow.id] = grow;
//     });
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

class Json;

// A field without a fallback must be there; one that is there must have the right type.
class DataRow {
public:
    using Reader = std::function<void(DataRow&)>;

    // Walks the list in the data file `table` (see G_Utility::ReadData) in its order.
    static void ReadAll(std::string_view table, std::string_view keyField, const Reader& read);
    // The same for a list that was read elsewhere; `table` names it in the log.
    static void ReadList(const Json& list, std::string_view table, std::string_view keyField, const Reader& read);

    int Int(std::string_view field, std::optional<int> fallback = {});
    double Number(std::string_view field, std::optional<double> fallback = {});
    float Float(std::string_view field, std::optional<float> fallback = {});
    bool Bool(std::string_view field, std::optional<bool> fallback = {});
    std::string Text(std::string_view field, std::optional<std::string> fallback = {});
    // Walks a list of records, which may be absent. A wrong record makes this row wrong too.
    void Each(std::string_view field, const Reader& read);
    // For shapes that the getters don't cover.
    const Json& Raw(std::string_view field) const;

    bool Valid() const { return _wrongField.empty(); }

private:
    explicit DataRow(const Json& json) : _json(json) {}

    template <class T>
    T take(std::string_view field, std::optional<T> value, std::optional<T> fallback);

    const Json& _json;
    std::string _wrongField;
};
