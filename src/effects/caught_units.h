// Whom a field has caught so far, and how long ago each was struck. Its slow lasts no longer than this list.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class CaughtUnits {
public:
    struct Caught {
        Lease<Entity> unit;
        float tickTime;  // seconds
    };

    explicit CaughtUnits(std::string slowKey) : _slowKey(std::move(slowKey)) {}

    bool Has(const Entity& unit) const;
    void Slow(Entity& unit, float share) const;  // of its speed; once, however often this is asked
    void Unslow(Entity& unit) const;
    void ReleaseAll();

    std::vector<Caught> list;  // in the order in which they came

private:
    std::string _slowKey;
};
}
