// Notices: the news of the tables, each read once and some with gems.
#pragma once
#include "data/tables/shop_rows.h"

namespace Orvane::Notices {

bool IsClaimed(const NoteSpecData& note);
bool HasNews();
void Claim(const NoteSpecData& note);  // marks it as read; the first time it pays its gems and shows them
}
