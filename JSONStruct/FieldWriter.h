#pragma once
// Writes the fields of a message into a new object, as far as the message's ignore settings let them through.

#include "JSONStruct/Fields.h"

namespace protocol {

class FieldWriter final : public FieldVisitor
{
public:
    FieldWriter(cJSON& object, const SerializationIgnoreItemFeatures& ignore)
        : m_object(object), m_ignore(ignore)
    {
    }

    bool IsReading() const override { return false; }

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
    void WriteNumber(const char* key, double value, const FieldRule& rule);

    // Item makes one JSON item of one element.
    template <class List, class Item>
    void WriteList(const char* key, const List& list, const FieldRule& rule, Item item);

    cJSON& m_object;
    const SerializationIgnoreItemFeatures& m_ignore;
};

} // namespace protocol
