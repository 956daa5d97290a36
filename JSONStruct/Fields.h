#pragma once
// The field list of a message, for the sources that define messages.
//
//     FIELDS(Type, id, name, (list, append), (number, named("@no")))
//
// A member travels under its own name by the standard rules. One in brackets has a rule beside them.

#include "JSONStruct/Message.h"

#include <concepts>
#include <list>
#include <map>

namespace protocol {

// What a field does beside the standard. Rules join with |.
enum FieldFlag : unsigned {
    keepItems = 1,   // see append
    readOnly = 2,    // never written
    unrecorded = 4,  // not among the found keys
    omitEmpty = 8,   // not written while empty or 0
    fromText = 16,   // an integer that also arrives as text
    fromNumber = 32, // a text that also arrives as a number
    fromTrue = 64,   // a flag set by "true" or true, never cleared
    asTrue = 128,    // the same, and written as "true"
    presence = 256   // a flag set by its key, unless the value is false
};

struct FieldRule
{
    unsigned flags = 0;
    const char* key = nullptr;        // in place of the member's name
    const char* otherKey = nullptr;   // read when the key itself is absent
    const char* writtenKey = nullptr; // in place of the key

    constexpr FieldRule(unsigned ruleFlags = 0) : flags(ruleFlags) {}
    constexpr FieldRule(const char* itsKey, const char* other, const char* written)
        : key(itsKey), otherKey(other), writtenKey(written)
    {
    }

    constexpr bool Has(unsigned flag) const { return (flags & flag) != 0; }

    friend constexpr FieldRule operator|(FieldRule a, const FieldRule& b)
    {
        a.flags |= b.flags;
        a.key = b.key ? b.key : a.key;
        a.otherKey = b.otherKey ? b.otherKey : a.otherKey;
        a.writtenKey = b.writtenKey ? b.writtenKey : a.writtenKey;
        return a;
    }
};

inline constexpr FieldRule standard;

// A list keeps what it holds when it reads more. A type of its own, for few lists need the code to grow.
struct AppendRule
{
    FieldRule rule = keepItems;

    constexpr operator const FieldRule&() const { return rule; }
    friend constexpr AppendRule operator|(const AppendRule& a, const FieldRule& b) { return {a.rule | b}; }
    friend constexpr AppendRule operator|(const FieldRule& a, const AppendRule& b) { return {a | b.rule}; }
};
inline constexpr AppendRule append;

// A key that cannot be, or is not, the member's name.
constexpr FieldRule named(const char* key)
{
    return {key, nullptr, nullptr};
}

// A second key to read when the first is absent; the first is recorded and written.
constexpr FieldRule orKey(const char* key)
{
    return {nullptr, key, nullptr};
}

// Written under another key, and read from it too.
constexpr FieldRule writtenAs(const char* key)
{
    return {nullptr, key, key};
}

// A vector of messages, seen without the type of its elements.
class RecordList
{
public:
    virtual std::size_t Size() const = 0;
    virtual IJSONStruct& At(std::size_t index) = 0;
    // Puts new elements in place of the old ones, but for lists that are appended to.
    virtual void Resize(std::size_t size) = 0;

protected:
    ~RecordList() = default;
};

template <class Record, bool keepsItems = false>
class RecordVector final : public RecordList
{
public:
    explicit RecordVector(std::vector<Record>& records) : m_records(records) {}

    std::size_t Size() const override { return m_records.size(); }
    IJSONStruct& At(std::size_t index) override { return m_records[index]; }
    void Resize(std::size_t size) override
    {
        std::vector<Record> records(size);
        if constexpr (keepsItems)
            for (std::size_t index = 0; index < size && index < m_records.size(); ++index)
                records[index] = std::move(m_records[index]);
        m_records.swap(records);
    }

private:
    std::vector<Record>& m_records;
};

// Takes the fields of a message one by one: a reader fills them, a writer writes them.
class FieldVisitor
{
public:
    virtual bool IsReading() const = 0;

