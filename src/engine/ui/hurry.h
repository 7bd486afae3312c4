// A hurried player clicks twice at what he means to press once.
#pragma once

namespace Orvane::inline Engine {

constexpr float HurrySeconds = .4f;  // within which the second click comes
}
