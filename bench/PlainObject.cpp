/*
 * Counts calls of OnFrame in a class that callers cannot see.
 */
#include "PlainObject.h"

namespace {
class Counting : public PlainObject {
public:
    void OnFrame() override { ++count; }
    int count = 0;
};
} // namespace

std::unique_ptr<PlainObject> PlainObject::Make() { return std::make_unique<Counting>(); }
