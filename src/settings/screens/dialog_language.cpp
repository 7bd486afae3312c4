#include "dialog_language.h"

#include "core/user_configuration.h"
#include "data/tables/spec_data_controller.h"
#include "engine/stores/data_folder.h"

namespace Orvane {
COMPONENT(DialogLanguage)

namespace {
constexpr SystemLanguage languages[] = {SystemLanguage::English,
                                        SystemLanguage::German,
                                        SystemLanguage::Korean,
                                        SystemLanguage::Japanese,
                                        SystemLanguage::ChineseTraditional,
                                        SystemLanguage::ChineseSimplified,
                                        SystemLanguage::Spanish,
                                        SystemLanguage::Portuguese,
                                        SystemLanguage::Russian};
}

SystemLanguage DialogLanguage::Spoken() {
    TextColumn shown = Known(UserConfiguration::Language()).column;
    return *std::ranges::find(languages, shown, [](SystemLanguage one) { return Known(one).column; });
}

std::string DialogLanguage::NameKey(SystemLanguage language) { return fmt::format("lang_{0}", int(language)); }

void DialogLanguage::OnCreated() {
    for (size_t i = 0; i < langaugeButtons.size(); ++i) {
        langaugeButtons[i]->SetKey(NameKey(languages[i]));
        langaugeButtons[i]->OnClick([this, i] { SetLanguage(languages[i]); });
    }
}

void DialogLanguage::SetLanguage(SystemLanguage language) {
    FileStore().SetInt("lang", int(language));
    SpecDataController::UpdateManagedTexts();
    UpdateView();
}

void DialogLanguage::UpdateView() {
    using enum ButtonCommon::State;
    for (size_t i = 0; i < langaugeButtons.size(); ++i)
        langaugeButtons[i]->SetState(languages[i] == Spoken() ? Enabled : Disabled);
}
}
