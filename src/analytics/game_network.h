// Posts a JSON text and tells how that went. Nothing is tried twice.
#pragma once
#include <functional>
#include <string>

#include "engine/time/task.h"

namespace Orvane::GameNetwork {

// True with the answer's text, or false with what went wrong: the answer's status, 0 when none came.
using Callback = std::function<void(bool success, std::string result)>;
Task<> Post(std::string url, std::string paramsJson, Callback callback = {});
}
