// Pays rewards into the save.
#pragma once

namespace Orvane {

class RewardSystem {};
}
