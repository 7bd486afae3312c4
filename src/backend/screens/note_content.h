// One notice of the inbox in full, with the gems that come with it.
#pragma once
#include "data/tables/shop_rows.h"
#include "engine/ui/text.h"

namespace Orvane {

class NoteContent : public Component {
public:
    void Init(const NoteSpecData& spec);

private:
    Ref<Text> _title, _desc, _updateTime;
    FIELDS(_title, _desc, _updateTime)
};
}
