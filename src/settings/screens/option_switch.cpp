// Lets the switch that it joins turn an option of the player's save on and off.
//
//   <BigSwitch><OptionSwitch option="camShake"/></BigSwitch>
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "engine/ui/switch.h"

namespace Orvane {
namespace {

// Holds no value of its own: the switch shows the save's field and writes straight into it.
class OptionSwitch : public Component {
    void OnCreated() override {
        Hear(Find<Switch>()->onChanged, [this](bool isOn) {
            Chosen() = isOn;
            ORVSound::PlaySound(UiSound::Press);
            if (auto effects = EffectController::Instance()) effects->RefreshObject();
        });
    }

    // Silently, for otherwise showing the saved value would count as the player's change and play
    // the press sound.
    void OnEnabled() override { Find<Switch>()->SetValueSilently(Chosen()); }

    bool& Chosen() const {
        bool* found = nullptr;
        FieldAccess::Walk<PlayerOption>(PlayerDataController::Instance()->Option(), [&](auto name, auto& value) {
            // Fields of other types are left out at compile time, since their address would not
            // fit a bool pointer. Naming such a field therefore throws below, just like a misspelt
            // name.
            if constexpr (std::is_same_v<decltype(value), bool&>)
                if (name == option) found = &value;
        });
        if (!found) throw std::out_of_range("the save has no option " + option);
        return *found;
    }

    std::string option;
    FIELDS(option)
};

TRAIT(OptionSwitch)
}
}
