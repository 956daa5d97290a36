#pragma once
// What a device allows for one parameter: the range of a number, or the options as one text. Devices name
// these keys in two spellings, so there are three shapes of each. A capability is one line:
//
//     LEAF(DoorNoCap, RangeLeaf, "doorNo")

#include "JSONStruct/Message.h"

namespace protocol {

// "min" and "max".
struct RangeLeaf : IInboundData
{
    RECORD(RangeLeaf)
    std::int32_t min = 0;
    std::int32_t max = 0;
};

// "@min" and "@max".
struct AtRangeLeaf : IInboundData
{
    RECORD(AtRangeLeaf)
    std::int32_t min = 0;
    std::int32_t max = 0;
};

// Reads either spelling, writes "min" and "max".
struct EitherRangeLeaf : IInboundData
{
    RECORD(EitherRangeLeaf)
    std::int32_t min = 0;
    std::int32_t max = 0;
};

// "opt".
struct OptionLeaf : IInboundData
{
    RECORD(OptionLeaf)
    std::string opt;
};

// "@opt".
struct AtOptionLeaf : IInboundData
{
    RECORD(AtOptionLeaf)
    std::string opt;
};

// Reads either spelling, writes "opt".
struct EitherOptionLeaf : IInboundData
{
    RECORD(EitherOptionLeaf)
    std::string opt;
};

} // namespace protocol

#define LEAF(Type, Shape, Name)                                                                              \
    struct Type : Shape                                                                                      \
    {                                                                                                        \
        using Shape::Shape;                                                                                  \
        const char* GetName() const override                                                                 \
        {                                                                                                    \
            return Name;                                                                                     \
        }                                                                                                    \
    };

namespace protocol {

// Of persons, and of the hosts that a device notifies.
LEAF(UserNameLen, RangeLeaf, "userNameLen")

} // namespace protocol
