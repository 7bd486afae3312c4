// Themed texts: the biweekly event names a text once, and has it in each of its looks. What else differs between them
// is laid out for both, each under the engine's Themed.
//
//   <ThemeLocalizer key_id="event_name" style="title"/>
//   <Image picture="currency/biweekly_currency_2"><Themed theme="Firefly"/></Image>
#pragma once
#include <string>
#include <string_view>

#include "engine/ui/text.h"

namespace Orvane {

class ThemeLocalizer : public Text {
public:
    static std::string GetThemeKey(std::string_view keyId);  // the text's key in the present theme; empty: it has none

protected:
    void OnCreated() override;

private:
    void UpdateText();

    std::string key_id;
    FIELDS_OF(Text, key_id)
};
}
