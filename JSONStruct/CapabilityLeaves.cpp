#include "JSONStruct/CapabilityLeaves.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(RangeLeaf, min, max)
FIELDS(AtRangeLeaf, (min, named("@min")), (max, named("@max")))
FIELDS(EitherRangeLeaf, (min, orKey("@min")), (max, orKey("@max")))

FIELDS(OptionLeaf, opt)
FIELDS(AtOptionLeaf, (opt, named("@opt")))
FIELDS(EitherOptionLeaf, (opt, orKey("@opt")))

} // namespace protocol