    virtual void operator()(const char* key, std::int32_t& value, const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, std::uint32_t& value, const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, std::int64_t& value, const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, float& value, const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, double& value, const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, bool& value, const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, std::string& value, const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, IJSONStruct& value, const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, std::vector<std::int32_t>& list,
                            const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, std::vector<bool>& list, const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, std::vector<std::string>& list,
                            const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, std::list<std::string>& list,
                            const FieldRule& rule = standard) = 0;
    virtual void operator()(const char* key, RecordList& list, const FieldRule& rule = standard) = 0;

    template <class Record>
    void operator()(const char* key, std::vector<Record>& list, const FieldRule& rule = standard)
    {
        RecordVector<Record> records(list);
        (*this)(key, static_cast<RecordList&>(records), rule);
    }

    template <std::derived_from<IJSONStruct> Record>
    void operator()(const char* key, std::vector<Record>& list, const AppendRule& rule)
    {
        RecordVector<Record, true> records(list);
        (*this)(key, static_cast<RecordList&>(records), rule);
    }

    // A map that travels as an array of records, each holding one entry in two of its members.
    template <class Map, class Record>
    void operator()(const char* key, Map& map, typename Map::key_type Record::* name,
                    typename Map::mapped_type Record::* value)
    {
        std::vector<Record> records;
        for (const auto& entry : map) {
            Record& record = records.emplace_back();
            record.*name = entry.first;
            record.*value = entry.second;
        }
        (*this)(key, records);
        if (!IsReading())
            return;
        map.clear();
        for (const Record& record : records)
            map[record.*name] = record.*value;
    }

protected:
    ~FieldVisitor() = default;
};

} // namespace protocol

// One call of the visitor for each item: visit("id", id), or visit("id", id, rule) for one in brackets.
#define FIELDS(Type, ...)                                                                                    \
    Type::Type(const cJSON* json)                                                                            \
    {                                                                                                        \
        FromJson(json);                                                                                      \
    }                                                                                                        \
    void Type::VisitFields([[maybe_unused]] FieldVisitor& visit)                                             \
    {                                                                                                        \
        __VA_OPT__(FIELD_EXPAND(FIELD_EACH(__VA_ARGS__)))                                                    \
    }

#define FIELD_EACH(item, ...) FIELD(item) __VA_OPT__(FIELD_AGAIN FIELD_PARENTHESES(__VA_ARGS__))
#define FIELD_AGAIN() FIELD_EACH
#define FIELD_PARENTHESES ()

#define FIELD(item) FIELD_CHOOSE(FIELD_IN_BRACKETS item, FIELD_PLAIN, )(item)
#define FIELD_IN_BRACKETS(...) , FIELD_RULED
#define FIELD_CHOOSE(...) FIELD_SECOND(__VA_ARGS__)
#define FIELD_SECOND(first, second, ...) second
#define FIELD_PLAIN(member) visit(#member, member);
#define FIELD_RULED(item) FIELD_CALL item
#define FIELD_CALL(member, ...) visit(#member, member, __VA_ARGS__);

// Rescans often enough for 256 fields.
#define FIELD_EXPAND(...) FIELD_EXPAND3(FIELD_EXPAND3(FIELD_EXPAND3(FIELD_EXPAND3(__VA_ARGS__))))
#define FIELD_EXPAND3(...) FIELD_EXPAND2(FIELD_EXPAND2(FIELD_EXPAND2(FIELD_EXPAND2(__VA_ARGS__))))
#define FIELD_EXPAND2(...) FIELD_EXPAND1(FIELD_EXPAND1(FIELD_EXPAND1(FIELD_EXPAND1(__VA_ARGS__))))
#define FIELD_EXPAND1(...) FIELD_EXPAND0(FIELD_EXPAND0(FIELD_EXPAND0(FIELD_EXPAND0(__VA_ARGS__))))
#define FIELD_EXPAND0(...) __VA_ARGS__
