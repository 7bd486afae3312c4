// How much of a save could be read: of two copies the one with more wins.
#pragma once
#include "save_document.h"

namespace Orvane {

enum class SaveState { Unreadable, Rest, Damaged, Whole };  // a rest lacks money, level or stage

SaveState StateOf(const SaveText& save);
}
