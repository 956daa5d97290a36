#pragma once
// The bases of every JSON message. A message is its members and one list of its fields.
//
// To add one, write its members with their start values into the header that holds its relatives:
//
//     struct BatchSendData : IInboundData
//     {
//         MESSAGE(BatchSendData, "batchSendData")
//         std::string id;
//         std::string inBuffer;
//         std::string inBufferEncoding = "raw";
//     };
//
// and the keys, in the order in which they are written, into the source (see Fields.h):
//
//     FIELDS(BatchSendData, id, inBuffer, inBufferEncoding)

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct cJSON;

namespace protocol {

class FieldVisitor;

// The keys that a message found in the objects it read, spelled as its field list spells them.
class FoundKeys
{
public:
    // Keeps the pointer only: the key must be a literal. One that is there already changes nothing.
    void insert(const char* key);
    // The same without looking, for the first read: the keys of one list differ.
    void append(const char* key) { m_keys.push_back(key); }
    void reserve(std::size_t count) { m_keys.reserve(count); }
    bool contains(std::string_view key) const;

    bool empty() const { return m_keys.empty(); }
    std::size_t size() const { return m_keys.size(); }
    auto begin() const { return m_keys.begin(); }
    auto end() const { return m_keys.end(); }

private:
    std::vector<const char*> m_keys;
};

// Which keys a message writes: mode 0 all but the listed ones, mode 1 only those, any other mode all.
struct SerializationIgnoreItemFeatures
{
    std::int32_t ignoreMode = 0;
    std::vector<std::string> ignoreItems;

    bool IsIgnored(const char* key) const;

    // Each adds to the object unless the key is ignored.
    void AddBoolToObject(cJSON* object, const char* key, bool value) const;
    void AddNumberToObject(cJSON* object, const char* key, double value) const;
    void AddStringToObject(cJSON* object, const char* key, const char* value) const;
    // Takes the item over, and frees it when the key is ignored.
    void AddItemToObject(cJSON* object, const char* key, cJSON* item) const;
};

struct IJSONStruct
{
    FoundKeys foundKeys;

    IJSONStruct() = default;
    // Copies only: a message that was moved from still knows the keys it found.
    IJSONStruct(const IJSONStruct&) = default;
    IJSONStruct& operator=(const IJSONStruct&) = default;

    // Reads into the present values; null changes nothing.
    virtual void FromJson(const cJSON* json) = 0;
    // A new object, owned by the caller.
    virtual cJSON* ToJson() const = 0;

protected:
    ~IJSONStruct() = default;
};

// A request, or a record with a JSON name. The host's libraries share the order of the virtual functions.
struct IInboundData : virtual SerializationIgnoreItemFeatures, IJSONStruct
{
    void FromJson(const cJSON* json) override;
    cJSON* ToJson() const override;
    virtual const char* GetName() const = 0;
    virtual ~IInboundData() = default;
    // Judges by the keys that were read: a request filled in code never passes.
    virtual bool Validate(std::string& error) const;
    virtual void VisitFields(FieldVisitor& visit) = 0;

protected:
    IInboundData() = default;
    IInboundData(const IInboundData&) = default;
    IInboundData& operator=(const IInboundData&) = default;
};

// A reply, or a record without a name.
struct IReturnData : virtual SerializationIgnoreItemFeatures, IJSONStruct
{
    void FromJson(const cJSON* json) override;
    cJSON* ToJson() const override;
    virtual ~IReturnData() = default;
    virtual void VisitFields(FieldVisitor& visit) = 0;

protected:
    IReturnData() = default;
    IReturnData(const IReturnData&) = default;
    IReturnData& operator=(const IReturnData&) = default;
};

// A message between the host's components, named by its method; an element of one has no name.
struct ILPCData : IJSONStruct, virtual SerializationIgnoreItemFeatures
{
    void FromJson(const cJSON* json) override;
    cJSON* ToJson() const override;
    virtual const char* GetName() const { return nullptr; }
    virtual ~ILPCData() = default;
    virtual void VisitFields(FieldVisitor& visit) = 0;

protected:
    ILPCData() = default;
    ILPCData(const ILPCData&) = default;
    ILPCData& operator=(const ILPCData&) = default;
};

} // namespace protocol

// The first line of a message without a name. The constructor reads the object; null leaves the start values.
#define RECORD(Type)                                                                                         \
    explicit Type(const cJSON* json = nullptr);                                                              \
    void VisitFields(protocol::FieldVisitor& visit) override;

// The same for a message with a name.
#define MESSAGE(Type, Name)                                                                                  \
    RECORD(Type)                                                                                             \
    const char* GetName() const override                                                                     \
    {                                                                                                        \
        return Name;                                                                                         \
    }
