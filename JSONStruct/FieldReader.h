#pragma once
// Fills the fields of a message from a parsed object. Nothing fails: a value of another kind reads as empty,
// 0 or false, a number beyond a member's range as its nearest bound.

#include "JSONStruct/Fields.h"

namespace protocol {

class FieldReader final : public FieldVisitor
{
public:
    FieldReader(const cJSON& json, FoundKeys& found);

    bool IsReading() const override { return true; }

    void operator()(const char* key, std::int32_t& value, const FieldRule& rule) override;
    void operator()(const char* key, std::uint32_t& value, const FieldRule& rule) override;
    void operator()(const char* key, std::int64_t& value, const FieldRule& rule) override;
    void operator()(const char* key, float& value, const FieldRule& rule) override;
    void operator()(const char* key, double& value, const FieldRule& rule) override;
    void operator()(const char* key, bool& value, const FieldRule& rule) override;
    void operator()(const char* key, std::string& value, const FieldRule& rule) override;
    void operator()(const char* key, IJSONStruct& value, const FieldRule& rule) override;
    void operator()(const char* key, std::vector<std::int32_t>& list, const FieldRule& rule) override;
    void operator()(const char* key, std::vector<bool>& list, const FieldRule& rule) override;
    void operator()(const char* key, std::vector<std::string>& list, const FieldRule& rule) override;
    void operator()(const char* key, std::list<std::string>& list, const FieldRule& rule) override;
    void operator()(const char* key, RecordList& list, const FieldRule& rule) override;

private:
    // The item of a field, whose key is then recorded; null when there is none.
    const cJSON* Find(const char* name, const FieldRule& rule);

    template <class List, class Convert>
    void ReadList(const char* key, List& list, const FieldRule& rule, Convert convert);

    // The first child with the key, in the order of the document.
    const cJSON* FirstChild(const char* key);

    const cJSON& m_json;
    const cJSON* m_next;
    FoundKeys& m_found;
    const bool m_isFirstRead;
};

// Appends one element for each child of the item, whatever its kind.
void ReadRecords(RecordList& list, const cJSON& item);

// For messages that arrive as the bare array of their only list.
template <class Record>
void ReadBareArray(std::vector<Record>& list, const cJSON& array)
{
    list.clear();
    RecordVector<Record> records(list);
    ReadRecords(records, array);
}

// An item as the 32-bit integer that a field takes: a number cut toward zero, 1 for true, else 0.
std::int32_t ItemToInt(const cJSON& item);

} // namespace protocol
