/*
 * Walks through a message by its own VisitFields and sets what it meets to a fixed value for its
 * type, ignoring keys and rules. Nested messages and list entries are visited by the same object,
 * which carries the walk down to the innermost fields. Filled starts it on a new message and
 * returns the result.
 */
#pragma once
// Gives every field of a message a value and every list an entry, all the way down.

#include "JSONStruct/Fields.h"

namespace testsupport {

class Filler : public protocol::FieldVisitor
{
public:
    using Rule = protocol::FieldRule;

    // The visitor changes the fields, so to the message it acts as a read.
    bool IsReading() const override { return true; }
    void operator()(const char*, std::int32_t& value, const Rule&) override { value = 12; }
    void operator()(const char*, std::uint32_t& value, const Rule&) override { value = 345; }
    void operator()(const char*, std::int64_t& value, const Rule&) override { value = 1714557600; }
    void operator()(const char*, float& value, const Rule&) override { value = 7.5f; }
    void operator()(const char*, double& value, const Rule&) override { value = 0.4871; }
    void operator()(const char*, bool& value, const Rule&) override { value = true; }
    void operator()(const char*, std::string& value, const Rule&) override { value = "entrance"; }
    void operator()(const char*, std::vector<std::int32_t>& list, const Rule&) override { list = {1}; }
    void operator()(const char*, std::vector<bool>& list, const Rule&) override { list = {true}; }
    void operator()(const char*, std::vector<std::string>& list, const Rule&) override { list = {"gate"}; }
    void operator()(const char*, std::list<std::string>& list, const Rule&) override { list = {"gate"}; }

    void operator()(const char*, protocol::IJSONStruct& message, const Rule&) override
    {
        // Each of the three kinds of message is asked for its own VisitFields. The last cast is to
        // a reference, so a message of another kind throws std::bad_cast instead of staying
        // unfilled.
        if (auto* inbound = dynamic_cast<protocol::IInboundData*>(&message))
            inbound->VisitFields(*this);
        else if (auto* reply = dynamic_cast<protocol::IReturnData*>(&message))
            reply->VisitFields(*this);
        else
            dynamic_cast<protocol::ILPCData&>(message).VisitFields(*this);
    }

    void operator()(const char* key, protocol::RecordList& list, const Rule& rule) override
    {
        // One entry is enough to reach the fields of the list's type. A type that holds a list of
        // itself would make this recursion endless.
        list.Resize(1);
        (*this)(key, list.At(0), rule);
    }
};

// Message needs a default constructor and a VisitFields that accepts the filler.
template <class Message>
Message Filled()
{
    Message message;
    Filler filler;
    message.VisitFields(filler);
    return message;
}

} // namespace testsupport
