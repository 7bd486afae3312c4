// The base of the tabs of the dungeon preset dialog, each of which edits one side of a preset.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class PresetView : public Component {
public:
    virtual void UpdateView(int presetId) = 0;  // whenever its tab is shown

    void SetCurrentViewPresetId(int id) { _currentViewPresetId = id; }

protected:
    int _currentViewPresetId = 0;
};
}
