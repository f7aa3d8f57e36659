// The JSON form of a wire record of whole numbers and texts, for the records that are kept in files.
#pragma once

#include "engine/Json.h"

namespace flat_record {

struct Writer {
    Json json = Json::object();
    void field(const void*, const char* name, const auto& value) { json.set(name, value); }
};

struct Reader {
    const Json& json;
    void field(const void*, const char* name, int& value) { value = json[name].asInt(); }
    void field(const void*, const char* name, int64_t& value) { value = json[name].asLong(); }
    void field(const void*, const char* name, std::string& value) { value = json[name].asString(); }
};

} // namespace flat_record

template <class Record>
Json flatRecordToJson(Record record) {
    flat_record::Writer writer;
    record.visitFields(writer);
    return writer.json;
}

template <class Record>
Record flatRecordFromJson(const Json& json) {
    Record record;
    flat_record::Reader reader{json};
    record.visitFields(reader);
    return record;
}
