// The support mail: a "mailto:" address whose letter says already who writes, and from which machine.
#pragma once
#include <string>

namespace Orvane {

std::string SupportMailUrl(const std::string& mailbox);
}
